import { DateUtils, ServerRecord } from '@/core/utilities';

/** How much of one currency another one gives. */
export interface ConversionRequest {
  /** Numeric codes; the ruble is "810". */
  debit_currency: string;
  credit_currency: string;
  amount: number | string;
  /** The currency that the amount is in. */
  currency: string;
}

export class ConversionResult {
  readonly Amount?: number;
  readonly Currency: string;
  readonly Rate?: number;
  readonly Date: string;
  readonly Scale?: number;

  constructor(answer: object) {
    const sent = new ServerRecord(answer);
    this.Amount = sent.number('amount');
    this.Currency = sent.text('currency');
    this.Rate = sent.number('rate');
    this.Date = sent.text('date');
    this.Scale = sent.number('scale');
  }
}

/** What the bank would charge for a document. */
export class CommissionResult {
  readonly Amount: number;
  /** The bank could reckon it. */
  readonly Success: boolean;
  /** The commission in the bank's words. */
  readonly CommissionInfo: string;

  constructor(answer: object | null) {
    const sent = new ServerRecord(answer);
    this.Amount = sent.number('amount') ?? 0;
    this.Success = sent.flag('success');
    this.CommissionInfo = sent.text('commissionInfo');
  }
}

/** What a document's amount comes to in the other currency. */
export class RateResult {
  readonly Amount: number;
  readonly PayAmount: number;
  readonly CurrRate: number;
  readonly BaseCurrencyISO: string;
  readonly CounterCurrencyISO: string;

  constructor(answer: object | null) {
    const sent = new ServerRecord(answer);
    this.Amount = sent.number('amount') ?? 0;
    this.PayAmount = sent.number('payAmount') ?? 0;
    this.CurrRate = sent.number('currRate') ?? 0;
    this.BaseCurrencyISO = sent.text('baseCurrencyISO');
    this.CounterCurrencyISO = sent.text('counterCurrencyISO');
  }
}

/** Whether money may be returned on a day. */
export class TrancheDateResult {
  readonly IsCorrect: boolean;
  /** The day that the bank offers in place of one that it doesn't accept. */
  readonly Offered?: Date;

  constructor(answer: object | null) {
    const sent = new ServerRecord(answer);
    this.IsCorrect = sent.flag('correct');
    const [offered] = sent.textList('correctDates');
    this.Offered = (!this.IsCorrect && DateUtils.parseDateOfFormats(offered)) || undefined;
  }
}
