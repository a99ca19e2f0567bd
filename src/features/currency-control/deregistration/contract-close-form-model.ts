import { AppValidators, kppMask } from '@/ui/forms';
import { ApplicationForm, filesField } from '../forms/application-form';
import { showIf } from '../forms/field-values';
import { contractNumberField, dateField, radioField, required, textField } from '../forms/fields';
import { ContractDeregistrationModel } from './contract-deregistration-model';
import { GroundCodes, assignmentToResident } from './ground-codes';

/** Which contract leaves the register, and why. */
export class ContractCloseFormModel extends ApplicationForm<ContractDeregistrationModel> {
  readonly contract = [
    contractNumberField('DpNum'),
    dateField('DpDate', 'Дата постановки контракта на учет', required),
  ];
  readonly ground = radioField('GroundCode', null, GroundCodes, 'Основание для снятия с учета');
  readonly resident = [
    textField('ContragentFullname', 'Наименование резидента', required),
    textField('ContragentLawState', 'Субъект Российской Федерации'),
    textField('ContragentLawDistrict', 'Район'),
    textField('ContragentLawCity', 'Город'),
    textField('ContragentLawPlace', 'Населенный пункт'),
    textField('ContragentLawStreet', 'Улица (проспект, переулок и т.д.)'),
    textField('ContragentLawBuilding', 'Номер дома (владение)'),
    textField('ContragentLawBlock', 'Корпус (владение)'),
    textField('ContragentLawOffice', 'Офис (владение)'),
    textField('ContragentInn', 'ИНН резидента', {
      required: true,
      inputMode: 'numeric',
      vnMask: { mask: '9'.repeat(12), lengths: [10, 12] },
      regexp: /^(0$|(?!00)\d{5})/,
      customValidators: [AppValidators.innValidator],
    }),
    textField('ContragentKpp', 'КПП резидента', {
      inputMode: 'numeric',
      vnMask: kppMask,
      regexp: /^(0|(?!00)\d{9})$/,
    }),
    textField(
      'ContragentConfirmDocNumber',
      'Номер документа, подтверждающего уступку требования или перевод долга по контракту',
      required,
    ),
    dateField(
      'ContragentConfirmDocDate',
      'Дата документа, подтверждающего уступку требования или перевод долга по контракту',
      required,
    ),
    textField('ContragentOgrn', 'ОГРН резидента', { required: true, inputMode: 'numeric' }),
    dateField('ContragentOgrnDate', 'Дата внесения записи в государственный реестр', required),
  ];
  override readonly files = filesField();

  constructor() {
    super('dealpass_close_181', () => new ContractDeregistrationModel(), 'Сохранить без подписания');
    this.start();
  }

  protected override getControls() {
    return [...this.contract, this.ground, ...this.resident, this.files];
  }

  protected override applyRules(): void {
    showIf(this.ground.CurrentValue === assignmentToResident, ...this.resident);
  }
}
