import { Injectable, inject } from '@angular/core';
import { Observable, catchError, finalize, of, switchMap, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { RequestQueue } from '@/core/tasks';
import { lostConnectionStatuses } from '@/platform';
import { ErrorModel } from './error-model';
import { NoConnectionDialog } from './no-connection-dialog';

/** Milliseconds in which failures count as one loss of the connection. */
const delay = 100;

/** Keeps requests that lost the connection until the user tries again, each with the caller that waits for it. */
@Injectable({ providedIn: 'root' })
export class AppHttpHandlerService {
  private readonly dialog = inject(NoConnectionDialog, { optional: true });
  private readonly waiting = new RequestQueue();
  private timer?: ReturnType<typeof setTimeout>;
  private isDialogOpen = false;

  constructor() {
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => {
        clearTimeout(this.timer);
        this.waiting.cancel();
      });
  }

  /** What a failed request goes on with: the answer to a later try if it lost the connection, else its failure. */
  handleError<T>(error: ErrorModel, retry: () => Observable<T>): Observable<T> {
    if (!this.dialog || !lostConnectionStatuses.includes(error.StatusCode ?? 0)) {
      return throwError(() => error);
    }
    if (!this.isDialogOpen) {
      clearTimeout(this.timer);
      this.timer = setTimeout(() => this.openDialog(this.dialog!), delay);
    }
    return this.waiting
      .enqueue(retry)
      .pipe(catchError((again: ErrorModel) => this.handleError(again, retry)));
  }

  private openDialog(dialog: NoConnectionDialog): void {
    this.isDialogOpen = true;
    dialog
      .open(() => this.retryAll())
      .pipe(
        finalize(() => {
          this.isDialogOpen = false;
          this.waiting.cancel();
        }),
      )
      .subscribe();
  }

  /** Goes on until nothing waits: requests may have joined while the others were sent. */
  private retryAll(): Observable<unknown> {
    return this.waiting
      .start()
      .pipe(switchMap((answers) => (this.waiting.isEmpty ? of(answers) : this.retryAll())));
  }
}
