import { Injectable, inject } from '@angular/core';
import { Observable, catchError, switchMap, throwError } from 'rxjs';
import { ErrorModel, requestService } from '@/core/http';
import { UserCredentialsService } from '@/core/session';

/** Finds out whether a new login or password holds when the bank's answer to the change was lost. */
@Injectable({ providedIn: 'root' })
export class NewCredentialsService {
  private readonly requestService = inject(requestService);
  private readonly userStorage = inject(UserCredentialsService);

  /** Delivers if the bank accepts what is new. Otherwise fails: as the change did when the bank refused it. */
  prove(change: { login: string } | { password: string }, failure: ErrorModel): Observable<unknown> {
    // A browser repeats a request whose connection broke, and the second one can't be proven the old way.
    if (!failure.IsUnanswered && failure.StatusCode !== 401) {
      return throwError(() => failure);
    }
    const name = 'login' in change ? 'Логин' : 'Пароль';
    return this.userStorage.get().pipe(
      switchMap((stored) =>
        // After a logout the rest of them is forgotten, and there is nothing to try.
        stored
          ? this.requestService.verify({ login: stored.login, password: stored.password, ...change })
          : throwError(() => failure),
      ),
      catchError(({ StatusCode }: ErrorModel) => {
        if (StatusCode !== 401) {
          throw unanswered(
            `Неизвестно, изменен ли ${name.toLowerCase()}. Если прежний не подойдет, войдите с новым.`,
          );
        }
        throw failure.IsUnanswered ? unanswered(`${name} не изменен. Повторите попытку.`) : failure;
      }),
    );
  }
}

function unanswered(text: string): ErrorModel {
  return ErrorModel.create(text, undefined, 'Банк не ответил');
}
