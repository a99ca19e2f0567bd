import { pluralForm, roundTo } from '@/core/utilities';

/** "22 дня". */
export function daysText(days: number): string {
  return `${days} ${pluralForm(days, ['день', 'дня', 'дней'])}`;
}

/** "7,5" for 7.5. */
export function withComma(value: number | undefined): string {
  return `${value ?? ''}`.replace('.', ',');
}

/** "7,13%" for 7.125. */
export function normalizePercent(rate: number | undefined): string | undefined {
  return rate === undefined ? undefined : `${withComma(roundTo(rate, 2))}%`;
}

export function yesOrNo(flag: boolean): string {
  return flag ? 'Да' : 'Нет';
}

/** The bank writes the ruble as "RUR" or as "RUB"; here it is always the latter. */
export function normalizeCurrency(code: string): string {
  return code.toUpperCase().replace('RUR', 'RUB');
}
