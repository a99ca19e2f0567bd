/*
 * Holds the certificate form: the header fields, and a repeating line for each payment. `setUp`
 * comes first, as it stores the choices that each line is created with and fills in a first line
 * from the contract or the receipt. `restore` replaces that with a saved certificate's lines, and
 * `updateModel` writes the header and the lines back to the document. The urgency flag has no
 * control, so it travels in a private field between those last two.
 */
import { CurrencyContractModel } from '@/payments/contracts';
import { AccountModel } from '@/products';
import { PhoneControlModel } from '@/ui/forms';
import { DictionaryItem } from '@/user';
import { ApplicationForm, filesField } from '../forms/application-form';
import { lockIf, showIf } from '../forms/field-values';
import {
  AccountField,
  CommissionAccountField,
  CountryField,
  boxField,
  required,
  textField,
} from '../forms/fields';
import { FormLines } from '../forms/form-lines';
import { CurrencyReceiptNoticeModel } from '../notices/currency-receipt-notice-model';
import { CurrencyOperationInfoModel, DealOperationModel } from './currency-operation-info-model';
import { DealChoices, DealOperationFormModel } from './deal-operation-form-model';

/**
 * `setUp` keeps four of the members for the form itself and passes the remaining ones to the lines
 * as their choices.
 */
export interface OperationsSetup extends DealChoices {
  readonly accounts: readonly AccountModel[];
  readonly countries: readonly DictionaryItem[];
  /** What the first line is made for. */
  readonly contract?: CurrencyContractModel;
  readonly receipt?: CurrencyReceiptNoticeModel;
}

/** The payment sign of money that comes in. */
const incoming = '1';

/** The certificate of currency operations: a line for each payment. */
export class CurrencyOperationsInfoFormModel extends ApplicationForm<CurrencyOperationInfoModel> {
  readonly commissionAccount = new CommissionAccountField('AccIdUrgComiss');
  readonly employee = textField('Employee', 'ФИО исполнителя');
  readonly phone = new PhoneControlModel('Phone', '', { label: 'Телефон исполнителя' });
  readonly account = new AccountField('AccId', 'Номер счета резидента', { isAllowClear: true });
  readonly bankCountry = new CountryField('BankCountryCode', 'Страна банка нерезидента');
  readonly isCorrection = boxField('CorrectFlag', 'Признак корректировки');
  readonly correctedLine = textField('CorrectNumber', '№ строки справки', required);
  /**
   * The factory reads `choices` when a line is made, not when the form is, so no line may be
   * created before `setUp` has stored them.
   */
  readonly operations = new FormLines<DealOperationModel, DealOperationFormModel>(
    'CurrDocs',
    () => new DealOperationFormModel(this.choices),
  );
  override readonly files = filesField();

  /** The warning of a notice whose deadline has passed. */
  ExpiredAlet?: string;
  /** The contract that the form is opened for isn't registered. */
  LacksContract = false;

  private choices!: DealChoices;
  /** There is no box for it: only a certificate that was saved as urgent elsewhere stays so. */
  private isUrgent = false;

  /**
   * The form manager looks up the contract and the receipt by these ids, and either may be absent.
   */
  constructor(
    readonly ContractId?: string,
    readonly ReceiptDocId?: string,
  ) {
    super('inq_curr_181', () => new CurrencyOperationInfoModel());
  }

  setUp({ accounts, countries, contract, receipt, ...choices }: OperationsSetup): void {
    this.choices = choices;
    this.account.offer(accounts);
    this.commissionAccount.offer(accounts);
    this.bankCountry.offer(countries);
    // True only if a contract was asked for and it wasn't found or has no `DpNum`. A form opened
    // without a contract id gives false.
    this.LacksContract = !!this.ContractId && !contract?.DpNum;
    this.ExpiredAlet = receipt?.IsExpired ? receipt.ExpiredAlet : undefined;
    this.start(this.operations);
    // There is one starting line even with neither contract nor receipt; its contract number is
    // then undefined.
    const first = Object.assign(new DealOperationModel(), { PsNumber: contract?.DpNum });
    if (receipt) {
      // Renames two of the notice's fields to the names that a payment uses: the receipt date
      // becomes the operation date, and the currency code becomes the payment's. The contract
      // number already set on the line is kept.
      const { DocNumber, Amount, ReceiptDate: OperDate, CurrCode: PayCurrCode } = receipt;
      Object.assign(first, { DocNumber, Amount, OperDate, PayCurrCode, PayDirection: incoming });
    }
    this.operations.fill([first]);
  }

  /**
   * The payment lines are left out here, which is why `restore` and `updateModel` carry them
   * separately.
   */
  protected override getControls() {
    return [
      this.commissionAccount,
      this.employee,
      this.phone,
      this.account,
      this.bankCountry,
      this.isCorrection,
      this.correctedLine,
      this.files,
    ];
  }

  protected override applyRules(): void {
    showIf(this.isUrgent, this.commissionAccount);
    showIf(this.isCorrection.CurrentValue, this.correctedLine);
    // The money moved either on an account here or at a bank abroad.
    lockIf(!!this.bankCountry.CurrentValue, this.account);
    lockIf(!!this.account.CurrentValue, this.bankCountry);
  }

  /**
   * Unless the saved certificate itself is being edited, its urgency is dropped, and the new
   * document starts as not urgent.
   */
  protected override restore(saved: CurrencyOperationInfoModel, isEdited: boolean): void {
    this.isUrgent = isEdited && !!saved.UrgentRegistration;
    this.operations.fill(saved.DealOperations, isEdited);
  }

  /**
   * The base call goes first, because the lines after it overwrite some of what it has written.
   */
  protected override updateModel(certificate: CurrencyOperationInfoModel): void {
    super.updateModel(certificate);
    certificate.UrgentRegistration = this.isUrgent;
    // Fills in only a missing country; one that was chosen stays.
    certificate.BankCountryCode ??= '';
    // A control that holds null gives undefined here, so the model never receives null for this
    // number.
    certificate.CorrectNumber = this.correctedLine.CurrentValue ?? undefined;
    certificate.DealOperations = this.operations.toModels();
  }
}
