/*
 * Turns the bank's records of what holds an account back into read-only models: restrictions on
 * its money, and documents queued for lack of it. Each model reads its fields from `sent` while it
 * is being built, so a field that uses another must stand below it. A queue record builds a model
 * for each of its documents, and then counts and sums those models rather than the raw records.
 * Nothing here fetches data or changes after construction.
 */
import { DateUtils, ServerModel, roundTo } from '@/core/utilities';

/**
 * Used when the bank sends no caption of its own. The keys are the restriction types as text, and
 * a type that isn't listed is captioned with an empty string.
 */
const stayCaptions: Readonly<Record<string, string | undefined>> = {
  '0': 'ИФНС - решение о приостановлении на сумму',
  '1': 'ССП - арест суммы',
  '2': 'ИФНС - решение о приостановлении на весь счёт',
  '3': 'Суд - арест суммы',
};

/** A restriction on an account: its money is arrested, or the tax office stopped its payments. */
export class AccountStayModel extends ServerModel {
  readonly StayRef = this.sent.text('stayRef');
  readonly StayNumber = this.sent.number('stayNumber');
  readonly AccountNumber = this.sent.text('accountNumber');
  readonly Type = this.sent.text('type');
  readonly CaptionType = this.sent.text('typeCaption') || (stayCaptions[this.Type] ?? '');
  /**
   * Types 1 and 3 are arrests of a sum, 0 and 2 are stops by the tax office. For an unlisted type
   * both this and `IsLimited` are false, so one is not the negation of the other.
   */
  readonly IsArrest = ['1', '3'].includes(this.Type);
  readonly IsLimited = ['0', '2'].includes(this.Type);
  /**
   * Has no fallback, unlike the `Amount` of a queued document, so a sum that wasn't sent stays
   * distinct from 0.
   */
  readonly Amount = this.sent.number('amount');
  readonly Currency = 'RUB';
  readonly Reason = this.sent.text('reason');
  readonly Ifns = this.sent.text('ifns');
  readonly StayOrganization = this.sent.text('stayOrganization');
  /** The day of the restriction, as DD.MM.YYYY. */
  readonly StayDate = DateUtils.toShortDate(this.sent.date('stayDate'));
  readonly BeginDate = DateUtils.toShortDate(this.sent.date('beginDate'));
  readonly AvailablePaymentUrgents = this.sent.text('availablePaymentUrgents');
}

/**
 * Not exported: other modules reach it through the `TaxInfo` of a document. Its dates stay text as
 * sent.
 */
class CardIndexTaxInfo extends ServerModel {
  readonly Stat = this.sent.text('stat');
  readonly Kbk = this.sent.text('kbk');
  readonly Okato = this.sent.text('okato');
  readonly Ground = this.sent.text('ground');
  readonly Period = this.sent.text('period');
  readonly DocNum = this.sent.text('docNum');
  readonly DocDate = this.sent.text('docDate');
  readonly Type = this.sent.text('type');
}

/** A document that waits until there is money for it. */
export class CardIndexDocumentModel extends ServerModel {
  readonly Id = this.sent.text('id');
  /**
   * Text, not a boolean: any non-empty string counts as true in a condition, even "false".
   */
  readonly IsDebet = this.sent.text('isDebet');
  /** 1 or 2: the queue in which it stands. */
  readonly CardIndexType = this.sent.number('cardIndexType');
  readonly Description = this.sent.text('description');
  readonly DocNumber = this.sent.text('docNumber');
  readonly DocDate = this.sent.date('docDate');
  /**
   * The fallback to 0 keeps one document without a sum from turning the total of its queue into
   * NaN.
   */
  readonly Amount = this.sent.number('amount') ?? 0;
  /** What is still to be paid, as a number below 0. */
  readonly UnpaidAmount = -Math.abs(this.sent.number('unpaidAmount') ?? 0);
  readonly UnpaidNdsAmount = this.sent.text('unpaidNdsAmount');
  readonly CurrCode = this.sent.text('currCode');
  readonly CurrCodeIso = this.sent.text('currCodeIso');
  readonly PaymentUrgent = this.sent.text('paymentUrgent');
  readonly OperationType = this.sent.text('operationType');
  readonly SendType = this.sent.text('sendType');
  readonly RegisterDate = this.sent.text('registerDate');
  readonly ExecuteDate = this.sent.text('executeDate');
  readonly DateAddDoc = this.sent.text('dateAddDoc');
  readonly DateFullCancel = this.sent.text('dateFullCancel');
  readonly CardIndexDetail = this.sent.text('cardIndexDetail');
  readonly ExtRef = this.sent.text('extRef');
  readonly ClientId = this.sent.text('clientId');

  readonly AccId = this.sent.text('accId');
  readonly AccNumber = this.sent.text('accNumber');
  readonly DebitAccountName = this.sent.text('debitAccountName');
  readonly Fullname = this.sent.text('fullname');
  readonly Inn = this.sent.text('inn');
  readonly Kpp = this.sent.text('kpp');
  readonly BranchId = this.sent.text('branchId');
  readonly BankBik = this.sent.text('bankBik');
  readonly BankName = this.sent.text('bankName');
  readonly BankCorrAccount = this.sent.text('bankCorrAccount');
  readonly BankPlace = this.sent.text('bankPlace');

  readonly CreditAccountName = this.sent.text('creditAccountName');
  readonly CorrFullname = this.sent.text('corrFullname');
  readonly CorrInn = this.sent.text('corrInn');
  readonly CorrKpp = this.sent.text('corrKpp');
  readonly CorrAccNumber = this.sent.text('corrAccNumber');
  readonly CorrBankBik = this.sent.text('corrBankBik');
  readonly CorrBankName = this.sent.text('corrBankName');
  readonly CorrBankCorrAccount = this.sent.text('corrBankCorrAccount');
  readonly CorrBankPlace = this.sent.text('corrBankPlace');

  readonly Uin = this.sent.text('uin');
  /**
   * Built for every document, so its fields can be read without checking the object first.
   */
  readonly TaxInfo = new CardIndexTaxInfo(this.sent.record('taxInfo'));
}

/** The queues of documents that an account has no money for. */
export class CardIndexModel extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly AccountId = this.sent.text('accountId');
  readonly AccountNumber = this.sent.text('accountNumber');
  readonly ClientId = this.sent.text('clientId');
  readonly DebitTurnover = this.sent.text('debitTurnover');
  /**
   * Must stay above `Counter` and the two totals: they are computed from this list while the
   * object is being built.
   */
  readonly CardIndexDocument = this.sent
    .list('cardIndexDocument')
    .map((record) => new CardIndexDocumentModel(record));
  readonly Counter = this.CardIndexDocument.length;
  readonly RestAmountCatalog1 = this.sumOf(1);
  readonly RestAmountCatalog2 = this.sumOf(2);

  /**
   * Adds up the full `Amount` of the documents in one queue, not what is still unpaid. Amounts of
   * 10.5 and 2 in queue 1 give 12.5, and an empty queue gives 0. The rounding removes binary
   * noise, as in 0.1 + 0.2. A document of another queue is in neither total, yet `Counter`
   * includes it.
   */
  private sumOf(queue: number): number {
    const documents = this.CardIndexDocument.filter(({ CardIndexType }) => CardIndexType === queue);
    return roundTo(
      documents.reduce((sum, { Amount }) => sum + Amount, 0),
      2,
    );
  }
}
