import { ServerRecord } from '@/core/utilities';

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
