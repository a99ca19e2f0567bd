import { asRecords } from '@/core/utilities';

/** A setting of a document kind as the bank sends it. */
export interface DocumentSetting {
  name?: string;
  value?: string;
}

/** What the bank says about documents of one kind. */
export class DocumentSettings {
  /** How many days after today and before it a document may be dated. */
  readonly DocAfterDays: number;
  readonly DocBeforeDays: number;
  /** The payee can be notified with the document's print form. */
  readonly Notify: boolean;
  /** "0": documents of this kind are confirmed without a code. */
  readonly RequestKey: string;
  /** The user has to accept `AgreeRulesText`. */
  readonly AgreeRulesEnabled: boolean;
  readonly AgreeRulesText: string;
  /** "shortname": the payer is called by the company's short name. */
  readonly FullNameField: string;
  /** From this amount on the payer's address is added. */
  readonly MinAmountForAddAdressBudget: string;

  // Beginnings of payee accounts
  /** Payments to them follow the rules of budget payments. */
  readonly SettingContoFor107N: readonly string[];
  /** Payments to them name a currency operation. */
  readonly ContoCurrOperCode: readonly string[];
  /** Payments to them cost a commission. */
  readonly ContoCorrAccFl: readonly string[];

  /** The BIKs of banks for which the payment's acceptance is checked. */
  readonly AcceptCliBikEnabled: readonly string[];
  /** The currency operations whose contract dates are checked. */
  readonly OperCodesDateControl: readonly string[];

  constructor(settings?: DocumentSetting | readonly DocumentSetting[]) {
    const read = (key: string) =>
      asRecords(settings)
        .find(({ name }) => name?.toUpperCase() === key)
        ?.value?.toString();
    const days = (key: string) => parseInt(read(key) ?? '', 10) || 0;
    const flag = (key: string) => ['1', 'true'].includes(read(key) ?? '');
    const list = (key: string) =>
      (read(key) ?? '')
        .split(',')
        .map((item) => item.trim())
        .filter(Boolean);

    this.DocAfterDays = days('DOC_DATE_BETWEEN/AFTER_DAYS');
    this.DocBeforeDays = days('DOC_DATE_BETWEEN/BEFORE_DAYS');
    this.Notify = flag('SEND_PRINT_FORM/ACTIVE');
    this.RequestKey = read('REQUEST_KEY') ?? '1';
    this.AgreeRulesEnabled = flag('AGREE_RULES/ENABLED');
    this.AgreeRulesText = read('AGREE_RULES/TEXT') ?? '';
    this.FullNameField = (read('FULLNAME/SOURCE_FIELD') ?? '').toLowerCase();
    this.MinAmountForAddAdressBudget = read('TRANSFER_FOR_NONRESIDENT/MIN_AMOUNT_FOR_ADD_ADDRESS') ?? '';
    this.SettingContoFor107N = list('SETTING_CONTO/CONTO_FOR_107N');
    this.ContoCurrOperCode = list('SETTING_CONTO/CONTO_CURR_OPER_CODE');
    this.ContoCorrAccFl = list('SETTING_CONTO/CONTO_CORR_ACC_FL');
    this.AcceptCliBikEnabled = list('ACCEPT_CLI/CHECK_BIK_FOR_ENABLED');
    this.OperCodesDateControl = list('OPER_CODES_DATE_CONTROL');
  }
}
