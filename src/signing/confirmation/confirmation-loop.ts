import { Injectable, inject } from '@angular/core';
import {
  EMPTY,
  Observable,
  Subject,
  catchError,
  defer,
  filter,
  map,
  of,
  switchMap,
  takeUntil,
  tap,
  throwIfEmpty,
} from 'rxjs';
import { ErrorCodeKind, ErrorModel } from '@/core/http';
import { SecuritySettings } from '@/core/settings';
import { OtpPushCodeService } from '../push-codes/otp-push-code-service';
import { CodeDialogLook } from './code-dialog';
import { CodeDialogService } from './code-dialog-service';
import { ConfirmationRequest } from './confirmation-request';

/** The two requests of a confirmation, and how its dialog looks. */
export interface ConfirmationSteps extends CodeDialogLook {
  /** Asks the bank how it wants the thing confirmed; on a restart it sends a new code. */
  ask(isRestart: boolean): Observable<ConfirmationRequest>;
  /** Sends the user's code, and writes the bank's answer into the request's `SecurityModel`. */
  check(request: ConfirmationRequest): Observable<unknown>;
  /** The bank wants the check even where it wants no code. */
  readonly alwaysChecks?: boolean;
  /** Whether the user still sees what they confirm. On another page they would take the dialog for that one's. */
  readonly isStillHere?: () => boolean;
}

/** Has something confirmed: asks the bank how, and the user for codes until one is right. */
@Injectable({ providedIn: 'root' })
export class ConfirmationLoop {
  private readonly codeDialogService = inject(CodeDialogService);
  private readonly pushCodes = inject(OtpPushCodeService);

  /**
   * Delivers once when the bank has confirmed, and ends without a value when the user gives up. Fails, with the dialog
   * closed, when the attempts have run out or a check fails.
   */
  run(steps: ConfirmationSteps): Observable<void> {
    return defer(() => {
      this.pushCodes.expectNew();
      return steps.ask(false);
    }).pipe(
      switchMap((request) =>
        request.SecurityModel.NeedUserInput ? this.askForCode(steps, request) : confirmAtOnce(steps, request),
      ),
      tap((isConfirmed) => isConfirmed || requireUser(steps)),
      filter(Boolean),
      map(() => undefined),
    );
  }

  private askForCode(steps: ConfirmationSteps, first: ConfirmationRequest): Observable<boolean> {
    const failure = new Subject<never>();
    requireUser(steps);
    let request = first;
    const answer = this.codeDialogService.ask({
      ...steps,
      model: first.SecurityModel,
      check: () =>
        check(steps, request).pipe(
          catchError((error: unknown) => {
            failure.error(error);
            return EMPTY;
          }),
        ),
      renew: () =>
        steps.ask(true).pipe(
          map((renewed) => {
            request = renewed;
            return renewed.SecurityModel;
          }),
        ),
    });
    return answer.pipe(takeUntil(failure));
  }
}

/** Who gives up knows it. Who has only left the page expects that the thing is done. */
function requireUser({ isStillHere }: ConfirmationSteps): void {
  if (isStillHere?.() === false) {
    throw ErrorModel.create('Вы ушли со страницы, поэтому операция не подтверждена.');
  }
}

function confirmAtOnce(steps: ConfirmationSteps, request: ConfirmationRequest): Observable<boolean> {
  if (!steps.alwaysChecks) {
    return of(true);
  }
  return check(steps, request).pipe(
    map((isConfirmed) => {
      if (!isConfirmed) {
        throw ErrorModel.create(request.SecurityModel.ErrorText ?? '');
      }
      return true;
    }),
  );
}

/** Whether the bank accepts the code. A right one counts even when it took the last attempt. */
function check(steps: ConfirmationSteps, request: ConfirmationRequest): Observable<boolean> {
  const model = request.SecurityModel;
  return defer(() => steps.check(request)).pipe(
    throwIfEmpty(() => new ErrorModel()),
    catchError((error: unknown) => {
      throw ErrorModel.safeCast(error).explainUnanswered('Подтверждена ли операция, покажет её статус.');
    }),
    map(() => {
      if (model.Success) {
        return true;
      }
      if (model.IsBlocked || model.LeftAttempts === 0) {
        throw ErrorModel.create(
          (model.IsBlocked && model.ErrorText) || 'Заблокирован',
          ErrorCodeKind.UserBlocked,
        );
      }
      if (model.NeedUserInput) {
        model.ErrorText ||= SecuritySettings.Instance.Sms.CodeErrorMessage;
      }
      return false;
    }),
  );
}
