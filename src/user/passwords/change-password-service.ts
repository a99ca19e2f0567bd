import { Injectable, inject } from '@angular/core';
import { Observable, catchError, forkJoin, map, of, switchMap, throwError, throwIfEmpty } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { UserCredentialsService } from '@/core/session';
import { SettingsRegistry, UserSettings } from '@/core/settings';
import { asList } from '@/core/utilities';
import { BankService } from '../dictionaries/bank-service';
import { NewCredentialsService } from '../session/new-credentials-service';
import { UserServiceOptions } from '../session/user-service-options';
import { PasswordData, PasswordSettings } from './password-settings';

/** Changes the password of the user who is logged in. */
@Injectable({ providedIn: 'root' })
export class ChangePasswordService {
  private readonly requestService = inject(requestService);
  private readonly userStorage = inject(UserCredentialsService);
  private readonly newCredentials = inject(NewCredentialsService);
  private readonly bankService = inject(BankService);
  private readonly options = inject(UserServiceOptions).passwordSetting;

  /** Asks the bank what it expects of a new password. */
  getSettings(): Observable<PasswordSettings> {
    const { ChangePasswordWithoutConfirm, GetSimplePassList } = UserSettings.Instance.EndPoints;
    return forkJoin([
      readData(this.requestService.post<PasswordData>(ChangePasswordWithoutConfirm, {})),
      readData(this.requestService.get<{ simplePasswdList?: string | string[] }>(GetSimplePassList)),
    ]).pipe(
      map(
        ([rules, { simplePasswdList }]) =>
          new PasswordSettings(rules, asList(simplePasswdList), this.options),
      ),
    );
  }

  /** Where the bank helps with a password: its first contact, else its call centre. Never fails, and opens no dialog. */
  getPhone(): Observable<string> {
    return this.bankService.getContactsBanks({ isQuiet: true }).pipe(
      catchError(() => of([])),
      map((contacts) => contacts.at(0)?.Phone || SettingsRegistry.Instance.CallCenterPhone),
    );
  }

  /** Delivers once the bank has taken the new password; the app uses it from then on. */
  changePassword(oldPassword: string, newPassword: string, settings: PasswordSettings): Observable<void> {
    const refusal = explainRefusal(newPassword, settings);
    if (refusal) {
      return throwError(() => ErrorModel.create(refusal));
    }
    const before = settings.hashOld(oldPassword);
    const after = settings.hashNew(newPassword);
    const change = {
      newHashAlg: after.hashAlg,
      newHashedPassword: after.hashedPassword,
      newSalt: after.salt || undefined,
      oldHashAlg: before.hashAlg,
      oldHashedPassword: before.hashedPassword,
      oldSalt: before.salt || undefined,
    };
    return readData(
      this.requestService.post(UserSettings.Instance.EndPoints.ChangePasswordWithoutConfirm, change),
    ).pipe(
      throwIfEmpty(() => new ErrorModel()),
      catchError((error: ErrorModel) =>
        this.newCredentials.prove({ password: newPassword }, error.SetCustomText()),
      ),
      switchMap(() => this.userStorage.update({ password: newPassword })),
    );
  }
}

function explainRefusal(password: string, settings: PasswordSettings): string | undefined {
  if (settings.isRepeated(password)) {
    return 'Пароль уже был использован ранее. Пожалуйста выберите другой пароль.';
  }
  if (settings.isSimple(password)) {
    return 'Данный пароль является простым. Пожалуйста, выберите другой более сложный пароль.';
  }
  const { ErrorMessages } = settings.checkStrength(password);
  const errors = settings.getErrors(password);
  return ErrorMessages.length ? `${errors.join(';<br>')};` : errors[0];
}
