import { Injectable, inject } from '@angular/core';
import { Observable, Subject, defer, first, of, repeat, retry, switchMap, tap, timer } from 'rxjs';
import { Phone, PushNotice } from '@/platform';

/** Milliseconds before the push service is asked again for a token, or listened to again after a failure. */
const retryTime = 2000;
const longestRetryTime = 300_000;

/** The door to the phone's push service: permission, token, and each notice for the feature that claimed its `type`. */
@Injectable({ providedIn: 'root' })
export class PushMessagingService {
  private readonly phone = inject(Phone);
  private readonly claims: { type: RegExp; notices: Subject<PushNotice> }[] = [];
  private readonly rest = new Subject<PushNotice>();
  private wasPermitted = false;
  private question?: Promise<boolean>;
  private token = '';

  /** Every notice, whoever has claimed it. */
  readonly received = new Subject<PushNotice>();
  /** The notices whose type no feature has claimed. */
  readonly unclaimed: Observable<PushNotice> = this.rest;

  /** Notices come also under the lock: wait for `UserPresence.whenPresent` before showing anything. */
  claim(type: RegExp): Observable<PushNotice> {
    const notices = new Subject<PushNotice>();
    this.claims.push({ type, notices });
    return notices;
  }

  /** Called once, when all features listen. */
  start(): void {
    this.phone.push.notices.pipe(retry({ delay: retryTime })).subscribe((notice) => {
      this.received.next(notice);
      const claim = this.claims.find(({ type }) => type.test(notice.type ?? ''));
      (claim?.notices ?? this.rest).next(notice);
    });
  }

  /** The token, as soon as there is one; empty when the user doesn't permit notices. */
  getPushToken(): Observable<string> {
    return this.initPermission().pipe(switchMap((isPermitted) => (isPermitted ? this.getToken() : of(''))));
  }

  /**
   * Whether notices may be shown; the user is asked if they may not yet. Whoever wants to know while the question is open
   * waits for its answer: Android would refuse a second question at once, and give that answer to the first.
   * Who has withdrawn the permission in the phone's settings isn't asked for it at their return.
   */
  initPermission(): Observable<boolean> {
    return defer(() => (this.question ??= this.askPermission().finally(() => (this.question = undefined))));
  }

  /** Asks the push service until it has a token, however long that takes: ever more seldom, for it may never have one. */
  getToken(): Observable<string> {
    return defer(async () => this.token || this.phone.push.token()).pipe(
      repeat({ delay: (times) => timer(Math.min(retryTime * 2 ** (times - 1), longestRetryTime)) }),
      first((token) => !!token.trim()),
      tap((token) => (this.token = token)),
    );
  }

  private async askPermission(): Promise<boolean> {
    const { push } = this.phone;
    const isPermitted = (await push.isPermitted()) || (!this.wasPermitted && (await push.askPermission()));
    this.wasPermitted ||= isPermitted;
    return isPermitted;
  }
}
