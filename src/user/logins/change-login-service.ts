import { Injectable, inject } from '@angular/core';
import { Observable, catchError, switchMap, throwIfEmpty } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { UserCredentialsService } from '@/core/session';
import { UserSettings } from '@/core/settings';
import { NewCredentialsService } from '../session/new-credentials-service';

/** Changes the login of the user who is logged in. */
@Injectable({ providedIn: 'root' })
export class ChangeLoginService {
  private readonly requestService = inject(requestService);
  private readonly userStorage = inject(UserCredentialsService);
  private readonly newCredentials = inject(NewCredentialsService);

  /** Delivers once the bank has taken the new login; the app uses it from then on. */
  changeLogin(login: string): Observable<void> {
    const { ChangeLoginWithoutConfirm } = UserSettings.Instance.EndPoints;
    return readData(
      this.requestService.post(ChangeLoginWithoutConfirm, {}, { params: { new_username: login } }),
    ).pipe(
      throwIfEmpty(() => new ErrorModel()),
      catchError((error: ErrorModel) => this.newCredentials.prove({ login }, error)),
      switchMap(() => this.userStorage.update({ login })),
    );
  }
}
