import { Injectable, inject } from '@angular/core';
import {
  EMPTY,
  Observable,
  catchError,
  defer,
  forkJoin,
  map,
  merge,
  of,
  switchMap,
  takeUntil,
  tap,
  timeout,
} from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, confirmAtBank } from '@/core/http';
import { UserSettings } from '@/core/settings';
import { Phone } from '@/platform';
import { BaseUserService } from '../session/base-user-service';
import { PushMessagingService } from './push-messaging-service';
import { PushRequestService } from './push-request-service';

const statusKey = 'statusOfPush';
/** Milliseconds that the switch in the settings waits for the push service's token. */
const tokenTime = 10_000;
const platforms = { android: 'firebase', ios: 'firebase_ios', web: undefined };

/** Keeps this phone registered at the bank for the user's push notices, as long as the user wants them. */
@Injectable({ providedIn: 'root' })
export class PushLogicService {
  private readonly phone = inject(Phone);
  private readonly messaging = inject(PushMessagingService);
  private readonly requests = inject(PushRequestService);
  private readonly userService = inject(BaseUserService);
  private readonly events = inject(GlobalEventService);

  /** Called once, when the app starts: a user may also be logged out at the PIN, before the cabinet opens. */
  followUser(): void {
    if (this.phone.system === 'web') {
      return;
    }
    this.userService.beforeLogout(() =>
      this.getStatusOfPush().pipe(
        // Neither token nor device check is waited for: there is time for one request.
        switchMap((status) =>
          status || UserSettings.Instance.Basic.PushEnable ? this.unsubscribe() : EMPTY,
        ),
      ),
    );
    // A login forgets it, too: a backup may have brought another phone's status.
    merge(this.events.onAuthorize(), this.events.onUnauthorize()).subscribe(() => this.setStatusOfPush(null));
  }

  getPlatformType(): string | undefined {
    return platforms[this.phone.system];
  }

  /** Registers the phone at the user's first entry, and tells whether it has just done so. It never fails. */
  handlerRegisPush(): Observable<boolean> {
    return this.messaging.getPushToken().pipe(
      switchMap((token) => (token ? this.registerAtFirstEntry(token) : of(false))),
      catchError(() => of(false)),
      takeUntil(this.events.onUnauthorize()),
    );
  }

  /** Whether notices come to this phone now. */
  checkToggle(): Observable<boolean> {
    return this.getToken().pipe(
      switchMap((token) => (token ? this.checkDevice(token) : of(false))),
      tap((isRegistered) => this.setStatusOfPush(isRegistered)),
    );
  }

  /** Switches the notices on, or fails. */
  activeToggle(platform = this.getPlatformType()): Observable<unknown> {
    return this.getToken().pipe(
      switchMap((token) => {
        if (!token) {
          throw ErrorModel.create('Разрешите уведомления в настройках телефона.');
        }
        return this.checkDevice(token).pipe(
          switchMap((isRegistered) =>
            isRegistered
              ? of(true)
              : this.register(token, platform).pipe(
                  confirmAtBank(() => this.checkDevice(token), {
                    notDone: 'Push-уведомления не включены. Попробуйте ещё раз.',
                    unknown: 'Включены ли push-уведомления, неизвестно.',
                  }),
                ),
          ),
        );
      }),
      tap(() => this.setStatusOfPush(true)),
    );
  }

  /** Switches them off, or fails. A phone that the bank doesn't know is left as it is. */
  deletePushSubscribe(): Observable<unknown> {
    return this.getToken().pipe(
      switchMap((token) => {
        const check = () => (token ? this.checkDevice(token) : of(true));
        const unsubscribe = () =>
          this.unsubscribe().pipe(
            confirmAtBank(() => check().pipe(map((isRegistered) => !isRegistered)), {
              notDone: 'Push-уведомления не выключены. Попробуйте ещё раз.',
              unknown: 'Выключены ли push-уведомления, неизвестно.',
            }),
            tap(() => this.setStatusOfPush(false)),
          );
        return check().pipe(switchMap((isRegistered) => (isRegistered ? unsubscribe() : of(true))));
      }),
    );
  }

  private registerAtFirstEntry(token: string): Observable<boolean> {
    const check = this.checkDevice(token).pipe(catchError(() => of(false)));
    return forkJoin([check, this.getStatusOfPush()]).pipe(
      switchMap(([isRegistered, status]) => {
        if (status !== null) {
          this.setStatusOfPush(isRegistered);
        }
        if (isRegistered || status !== null) {
          return of(false);
        }
        return this.register(token, this.getPlatformType()).pipe(
          tap(() => this.setStatusOfPush(true)),
          map(() => true),
        );
      }),
    );
  }

  private getToken(): Observable<string> {
    return this.messaging.initPermission().pipe(
      switchMap((isPermitted) => (isPermitted ? this.messaging.getToken().pipe(timeout(tokenTime)) : of(''))),
      catchError(() => {
        throw ErrorModel.create('Служба push-уведомлений не отвечает. Попробуйте позже.');
      }),
      takeUntil(this.events.onUnauthorize()),
    );
  }

  private checkDevice(push_id: string): Observable<boolean> {
    return this.requests.checkDevice({ device_id: this.deviceId, push_id });
  }

  private register(push_id: string, platform?: string): Observable<unknown> {
    const device = { device_id: this.deviceId, device_name: this.phone.device.name };
    return this.requests.registrationDevice({ ...device, push_id, platform });
  }

  private unsubscribe(): Observable<unknown> {
    return this.requests.unsubscribeDeviceFromPush(this.deviceId);
  }

  private get deviceId(): string {
    if (!this.phone.device.id) {
      throw ErrorModel.create('Не удалось определить устройство.');
    }
    return this.phone.device.id;
  }

  /** Whether the phone was last seen registered; null until this user was asked. */
  private getStatusOfPush(): Observable<boolean | null> {
    return defer(() => this.phone.preferences.get(statusKey)).pipe(
      map((status) => (status === null ? null : status === 'true')),
      catchError(() => of(null)),
    );
  }

  private setStatusOfPush(status: boolean | null): void {
    const { preferences } = this.phone;
    (status === null ? preferences.remove(statusKey) : preferences.set(statusKey, `${status}`)).catch(
      () => undefined, // the next entry asks the bank again
    );
  }
}
