import { differenceInDays, differenceInMonths } from 'date-fns';
import { pluralForm } from '@/core/utilities';

/** How far a deposit has come. Only whole months and days count; what the dates don't tell is absent. */
export interface DepositRun {
  readonly PastMonths?: number;
  readonly PeriodInMonths?: number;
  readonly RemainedDays?: { readonly Amount: number; readonly Caption: string };
}

export function getDepositRun(open?: Date, close?: Date, now = new Date()): DepositRun {
  const days = close ? differenceInDays(close, now) : 0;
  return {
    PastMonths: open && differenceInMonths(now, open),
    PeriodInMonths: open && close && differenceInMonths(close, open),
    RemainedDays: days > 0 ? { Amount: days, Caption: pluralForm(days, ['день', 'дня', 'дней']) } : undefined,
  };
}

/** The months that have passed or, in the last month, the days that are left. */
export function describeDepositRun({ PastMonths, PeriodInMonths, RemainedDays }: DepositRun): string {
  if (PastMonths === undefined || PeriodInMonths === undefined) {
    return '';
  }
  if (PastMonths < PeriodInMonths - 1) {
    return `Прошло ${PastMonths} из ${PeriodInMonths} мес.`;
  }
  return RemainedDays ? `Осталось ${RemainedDays.Amount} ${RemainedDays.Caption}` : '';
}
