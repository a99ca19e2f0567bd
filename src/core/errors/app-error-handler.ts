import { HttpErrorResponse } from '@angular/common/http';
import { ErrorHandler, Injectable, Injector, inject } from '@angular/core';
import { Subject } from 'rxjs';
import { Dialogs } from '@/core/dialogs';
import { ErrorModel } from '@/core/http';

/** Takes the failures that nobody else handled: the user hears of failed requests, the console of faults in the code. */
@Injectable({ providedIn: 'root' })
export class AppErrorHandler implements ErrorHandler {
  /** Requests that failed for want of a login. No dialog tells of them: the app goes to the login page by itself. */
  readonly OnAuthError = new Subject<ErrorModel>();

  /** Faults in the code. */
  readonly OnFault = new Subject<void>();

  /** The framework makes this handler before anything else: the dialogs can only be asked for later. */
  private readonly injector = inject(Injector);

  handleError(error: unknown): void {
    if (!(error instanceof ErrorModel || error instanceof HttpErrorResponse)) {
      console.error(error);
      this.OnFault.next();
      return;
    }
    const failure = ErrorModel.safeCast(error);
    if (failure.StatusCode === 401) {
      this.OnAuthError.next(failure);
    } else {
      this.injector.get(Dialogs).showError(failure.SetCustomText());
    }
  }
}
