import { DateUtils, ServerRecord } from '@/core/utilities';
import { ContragentType, findName } from '@/documents/basic';
import type { ProductBaseModel } from '@/products';

/** Which way the money went. */
export enum StatementCharType {
  Credit = 0,
  Debet = 1,
}

/** One side of an operation. */
export interface StatementParty {
  readonly Name: string;
  readonly Inn: string;
  readonly Kpp: string;
  readonly AccountNumber: string;
  readonly BankBik: string;
  readonly BankName: string;
  readonly BankPlace: string;
  readonly BankAccount: string;
}

/** The fields of a payment to the budget. */
export interface StatementBudgetDetails {
  readonly Stat: string;
  readonly CbcCode: string;
  readonly OktmoCode: string;
  readonly PayGrndParam: string;
  readonly PayTypeParam: string;
  readonly DocNumParam: string;
  readonly DocDateParam: string;
  readonly TaxPeriodParam: string;
}

/** Where a card was paid with. */
export interface StatementCardDetails {
  readonly TerminalId: string;
  readonly Mcc: string;
  /** The shop's name. */
  readonly Name: string;
  readonly Coordinates?: { readonly Latitude?: number; readonly Longitude?: number };
  readonly TrnType: string;
  readonly ApprovalCode: string;
  readonly MerchantId: string;
}

/** How a line that comes alone names what a statement's lines have. */
const singleLineKeys = {
  amount: 'amountAll',
  curr_code_iso: 'currCodeIso',
  line_description: 'description',
  doc_date: 'docDate',
  doc_number: 'docNumber',
  fullname: 'fullname',
  inn: 'inn',
  kpp: 'kpp',
  acc_number: 'accNumber',
  bank_bik: 'bankBik',
  bank_name: 'bankName',
  bank_place: 'bankPlace',
  bank_corr_account: 'bankCorrAccount',
  corr_fullname: 'corrFullname',
  corr_inn: 'corrInn',
  corr_kpp: 'corrKpp',
  corr_acc_number: 'corrAccNumber',
  corr_bank_bik: 'corrBankBik',
  corr_bank_name: 'corrBankName',
  corr_bank_place: 'corrBankPlace',
  corr_bank_corr_account: 'corrBankCorrAccount',
};

/** What moved on an account. */
export class StatementLine {
  readonly Id: string;
  /** The sum without a sign, for money that goes out, too. */
  readonly Amount: number;
  readonly CharType: StatementCharType;
  readonly Currency: string;
  /** What the money was paid for. */
  readonly Details: string;
  readonly DocNumber: string;
  readonly DocDate?: Date;
  /** The day on which the bank carried it out. */
  readonly ExecuteDateBank?: Date;
  /** The company's document that caused it, if the bank knows one. */
  readonly ExtDocId: string;
  readonly LineOperationKind: string;
  readonly Payer: StatementParty;
  readonly Payee: StatementParty;
  // Only a line in its full form tells these.
  readonly Pos?: StatementCardDetails;
  readonly Tax?: StatementBudgetDetails;
  // Only a line that comes alone tells these.
  readonly CorrType?: ContragentType;
  readonly UrgentType?: string;
  readonly OperationType?: string;

  constructor(
    record: object,
    /** The account on whose statement it stands. */
    readonly Product?: ProductBaseModel,
  ) {
    const sent = new ServerRecord(record);
    this.Id = sent.text('id');
    this.Amount = Math.abs(sent.number('amount') ?? 0);
    this.CharType = sent.text('line_is_debet') === '1' ? StatementCharType.Debet : StatementCharType.Credit;
    this.Currency = Product?.Currency || sent.text('curr_code_iso');
    this.Details = sent.text('line_description');
    this.DocNumber = sent.text('doc_number');
    this.DocDate = readDay(sent, 'doc_date');
    this.ExecuteDateBank = readDay(sent, 'line_value_date');
    this.ExtDocId = sent.text('ext_doc_id');
    this.LineOperationKind = sent.text('line_operation_kind');
    this.Payer = readParty(sent, '');
    this.Payee = readParty(sent, 'corr_');
  }

  /** A line that the bank gives alone, in the words of a payment order. */
  static fromSingleLine(record: object): StatementLine {
    const sent = new ServerRecord(record);
    const isDebit = (sent.number('amountAll') ?? 0) < 0;
    const line = new StatementLine({
      ...renameKeys(sent, singleLineKeys),
      line_is_debet: isDebit ? '1' : '0',
    });
    return Object.assign(line, {
      CorrType: findName(ContragentType, sent.text('corrType')),
      UrgentType: sent.text('urgenttype'),
      OperationType: sent.text('opertype'),
    });
  }

  /** What it did to the balance. */
  get DeltaBalance(): number {
    return this.CharType === StatementCharType.Debet ? -this.Amount : this.Amount;
  }

  get IsIncoming(): boolean {
    return this.CharType === StatementCharType.Credit;
  }

  /** Who paid the company, or whom it paid: on an incoming line the company itself is the payee. */
  get Counterparty(): StatementParty {
    return this.IsIncoming ? this.Payer : this.Payee;
  }
}

/** A record in the words of a statement's lines; `keys` says under which key it has each of them. */
export function renameKeys(
  sent: ServerRecord,
  keys: Readonly<Record<string, string>>,
): Record<string, string> {
  return Object.fromEntries(Object.entries(keys).map(([key, sentKey]) => [key, sent.text(sentKey)]));
}

export function readDay(sent: ServerRecord, key: string): Date | undefined {
  return sent.date(key) ?? DateUtils.parseDottedDate(sent.text(key)) ?? undefined;
}

function readParty(sent: ServerRecord, prefix: '' | 'corr_'): StatementParty {
  const text = (key: string) => sent.text(prefix + key);
  return {
    Name: text('fullname'),
    Inn: text('inn'),
    Kpp: text('kpp'),
    AccountNumber: text('acc_number'),
    BankBik: text('bank_bik'),
    BankName: text('bank_name'),
    BankPlace: text('bank_place'),
    BankAccount: text('bank_corr_account'),
  };
}
