import { Pipe, PipeTransform } from '@angular/core';
import { format as formatDate } from 'date-fns/format';
import { DateUtils, secondsToMinutesText } from '@/core/utilities';

/** A date by a pattern such as "HH:mm dd.MM.yyyy"; "local" means 2021-05-12. */
@Pipe({ name: 'dateFormat' })
export class DateFormatPipe implements PipeTransform {
  transform(value: Date | string | number | null | undefined, format = 'dd.MM.yyyy'): string {
    const date = DateUtils.parseDateValue(value);
    return date ? formatDate(date, format === 'local' ? 'yyyy-MM-dd' : format) : '';
  }
}

/** Seconds as 02:05. */
@Pipe({ name: 'secondsToTime' })
export class SecondsToTimePipe implements PipeTransform {
  readonly transform = secondsToMinutesText;
}
