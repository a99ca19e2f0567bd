import { ServerRecord } from '@/core/utilities';
import { ApplicationForm, filesField } from '../forms/application-form';
import { ButtonRowField, contractNumberField, dateField, required, textField } from '../forms/fields';
import { FormLines } from '../forms/form-lines';
import { ContractRenewChangeFormModel, ContractRenewGroundFormModel } from './change-lines';
import {
  ContractRenewChangeModel,
  ContractRenewGroundModel,
  ContractRenewModel,
  creditAgreementType,
} from './contract-renew-model';

/** The changes to a registered contract or credit agreement, and the documents that they rest on. */
export class ContractRenewFormModel extends ApplicationForm<ContractRenewModel> {
  readonly contract = [
    contractNumberField('DpNum'),
    dateField('DpDate', 'Дата постановки контракта на учет', required),
    textField('ContrNum', 'Номер контракта (договора)'),
    dateField('ContrDate', 'Дата контракта (договора)'),
  ];
  readonly kind = new ButtonRowField('DpType', [
    ['1', 'Контракт'],
    [creditAgreementType, 'Кредитный договор'],
  ]);
  readonly changes = new FormLines<ContractRenewChangeModel>('DpInfoChanges', () => this.createChange());
  readonly grounds = new FormLines<ContractRenewGroundModel>(
    'DocsGroundReissue',
    () => new ContractRenewGroundFormModel(),
  );
  override readonly files = filesField(false);

  private entries = new ServerRecord();

  constructor() {
    super('dealpass_renew_181', () => new ContractRenewModel(), 'Сохранить без подписания');
  }

  setUp(entries: object): void {
    this.entries = new ServerRecord(entries);
    this.start(this.changes, this.grounds);
    // The statement of the other kind has other sections.
    this.kind.ValueChanges.subscribe(() => this.changes.fill());
  }

  protected override getControls() {
    return [...this.contract, this.kind, this.files];
  }

  protected override restore(saved: ContractRenewModel, isEdited: boolean): void {
    this.changes.fill(saved.DpInfoChanges, isEdited);
    this.grounds.fill(saved.DocsGroundReissue, isEdited);
  }

  protected override updateModel(application: ContractRenewModel): void {
    super.updateModel(application);
    application.DpInfoChanges = this.changes.toModels();
    application.DocsGroundReissue = this.grounds.toModels();
  }

  private createChange(): ContractRenewChangeFormModel {
    const isCredit = this.kind.CurrentValue === creditAgreementType;
    // The second key is spelt as the bank spells it.
    const places = this.entries.record(isCredit ? 'creditInfoEmptyRequest' : 'contacrtInfoEmptyRequest');
    return new ContractRenewChangeFormModel(new ServerRecord(places), isCredit);
  }
}
