/*
 * Reads a statement line that comes in the bank's full form. The base class expects other names
 * for the same values, so the constructor first renames them and lets `StatementLine` do its usual
 * reading. It then reads from the same record what only the full form has, with the card and
 * budget details as nested parts that may be absent.
 */
import { ServerRecord } from '@/core/utilities';
import type { ProductBaseModel } from '@/products';
import { StatementLine, readDay, renameKeys } from '../statement-line';
import type { StatementBudgetDetails, StatementCardDetails } from '../statement-line';

/**
 * Each pair leads from the name that the base class reads to the name in the full form: with
 * `corr_` and `counterpart`, `corr_inn` is taken from `counterpartInn`.
 */
const partyKeys = (prefix: '' | 'corr_', side: 'owner' | 'counterpart') => ({
  [`${prefix}fullname`]: `${side}Name`,
  [`${prefix}inn`]: `${side}Inn`,
  [`${prefix}kpp`]: `${side}Kpp`,
  [`${prefix}acc_number`]: `${side}AccountNumber`,
  [`${prefix}bank_bik`]: `${side}BankBik`,
  [`${prefix}bank_name`]: `${side}BankName`,
  [`${prefix}bank_place`]: `${side}BankPlace`,
  [`${prefix}bank_corr_account`]: `${side}BankAccount`,
});

/** How the full form names what a statement's lines have. */
const fullLineKeys = {
  id: 'id',
  amount: 'amount',
  line_is_debet: 'charType',
  curr_code_iso: 'currency',
  line_description: 'details',
  doc_number: 'docNumber',
  ext_doc_id: 'extDocId',
  line_value_date: 'executeDateBank',
  ...partyKeys('', 'owner'),
  ...partyKeys('corr_', 'counterpart'),
};

/** A line with all that the bank knows of it. */
export class FullStatementLine extends StatementLine {
  readonly Color: string;
  readonly OpCode: string;
  readonly CounterpartAccountName: string;
  readonly Priority: string;
  readonly SendType: string;
  readonly Status: string;
  readonly Uin: string;
  /** When the company handed it in, and when the bank took it. */
  readonly RegisterDate?: Date;
  readonly RegisterDateBank?: Date;
  /**
   * `Pos` and `Tax` are assigned after `super`, because a field declared again in a subclass can
   * start over as undefined and lose what the base constructor gave it.
   */
  override readonly Pos?: StatementCardDetails;
  override readonly Tax?: StatementBudgetDetails;

  constructor(record: object, product?: ProductBaseModel) {
    const sent = new ServerRecord(record);
    // The document's day is the operation's day when `docDate` is empty. A card payment with only
    // `operationDate` 2 November and `executeDateBank` 3 November is thus dated the 2nd and
    // executed on the 3rd.
    super(
      { ...renameKeys(sent, fullLineKeys), doc_date: sent.text('docDate') || sent.text('operationDate') },
      product,
    );
    this.Color = sent.text('color');
    this.OpCode = sent.text('opCode');
    this.CounterpartAccountName = sent.text('counterpartAccountName');
    this.Priority = sent.text('priority');
    this.SendType = sent.text('sendType');
    this.Status = sent.text('status');
    this.Uin = sent.text('uin');
    this.RegisterDate = readDay(sent, 'registerDate');
    this.RegisterDateBank = readDay(sent, 'registerDateBank');
    this.Pos = readPart(sent, 'pos', readCardDetails);
    this.Tax = readPart(sent, 'tax', readBudgetDetails);
  }

  /**
   * Only this exact status counts as a refusal; a line with an empty or different one isn't
   * denied.
   */
  get IsDenied(): boolean {
    return this.Status === 'decline';
  }
}

/**
 * An absent part stays undefined instead of becoming an object of empty fields, so callers can
 * test for the part itself. It also serves parts within parts, such as the coordinates.
 */
function readPart<Part>(
  sent: ServerRecord,
  key: string,
  read: (part: ServerRecord) => Part,
): Part | undefined {
  const part = sent.record(key);
  return part && read(new ServerRecord(part));
}

/**
 * Coordinates are read as numbers even when they come as text: '55.7' becomes 55.7.
 */
function readCardDetails(sent: ServerRecord): StatementCardDetails {
  return {
    TerminalId: sent.text('terminalId'),
    Mcc: sent.text('mcc'),
    Name: sent.text('name'),
    Coordinates: readPart(sent, 'coordinates', (place) => ({
      Latitude: place.number('latitude'),
      Longitude: place.number('longitude'),
    })),
    TrnType: sent.text('trnType'),
    ApprovalCode: sent.text('approvalCode'),
    MerchantId: sent.text('merchantId'),
  };
}

/**
 * The codes are kept as text, also when they come as numbers: 182 becomes '182'.
 */
function readBudgetDetails(sent: ServerRecord): StatementBudgetDetails {
  return {
    Stat: sent.text('stat'),
    CbcCode: sent.text('cbcCode'),
    OktmoCode: sent.text('oktmoCode'),
    PayGrndParam: sent.text('payGrndParam'),
    PayTypeParam: sent.text('payTypeParam'),
    DocNumParam: sent.text('docNumParam'),
    DocDateParam: sent.text('docDateParam'),
    TaxPeriodParam: sent.text('taxPeriodParam'),
  };
}
