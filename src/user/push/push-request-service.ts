import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { UserSettings } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import { PushMessage } from './push-message';

export interface DeviceRegistration {
  device_id: string;
  device_name: string;
  push_id: string;
  platform?: string;
}

/** The bank's requests about this phone's push notices. Those that run by themselves ask for no second try. */
@Injectable({ providedIn: 'root' })
export class PushRequestService {
  private readonly requests = inject(requestService);

  /** Whether the bank sends the user's notices to this phone. */
  checkDevice(params: Pick<DeviceRegistration, 'device_id' | 'push_id'>): Observable<boolean> {
    const options = { params, token: 'PUSH_REQUEST_SERVICE_CHECK_DEVICE', isQuiet: true };
    return readData(this.requests.getLocked<object | null>(this.endPoints.GetPushCheckDevice, options)).pipe(
      map((answer) => ['true', 'True', '1'].includes(readAnswer(answer).text('registered'))),
    );
  }

  registrationDevice(params: DeviceRegistration): Observable<unknown> {
    const options = { params, token: 'PUSH_REQUEST_SERVICE_REGISTRATION_DEVICE', isQuiet: true };
    return readData(this.requests.putLocked(this.endPoints.PutPushRegistration, undefined, options));
  }

  unsubscribeDeviceFromPush(device_id: string): Observable<unknown> {
    const options = { params: { device_id }, token: 'PUSH_REQUEST_SERVICE_UNSUBSCRIBE_PUSH', isQuiet: true };
    return readData(this.requests.deleteLocked(this.endPoints.DeleteUnsubscribeDevice, options));
  }

  getPushHistory(params: { size: number }, mode = 'next_by_key'): Observable<PushMessage[]> {
    const options = { params, token: `PUSH_REQUEST_SERVICE_GET_HISTORY_PUSH_${params.size}` };
    const url = `${this.endPoints.GetPushHistory}/${mode}`;
    return readData(this.requests.getLocked<object | null>(url, options)).pipe(
      map((answer) => new ServerRecord(answer).list('results').map((notice) => new PushMessage(notice))),
    );
  }

  private get endPoints() {
    return UserSettings.Instance.EndPoints;
  }
}

function readAnswer(answer: object | null): ServerRecord {
  if (!answer) {
    throw ErrorModel.create('Не удалось получить ответ банка.');
  }
  return new ServerRecord(answer);
}
