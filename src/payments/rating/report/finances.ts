/*
 * Turns the figures of a report into titled, formatted indicators. `readIndicators` does this for
 * one group from a table of keys and titles, and `readFinances` applies it to the six groups of a
 * full report. Gaps stay in the lists as empty indicators, so callers that don't want them filter
 * by `IsEmpty`.
 */
import { ReportPart } from './report-part';

/** A figure of a company's finances, and how it has changed. */
export class FinanceIndicator {
  readonly Amount?: string;
  readonly Percent?: string;
  readonly IsEmpty: boolean;

  /**
   * Zero is a value here: an amount of 0 gives "0.00" and isn't empty. The percent is taken as
   * sent, not multiplied by 100: -12.6 gives "-13%", and -0.4 gives "0%" once the sign of "-0" is
   * removed.
   */
  constructor(
    readonly Title: string,
    amount?: number,
    percent?: number,
  ) {
    this.Amount = amount?.toFixed(2);
    this.Percent = percent === undefined ? undefined : `${percent.toFixed(0).replace(/^-0$/, '0')}%`;
    this.IsEmpty = amount === undefined && percent === undefined;
  }
}

/** An indicator for each key, from the `Sum` and `Dynamic` under it. */
export function readIndicators(
  group: ReportPart,
  titles: Readonly<Record<string, string>>,
): FinanceIndicator[] {
  // The order of `titles` is the order of the result. A figure is either a record with `Sum` and
  // `Dynamic` or a bare number under the key, which has no change to tell.
  return Object.entries(titles).map(([key, title]) => {
    const figure = group.part(key);
    return group.record(key)
      ? new FinanceIndicator(title, figure.amount('Sum'), figure.amount('Dynamic'))
      : new FinanceIndicator(title, group.amount(key));
  });
}

export function readFinances(finance: ReportPart) {
  // A missing group reads as an empty part, so its indicators are all empty and nothing throws.
  const read = (key: string, titles: Record<string, string>) => readIndicators(finance.part(key), titles);
  return {
    Incoming: read('Incoming', { Revenue: 'Выручка', NetProfit: 'Прибыль (убыток)', Assets: 'Активы' }),
    Outgoing: read('Outgoing', {
      TaxOnProfits: 'Налог на прибыль (доход)',
      EmployeeBenefits: 'Выплаты персоналу',
      CostOfItsOwnFixedAssets: 'Стоимость собственных ОС',
    }),
    Profitability: read('Profitability', { BySales: 'По продажам', ByAssets: 'По активам' }),
    Solvency: read('Solvency', {
      DebtLoad: 'Долговая нагрузка',
      DependenceOnDebtors: 'Зависимость от дебиторов',
    }),
    Stability: read('Stability', { CurrentLiquidity: 'Текущая  ликвидность', Autonomy: 'Автономия' }),
    Flows: read('MonetaryFlows', { Incoming: 'Входящий', Outgoing: 'Исходящий', Balance: 'Остаток' }),
  };
}
