import {
  AutocompleteControlModel,
  AppValidators,
  DateControlModel,
  FormManagerBase,
  SelectItem,
  TextControlModel,
} from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import type { DictionaryItem } from '@/user';
import { contractNumberMask } from '../../contracts/currency-contract-model';
import { UniqueContractNumberModel } from '../document';

/** What a transfer tells currency control about one contract. */
export class UniqueContractFormModel extends FormManagerBase<UniqueContractNumberModel> {
  readonly number = new TextControlModel('UniqueContractNumber', '', {
    label: 'Уникальный номер контракта',
    inputMode: 'numeric',
    vnMask: { mask: contractNumberMask, unMask: true },
  });
  readonly term = new DateControlModel('RepatriationEstimate', null, {
    label: 'Ожидаемый срок поставки',
    minDate: () => new Date(),
  });
  readonly operation: AutocompleteControlModel;

  /** `codesWithTerm` are the operations for which the bank wants to know when the goods come. */
  constructor(codes: readonly DictionaryItem[], codesWithTerm: readonly string[] = []) {
    super(() => new UniqueContractNumberModel());
    const items = codes.map(({ Code, Description }) => new SelectItem(Code, Code, Description));
    this.operation = new AutocompleteControlModel('OperCode', '', items, {
      label: 'Код валютной операции',
      placeholder: 'Выберите или введите значение',
      showDescription: true,
      searchInDescription: true,
      customValidators: [AppValidators.checkAutocomplteItems(codes.map(({ Code }) => Code))],
    });
    this.operation.ValueChanges.subscribe((code) =>
      this.term.replaceOptions({ required: codesWithTerm.includes(code ?? '') }),
    );
    this.initialize();
  }

  setContractDpNum(number: string): void {
    this.number.setValue(number.replace(/\D/g, ''));
  }

  override fromModel(contract: UniqueContractNumberModel): void {
    super.fromModel(contract);
    this.setContractDpNum(contract.UniqueContractNumber);
    this.operation.setValue(contract.OperCode);
    this.term.setValue(contract.RepatriationEstimate);
  }

  protected override getControls(): ControlModel[] {
    return [this.number, this.operation, this.term];
  }

  protected override updateModel(contract: UniqueContractNumberModel): void {
    contract.UniqueContractNumber = this.number.CurrentValue ?? '';
    contract.OperCode = this.operation.CurrentValue ?? '';
    contract.RepatriationEstimate = this.term.CurrentValue ?? undefined;
  }
}
