import type { ValidatorFn } from '@angular/forms';
import { DateUtils } from '@/core/utilities';
import { regexpStorage } from './patterns';
import { rule, textRule } from './rule';

/** A day from `min` (or today) on. */
export function cheCashDate(min?: Date): ValidatorFn {
  const from = min ?? new Date();
  return dayFrom(from, undefined, `Укажите дату начиная  с ${DateUtils.toShortDate(from)} `);
}

/** A day from `min` (or today) to `max`. */
export function checkDocDate(min?: Date | null, max?: Date | null): ValidatorFn {
  const from = min ?? new Date();
  const until = max ? `по ${DateUtils.toShortDate(max)} ` : '';
  return dayFrom(
    from,
    max,
    `Дата документа не принадлежит периоду с ${DateUtils.toShortDate(from)} ${until}`,
  );
}

/** A typed date is a day that exists. */
export function checkDate(): ValidatorFn {
  return textRule((text) => !regexpStorage.date.test(text) || !!DateUtils.parseDottedDate(text), {
    date: { message: 'Несуществующая дата' },
  });
}

function dayFrom(min: Date, max: Date | null | undefined, message: string): ValidatorFn {
  return rule<Date>(
    (date) => DateUtils.isSameOrBeforeDay(min, date) && (!max || DateUtils.isSameOrBeforeDay(date, max)),
    { dateRange: { message } },
  );
}
