import { Observable, defaultIfEmpty } from 'rxjs';
import { PollingWorker } from '@/core/polling';
import type { DocumentModelBase, SignStatus } from '@/documents';

/**
 * Asks for documents again and again until each has one of the statuses or sign statuses, and delivers them then. Ends
 * without a value when the bank has none of them, or tells no status.
 */
export function createStatusWatch(
  load: () => Observable<DocumentModelBase[]>,
  statuses: readonly string[],
  signStatuses: readonly SignStatus[],
): PollingWorker<DocumentModelBase[]> {
  if (!statuses.length && !signStatuses.length) {
    throw new Error('Необходимо задать один из параметров docStatuses signStatues');
  }
  const isDone = ({ Status }: DocumentModelBase) =>
    (Status?.Status !== undefined && statuses.includes(Status.Status)) ||
    (Status?.SignStatus !== undefined && signStatuses.includes(Status.SignStatus));

  return new PollingWorker<DocumentModelBase[]>().setWorker((next, _stop, output) => {
    load()
      .pipe(defaultIfEmpty([]))
      .subscribe({
        next: (documents) => {
          if (!documents.length || documents.some(({ Status }) => !Status)) {
            output.complete();
          } else if (documents.every(isDone)) {
            output.next(documents);
            output.complete();
          } else {
            next();
          }
        },
        error: (error: unknown) => output.error(error),
      });
  });
}
