import { DateUtils, toSearchUpperCase } from '@/core/utilities';
import { DateRange } from '@/ui/forms';
import type { PushMessage } from '@/user';

export enum PushNoticeReadFilter {
  All = 1,
  Read,
  Unread,
}

/** Which notices the user wants to see. */
export class PushFilter {
  DateRange = DateRange.getLastMonth();
  Search = '';
  Type = PushNoticeReadFilter.All;

  get isDefault(): boolean {
    const first = new PushFilter();
    return (
      !this.Search && this.Type === first.Type && DateRange.compareDatesRenge(this.DateRange, first.DateRange)
    );
  }

  /** The filter on a later day: one that reached to `former`, which was today then, reaches to today. */
  keptUpFrom(former: Date): PushFilter {
    return Object.assign(new PushFilter(), this, { DateRange: this.DateRange.keptUpFrom(former) });
  }

  accepts({ title, message, sendTime, read }: PushMessage): boolean {
    const { From, To } = this.DateRange;
    const isInPeriod =
      !sendTime ||
      ((!From || DateUtils.isSameOrBeforeDay(From, sendTime)) &&
        (!To || DateUtils.isSameOrBeforeDay(sendTime, To)));
    return (
      isInPeriod &&
      this.Type !== (read ? PushNoticeReadFilter.Unread : PushNoticeReadFilter.Read) &&
      toSearchUpperCase(`${title} ${message}`).includes(toSearchUpperCase(this.Search))
    );
  }
}
