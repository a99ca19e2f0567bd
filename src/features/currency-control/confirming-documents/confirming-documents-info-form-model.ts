import { CurrencyContractModel, CurrencyControlSettings } from '@/payments/contracts';
import { AccountModel } from '@/products';
import { PhoneControlModel } from '@/ui/forms';
import { ApplicationForm, filesField } from '../forms/application-form';
import { showIf } from '../forms/field-values';
import { CommissionAccountField, boxField, contractNumberField, textField } from '../forms/fields';
import { FormLines } from '../forms/form-lines';
import { ConfirmingDocumentModel } from '../service/confirming-document-model';
import { ConfirmingChoices, ConfirmingDocumentLineFormModel } from './confirming-document-line-form-model';
import { ConfirmingDocumentLineModel, ConfirmingDocumentsInfoModel } from './confirming-documents-info-model';

export interface ConfirmingSetup extends ConfirmingChoices {
  readonly accounts: readonly AccountModel[];
  /** What the certificate is made for. */
  readonly contract?: CurrencyContractModel;
  readonly gtdConfDoc?: ConfirmingDocumentModel;
}

/** The certificate of confirming documents: a line for each of them. */
export class ConfirmingDocumentsInfoFormModel extends ApplicationForm<ConfirmingDocumentsInfoModel> {
  readonly OnUrgent = CurrencyControlSettings.Instance.CurrencyControlOptions.OnUrgentForConf;

  readonly urgent = boxField('UrgentRegistration', 'Срочное оформление');
  readonly commissionAccount = new CommissionAccountField('AccIdUrgComiss');
  readonly employee = textField('Employee', 'ФИО исполнителя', { required: this.OnUrgent });
  readonly phone = new PhoneControlModel('Phone', '', { label: 'Телефон исполнителя' });
  readonly uniqueNumber = contractNumberField('PsNumber');
  readonly documents = new FormLines<ConfirmingDocumentLineModel, ConfirmingDocumentLineFormModel>(
    'ConfDocs',
    () => new ConfirmingDocumentLineFormModel(this.choices),
  );
  override readonly files = filesField();

  /** The contract that the form is opened for isn't registered. */
  LacksContract = false;
  /** The settings may hide the contract's number, but not one that the user still has to give. */
  ShowPsNumberControl = true;

  private choices!: ConfirmingChoices;

  constructor(
    readonly ContractId?: string,
    readonly GtdConfDocId?: string,
  ) {
    super('inq_conf_181', () => new ConfirmingDocumentsInfoModel());
  }

  setUp({ accounts, contract, gtdConfDoc, ...choices }: ConfirmingSetup): void {
    this.choices = choices;
    this.commissionAccount.offer(accounts);
    this.LacksContract = !!this.ContractId && !contract?.DpNum;
    this.uniqueNumber.setSilently((contract ?? gtdConfDoc)?.DpNum ?? '');
    this.decideOnNumber();
    this.start(this.documents);
    if (gtdConfDoc) {
      const {
        DocNumber,
        DocDate,
        DocCode,
        ExpectDate,
        Fdelivery,
        CurrIsoCode: CurrCode1,
        Amount: AmountCurrency1,
      } = gtdConfDoc;
      const known = { DocNumber, DocDate, DocCode, ExpectDate, Fdelivery, CurrCode1, AmountCurrency1 };
      this.documents.fill([Object.assign(new ConfirmingDocumentLineModel(), known)]);
    }
  }

  protected override getControls() {
    return [this.urgent, this.commissionAccount, this.employee, this.phone, this.uniqueNumber, this.files];
  }

  protected override applyRules(): void {
    showIf(this.OnUrgent, this.urgent);
    showIf(this.OnUrgent && this.urgent.CurrentValue, this.commissionAccount);
  }

  protected override restore(saved: ConfirmingDocumentsInfoModel, isEdited: boolean): void {
    this.decideOnNumber();
    this.documents.fill(saved.ConfDocs, isEdited);
  }

  protected override updateModel(certificate: ConfirmingDocumentsInfoModel): void {
    super.updateModel(certificate);
    certificate.ConfDocs = this.documents.toModels();
  }

  private decideOnNumber(): void {
    const { ShowPsNumberForConf } = CurrencyControlSettings.Instance.CurrencyControlOptions;
    this.ShowPsNumberControl = ShowPsNumberForConf || this.uniqueNumber.Control.invalid;
  }
}
