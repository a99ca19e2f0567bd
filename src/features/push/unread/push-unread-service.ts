import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, catchError, concatMap, filter, map, of, tap } from 'rxjs';
import { AnonymousRequestService, readData, requestService } from '@/core/http';
import { UserSettings } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import { Phone } from '@/platform';
import { PushMessagingService } from '@/user';
import { PushUnreadContainer, UnreadPush } from './push-unread-container';

/** Fills the counter of unread notices: from the bank, and with those that arrive. */
@Injectable({ providedIn: 'root' })
export class PushUnreadService {
  private readonly requests = inject(requestService);
  private readonly anonymousRequests = inject(AnonymousRequestService);
  private readonly messaging = inject(PushMessagingService);
  private readonly container = inject(PushUnreadContainer);
  private readonly phone = inject(Phone);
  private readonly device = this.phone.device;

  /** The bank's list takes the place of the counter's. */
  getUnreadPush(): Observable<UnreadPush[]> {
    const options = { params: { device_id: this.device.id }, token: 'PUSH_REQUEST_SERVICE_GET_UNREAD_PUSH' };
    const answer =
      this.phone.system !== 'web' && this.device.id
        ? readData(
            this.requests.getLocked<object | null>(UserSettings.Instance.EndPoints.GetUnreadPush, options),
          )
        : of(null);
    return answer.pipe(
      map((data) => new ServerRecord(data).list<UnreadPush>('messages')),
      map((notices) => notices.map((notice) => ({ ...notice, id: `${notice.id}` }))),
      tap((notices) => this.container.setUnreadPushStorage(notices)),
    );
  }

  /** While it is subscribed to, each notice is reported as delivered, and counted once the bank has noted that. */
  followNotices(): Observable<unknown> {
    return this.messaging.unclaimed.pipe(
      concatMap(({ id = '', title, body, sent_time }) =>
        this.changePushStatus({ id, device_id: this.device.id, status: 'delivered' }).pipe(
          filter((code) => code === 200),
          tap(() => this.container.add({ id, title, body, sendDate: sent_time })),
          catchError(() => EMPTY),
        ),
      ),
    );
  }

  /** Gives the answer's code. Nothing is sent in a build that names no server for it. */
  changePushStatus(report: object): Observable<number | undefined> {
    const { ChangePushStatusUrl, PostChangePushStatus } = UserSettings.Instance.EndPoints;
    if (!ChangePushStatusUrl) {
      return EMPTY;
    }
    const options = {
      params: { service: 'push_status' },
      token: 'PUSH_REQUEST_SERVICE_CHANGE_PUSH_STATUS',
      isQuiet: true,
    };
    return this.anonymousRequests
      .postLocked<object | null>(PostChangePushStatus, report, options)
      .pipe(map(({ Data }) => new ServerRecord(Data).number('code')));
  }
}
