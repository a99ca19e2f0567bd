/*
 * Checks that a date lies within a period or that a typed date exists. The period rules share one
 * comparison by whole days, with both ends included, and differ only in their limits and message.
 */
import type { ValidatorFn } from '@angular/forms';
import { DateUtils } from '@/core/utilities';
import { regexpStorage } from './patterns';
import { textRule } from './rule';

/** A day from `min` (or today) on. */
export function cheCashDate(min?: Date | null): ValidatorFn {
  return dayBetween(min, null, (from) => `Укажите дату начиная  с ${from} `);
}

/** A day from `min` (or today) to `max`. */
export function checkDocDate(min?: Date | null, max?: Date | null): ValidatorFn {
  // Built once with the rule, unlike the start, which may be today and is worked out at each
  // check.
  const until = max ? `по ${DateUtils.toShortDate(max)} ` : '';
  return dayBetween(min, max, (from) => `Дата документа не принадлежит периоду с ${from} ${until}`);
}

/** A typed date is a day that exists. */
export function checkDate(): ValidatorFn {
  // Text of another shape passes; 31.02.2024 has the right shape, so parsing decides.
  return textRule((text) => !regexpStorage.date.test(text) || !!DateUtils.parseDottedDate(text), {
    date: { message: 'Несуществующая дата' },
  });
}

function dayBetween(
  min: Date | null | undefined,
  max: Date | null | undefined,
  messageFrom: (from: string) => string,
): ValidatorFn {
  return ({ value }) => {
    const date = value as Date | null;
    const from = min ?? new Date();
    // An empty field passes.
    return !date ||
      (DateUtils.isSameOrBeforeDay(from, date) && (!max || DateUtils.isSameOrBeforeDay(date, max)))
      ? null
      : { dateRange: { message: messageFrom(DateUtils.toShortDate(from)) } };
  };
}
