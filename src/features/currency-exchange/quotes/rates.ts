/*
 * Turns three answers of the dealing desk into models: the usual rate, a quote for one deal, and
 * the terms of a deal already struck. Each reads its fields once, when it is created, and derives
 * error marks, messages and dates from them. Derived fields stand below those they use, because
 * initialisers run from top to bottom.
 */
import { addDays } from 'date-fns';
import { ServerModel } from '@/core/utilities';

/** The bank's usual rate between two currencies. */
export class CurrencyRateModel extends ServerModel {
  readonly ClientId = this.sent.text('clientId');
  readonly Rate = this.sent.text('rate');
  readonly OriginalRate = this.Rate;
  /**
   * A missing rate becomes 0, and the next field takes 0 for an error, so no separate check for a
   * missing rate is needed.
   */
  readonly RateAmount = this.sent.number('rate') ?? 0;
  readonly IsError = !this.RateAmount;
  readonly DebitCurrIsoCode = this.sent.text('debitCurrIsoCode');
  readonly CreditCurrIsoCode = this.sent.text('creditCurrIsoCode');
  readonly Order = this.sent.text('order');
  readonly Query = this.sent.text('query');
  /**
   * An absolute moment, from which the seconds left are worked out once. They don't count down by
   * themselves, so a timer has to keep its own count.
   */
  readonly TimeExpired = this.sent.date('timeExpired');
  /** For how long it held when it was read; below 0 when it had run out. */
  readonly ExpiredSeconds = this.TimeExpired && (this.TimeExpired.getTime() - Date.now()) / 1000;
}

const noQuote = 'Ошибка при получении курса валют, измените параметры заявки или обратитесь в Банк';

/** A rate that the bank offers for one deal. */
export class PrimeRateQuote extends ServerModel {
  readonly TransactionId = this.sent.text('transactionId');
  readonly SendTime = this.sent.text('sendTime');
  readonly ActiveTimeOr = this.sent.text('activeTime');
  readonly ActiveTime = this.sent.number('activeTime') ?? 0;
  readonly CorrectedActiveTime = this.sent.number('correctedActiveTime') ?? 0;
  readonly Units = this.sent.text('units');
  readonly Price = this.sent.text('price');
  readonly Rate = this.sent.number('price') ?? 0;
  readonly RateAmount = this.Rate;
  readonly Amount = this.sent.number('amount');
  readonly AmountCurrency = this.sent.text('amountCurrency');
  readonly Direction = this.sent.text('direction');
  readonly IsDirect = this.Direction === 'DIRECT';
  readonly ConfirmCode = this.sent.text('confirmCode');

  readonly Success = this.sent.flag('success');
  /**
   * Success alone isn't enough: the bank can answer with success and the direction NO_VALUE, which
   * means there is no price to deal at.
   */
  readonly IsError = !this.Success || this.Direction === 'NO_VALUE';
  readonly ResultCode = this.sent.text('resultCode');
  readonly UserMessage = this.sent.text('userMessage');
  /**
   * For an error the bank's text for the user comes first, then the general one: 'Мало' is shown
   * as it is, while a failed request, which brings no text, shows noQuote. The bank's plain
   * message is used only for a good quote.
   */
  readonly Message = this.IsError ? this.UserMessage || noQuote : this.sent.text('message');
  readonly MessageDetails = this.sent.text('messageDetails');
}

/**
 * Days from today to the end of the order's validity; a value date that isn't listed counts as 0,
 * which is today.
 */
const daysToSettle: Readonly<Record<string, number | undefined>> = { TOM: 1, SPOT: 2 };

/** The terms of a deal that was struck with the dealing desk. */
export class PolicyRate extends ServerModel {
  readonly Amount = this.sent.number('amount');
  readonly AmountCurrency = this.sent.text('amountCurrency');
  readonly BuyCurrency = this.sent.text('buyCurrency');
  readonly SellCurrency = this.sent.text('sellCurrency');
  readonly CalculatedAmount = this.sent.number('calculatedAmount');
  readonly ExchangeRate = this.sent.number('exchangeRate');
  readonly ClientName = this.sent.text('clientName');
  readonly PrimeId = this.sent.text('primeId');
  readonly ValueDate = this.sent.text('valueDate');
  readonly PolicyNumber?: string;
  /** Counted in calendar days. */
  readonly OrderValidity?: Date;

  /**
   * Without a record the number and the validity stay undefined, so a caller can tell that no deal
   * was found.
   */
  constructor(record: object | null, policyNumber: string) {
    super(record);
    if (record) {
      this.PolicyNumber = policyNumber;
      // The value date is already read here, since field initialisers run right after super().
      // SPOT on 3 March gives 5 March at the same time of day, and weekends aren't skipped.
      this.OrderValidity = addDays(new Date(), daysToSettle[this.ValueDate] ?? 0);
    }
  }
}
