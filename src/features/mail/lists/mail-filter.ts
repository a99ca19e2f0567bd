import { Injectable, inject, linkedSignal } from '@angular/core';
import { GlobalEventService } from '@/core/events';
import { Calendar } from '@/core/session';
import { toSearchUpperCase } from '@/core/utilities';
import { DateRange } from '@/ui/forms';
import { MailSettings } from '../mail-settings';
import type { MailMessage } from '../models/mail-message';

export interface MailFilter {
  readonly DateRange: DateRange | null;
  readonly Search: string;
}

/** The filter that the user applied last. It holds for all lists, until another company or user comes. */
@Injectable({ providedIn: 'root' })
export class MailFilterService {
  readonly applied = linkedSignal<Date, MailFilter | undefined>({
    source: inject(Calendar).today,
    computation: (_, former) =>
      former?.value && {
        ...former.value,
        DateRange: former.value.DateRange?.keptUpFrom(former.source) ?? null,
      },
  });

  constructor() {
    inject(GlobalEventService)
      .onLeave()
      .subscribe(() => this.applied.set(undefined));
  }
}

export function getDefaultFilter(): MailFilter & { DateRange: DateRange } {
  const months = MailSettings.Instance.MailOptions.DefaultCountMonths;
  return { DateRange: months ? DateRange.getLastCountMonths(months) : DateRange.getLastMonth(), Search: '' };
}

export function isDefaultFilter({ DateRange: period, Search }: MailFilter): boolean {
  return !Search && !!period && DateRange.compareDatesRenge(period, getDefaultFilter().DateRange);
}

/** An unread letter passes every filter. */
export function passes(letter: MailMessage, { DateRange: period, Search }: MailFilter): boolean {
  const hasPhrase = (text: string) => toSearchUpperCase(text).includes(toSearchUpperCase(Search));
  return (
    letter.ShowUnreadMark ||
    ((hasPhrase(letter.Caption) || hasPhrase(letter.DescriptionWithoutTags)) &&
      (!period || (!!letter.DocDate && period.isInRange(letter.DocDate))))
  );
}
