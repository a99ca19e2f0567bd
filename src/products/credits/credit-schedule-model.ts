import { ProductSettings } from '@/core/settings';
import { DateUtils, ServerModel, ServerRecord, groupByKey, roundTo } from '@/core/utilities';

export enum CreditPayKind {
  Plan = 'plan',
  Fact = 'fact',
  /** The planned payment that comes next. */
  Next = 'next',
}

/** One payment of a schedule, or all payments of a day. A sum that the bank doesn't tell is absent. */
export interface CreditPayModel {
  readonly Type: CreditPayKind;
  readonly PayDate?: Date;
  readonly Amount?: number;
  readonly Principal?: number;
  readonly Percent?: number;
  readonly Commission?: number;
  readonly Rest?: number;
}

/** Days from one to another, both included. A missing end is no bound. */
export interface PayPeriod {
  readonly From?: Date | null;
  readonly To?: Date | null;
}

const currencyNames: Readonly<Record<string, string | undefined>> = {
  RUR: 'рублях',
  RUB: 'рублях',
  USD: 'долларах США',
  EUR: 'евро',
  UAH: 'украинских гривнах',
};

/** What has been paid of a credit, and what is to be paid. */
export class CreditScheduleModel extends ServerModel {
  readonly CredContrNum = this.sent.text('credContrNum');
  readonly CredContrBegDate = this.sent.date('credContrBegDate');
  readonly CredContrEndDate = this.sent.date('credContrEndDate');
  /** The letter code. */
  readonly Currency = new ServerRecord(this.sent.record('currency')).text('isoCode');
  readonly CurrencyInfoString =
    currencyNames[this.Currency] && `Все суммы указаны в ${currencyNames[this.Currency]}.`;
  readonly Account = this.sent.text('account');
  readonly Amount = this.sent.number('amount');
  readonly PercentInfo = this.sent.text('percentInfo');

  /** Latest first, as the planned ones. */
  readonly FactPays = readPays(this.sent.list('factPays'), CreditPayKind.Fact);
  readonly PlanPays = markLastAsNext(readPays(this.sent.list('planPays'), CreditPayKind.Plan));
  readonly NextPlanPays = this.findNextPay();

  readonly TotalPayPercent = this.sent.number('totalPayPercent') ?? 0;
  readonly TotalPayPrincipal = this.sent.number('totalPayPrincipal') ?? 0;
  readonly TotalPayPrincipalPercent = this.sent.number('totalPayPrincipalPercent') ?? 0;
  readonly FactPaysTotalAmount = new ServerRecord(this.sent.record('factPaysTotal')).number('amount') ?? 0;
  readonly TotalRest = roundTo(this.TotalPayPrincipalPercent - this.FactPaysTotalAmount, 2);

  /** The made and the planned payments of a period, earliest first; without one, all of them. */
  getPays({ From, To }: PayPeriod = {}): CreditPayModel[] {
    const isWithin = (day: Date) =>
      DateUtils.isSameOrBeforeDay(From ?? day, day) && DateUtils.isSameOrBeforeDay(day, To ?? day);
    return [...this.FactPays, ...this.PlanPays]
      .filter(({ PayDate }) => PayDate && isWithin(PayDate))
      .sort((one, other) => Number(one.PayDate) - Number(other.PayDate));
  }

  /** Where payments of a day aren't merged, the plan also lists those that were made. */
  private findNextPay(): CreditPayModel | undefined {
    const paidOn = (day?: Date) => this.FactPays.some(({ PayDate }) => +(PayDate ?? 0) === +(day ?? 0));
    return this.PlanPays.filter(({ PayDate }) => mergesDays() || !paidOn(PayDate)).at(-1);
  }
}

function mergesDays(): boolean {
  return ProductSettings.Instance.ProductBasicOptions.MergeCreditPayments;
}

/** The bank sends the earliest first. */
function readPays(records: readonly object[], kind: CreditPayKind): CreditPayModel[] {
  const pays = records.map((record) => new ServerRecord(record)).reverse();
  const days = mergesDays()
    ? groupByKey(pays, (pay) => DateUtils.toCompactDate(pay.date('payDate')))
        .sort((one, other) => other.Key.localeCompare(one.Key))
        .map(({ Values }) => Values)
    : pays.map((pay) => [pay]);
  return days.map((day) => readDay(day, kind));
}

/** Makes one of a day's payments, which stand latest first. */
function readDay(pays: readonly ServerRecord[], Type: CreditPayKind): CreditPayModel {
  const sum = (key: string) =>
    pays
      .map((pay) => pay.number(key))
      .reduce((total, part) => (part === undefined ? total : roundTo((total ?? 0) + part, 2)));
  return {
    Type,
    PayDate: pays[0].date('payDate'),
    Amount: sum('amount'),
    Principal: sum('principal'),
    Percent: sum('percent'),
    Commission: sum('commission'),
    // What is still owed after the last of them.
    Rest: pays.map((pay) => pay.number('rest')).find((rest) => rest !== undefined),
  };
}

function markLastAsNext(pays: CreditPayModel[]): CreditPayModel[] {
  return pays.map((pay, index) => (index === pays.length - 1 ? { ...pay, Type: CreditPayKind.Next } : pay));
}
