import { Injectable, inject } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { Phone, PushNotice } from '@/platform';

/** Hands each push notice to the feature that has claimed its `type`. */
@Injectable({ providedIn: 'root' })
export class PushDispatcher {
  private readonly phone = inject(Phone);
  private readonly claims: { type: RegExp; notices: Subject<PushNotice> }[] = [];
  private readonly rest = new Subject<PushNotice>();

  /** Every notice, whoever has claimed it. */
  readonly received = new Subject<PushNotice>();
  /** The notices whose type no feature has claimed. */
  readonly unclaimed: Observable<PushNotice> = this.rest;

  /** Notices come also under the lock: wait for `CabinetEntry.onEnter` before showing anything. */
  claim(type: RegExp): Observable<PushNotice> {
    const notices = new Subject<PushNotice>();
    this.claims.push({ type, notices });
    return notices;
  }

  /** Called once, when all features listen. */
  start(): void {
    this.phone.push.notices.subscribe((notice) => {
      this.received.next(notice);
      const claim = this.claims.find(({ type }) => type.test(notice.type ?? ''));
      (claim?.notices ?? this.rest).next(notice);
    });
  }
}
