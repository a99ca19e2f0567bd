import { Observable, forkJoin, map, of } from 'rxjs';
import { uniqueBy } from '@/core/utilities';
import type { DateRange } from '@/ui/forms';
import type { MailService } from '../mail-service';
import type { MailCounters } from '../models/mail-counters';
import type { MailMessage } from '../models/mail-message';
import type { MessagesType } from '../models/messages-type';

const mostUnread = 49;

/** The letters of a list. Unread ones belong to the inbox whatever their date. */
export function loadLetters(
  mailService: MailService,
  type: MessagesType,
  period: DateRange,
  counters: MailCounters,
): Observable<MailMessage[]> {
  if (type === 'outbox' || type === 'drafts') {
    return mailService
      .getOutboxMessages(period)
      .pipe(map((letters) => letters.filter(({ IsSigned }) => IsSigned === (type === 'outbox'))));
  }
  return forkJoin([
    type === 'inbox' ? mailService.getInboxMessages(period, of(counters)) : of([]),
    mailService.getMessage(counters.Ids.slice(0, mostUnread)),
  ]).pipe(
    map(([ofPeriod, unread]) =>
      uniqueBy([...ofPeriod, ...unread.map((letter) => letter.with({ IsReaded: false }))], ({ Id }) => Id),
    ),
  );
}
