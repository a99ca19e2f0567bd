import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, of, tap } from 'rxjs';
import { AnonymousRequestService, ErrorModel, ErrorRecord, readData } from '@/core/http';
import { UserSettings } from '@/core/settings';
import { asRecords } from '@/core/utilities';
import { CryptoTypeCode, SecurityModel } from '@/signing/confirmation';
import { RestoreRequisitesDto } from './restore-requisites-dto';

/** A new password that the bank will send once the user proves to have the phone. */
export interface Restore {
  readonly id: string;
  readonly uuid?: string;
  readonly clientUuid?: string;
}

interface DocSetting {
  name: string;
  value: string;
}

const defaultCodeLife = 180;
const defaultPause = 45;

/** Asks the bank for a new password in the name of a user who can't log in. */
@Injectable({ providedIn: 'root' })
export class RestoreEmployeeService {
  private readonly requestService = inject(AnonymousRequestService);

  /** How the code from the SMS is confirmed, how long it lives, and when another can be had. */
  getConfirmation(): Observable<() => SecurityModel> {
    const { RestoreEmployeeSettings } = UserSettings.Instance.EndPoints;
    return readData(
      this.requestService.getLocked<{ docSettings?: DocSetting | DocSetting[] }>(RestoreEmployeeSettings),
    ).pipe(
      map(({ docSettings }) => {
        const read = (setting: string) =>
          parseInt(asRecords(docSettings).find(({ name }) => name === setting)?.value ?? '', 10);
        const Timeout = read('SEND_AUTHORIZATION/TIMEOUT') || defaultCodeLife;
        const RepeatTimeout = read('SEND_AUTHORIZATION/REPEAT_TIMEOUT') || defaultPause;
        return () => Object.assign(new SecurityModel(CryptoTypeCode.INPUT_CODE), { Timeout, RepeatTimeout });
      }),
    );
  }

  /** Names the user to the bank, which sends a code if everything fits. */
  sendRequisites(requisites: RestoreRequisitesDto): Observable<Restore> {
    return this.start(UserSettings.Instance.EndPoints.RestoreEmployee, requisites.toDto());
  }

  sendCodeAgain(restore: Restore): Observable<Restore> {
    return this.start(UserSettings.Instance.EndPoints.RestoreEmployeeSendAgain, inBody(restore));
  }

  /** Delivers whether the code was right, and writes into the model why not. The new password comes by SMS. */
  confirm(restore: Restore, model: SecurityModel): Observable<boolean> {
    const { RestoreEmployeeConfirm: url, RestoreInQueryParams } = UserSettings.Instance.EndPoints;
    const authCode = model.Input;
    const answer = RestoreInQueryParams
      ? this.requestService.post<{ status?: string } | null>(
          url,
          {},
          { params: { ...inQuery(restore), authCode } },
        )
      : this.requestService.post<{ status?: string } | null>(url, { ...inBody(restore), authCode });
    return readData(answer).pipe(
      map((confirmed) => {
        if (!confirmed?.status) {
          throw new ErrorModel();
        }
        return confirmed.status === 'end';
      }),
      catchError((error: ErrorModel) => {
        if (!error.ErrorCode) {
          throw error.explainUnanswered(
            'Если код верный, SMS с новым паролем уже в пути: подождите её, прежде чем восстанавливать пароль ещё раз.',
          );
        }
        model.ErrorText = error.ErrorMessage || error.ErrorText;
        model.LeftAttempts = Number(error.LeftAttempts);
        return of(false);
      }),
      tap((accepted) => {
        if (!accepted) {
          model.ErrorText ||= 'Неверный код';
        }
      }),
    );
  }

  private start(url: string, body: object): Observable<Restore> {
    return readData(this.requestService.post<Restore & ErrorRecord>(url, body)).pipe(
      map((answer) => {
        if (!answer.id) {
          throw new ErrorModel(answer);
        }
        const { id, uuid, clientUuid } = answer;
        return { id, uuid, clientUuid };
      }),
      catchError((error: ErrorModel) => {
        error.ErrorText =
          error.ErrorMessage ||
          error.ErrorText ||
          `${error.ErrorCode ? '' : 'Неизвестная ошибка. '}Проверьте введенные данные`;
        throw error;
      }),
    );
  }
}

function inBody({ id, uuid, clientUuid }: Restore): Restore {
  return uuid ? { id, uuid } : { id, clientUuid };
}

function inQuery({ id, uuid, clientUuid }: Restore): Restore {
  return { id, clientUuid: clientUuid ?? uuid };
}
