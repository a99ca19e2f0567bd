import { EMPTY, Observable, expand, filter, switchMap, take, timer } from 'rxjs';
import { HistorySettings } from '@/core/settings';
import type { DocumentModelBase, StatusWatch } from '@/documents';

/** How often the bank is asked, and how long, in ms. */
const interval = 10_000;
const longest = 120_000;

/**
 * Asks for documents again and again until the bank has finished with all of them, and delivers them then. Ends without
 * a value when the time is up or one of them is gone.
 */
export function watchStatus(
  load: () => Observable<DocumentModelBase[]>,
  { endStatus = [], endSignStatus = [], untilDecided }: Omit<StatusWatch, 'docIdentity' | 'checkBalance'>,
): Observable<DocumentModelBase[]> {
  const deadline = Date.now() + longest;
  const statuses = [...endStatus, ...HistorySettings.Instance.Basic.DocumnetEndStatuses].filter(
    (status) => !(untilDecided && status === 'send'),
  );
  const isDone = ({ Status }: DocumentModelBase) =>
    (Status?.Status !== undefined && statuses.includes(Status.Status)) ||
    (Status?.SignStatus !== undefined && endSignStatus.includes(Status.SignStatus));
  const areDone = (documents: DocumentModelBase[]) => documents.length > 0 && documents.every(isDone);
  const ask = () =>
    timer(interval).pipe(
      filter(() => Date.now() < deadline),
      switchMap(load),
    );
  return ask().pipe(
    expand((documents) => {
      const goesOn = documents.length > 0 && documents.every(({ Status }) => Status) && !areDone(documents);
      return goesOn ? ask() : EMPTY;
    }),
    filter(areDone),
    take(1),
  );
}
