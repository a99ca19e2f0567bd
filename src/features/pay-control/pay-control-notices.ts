import { Injectable, Injector, computed, inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import {
  EMPTY,
  Observable,
  Subject,
  exhaustMap,
  filter,
  map,
  merge,
  mergeMap,
  switchMap,
  take,
  takeUntil,
  takeWhile,
  tap,
  timer,
} from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { RoutingStateService } from '@/core/navigation';
import { UserPresence } from '@/core/session';
import { ModalService, OpenFrames } from '@/ui/dialogs';
import type { PayControlDocumentManagerService } from '@/signing/pay-control';
import { isPayControlOpen, payControlUrl } from '@/signing/ways';
import { CompanyFollower, PushMessagingService } from '@/user';

/** Milliseconds that a notice gets before the phone looks for itself, and between two looks. */
const noticeTime = 5000;

/**
 * Takes the user to what waits in PayControl as soon as a notice tells of it. Notices may be late or forbidden, and who
 * opens the app by its icon doesn't tap them: then the phone looks for itself.
 */
@Injectable({ providedIn: 'root' })
export class PayControlNotices {
  private readonly pushMessaging = inject(PushMessagingService);
  private readonly presence = inject(UserPresence);
  private readonly navigation = inject(NavController);
  private readonly routingState = inject(RoutingStateService);
  private readonly router = inject(Router);
  private readonly injector = inject(Injector);
  private readonly modalService = inject(ModalService);
  private readonly frames = inject(OpenFrames);
  private readonly events = inject(GlobalEventService);

  /** The user signs here, and can only wait for PayControl. */
  private readonly isAwaited = computed(
    () => this.frames.top()?.layer === 'main' && !!this.modalService.pageDialog?.givesWay,
  );
  /** Under a sheet nobody would see the page come. Only the one that waits for PayControl closes for it. */
  private readonly canBeSeen = toObservable(computed(() => !this.frames.top() || this.isAwaited()));
  /** The ids of what the phone has found by itself. */
  private found: readonly string[] = [];

  /** Called once, when the cabinet opens for the first time. */
  start(): void {
    // Leaving the question declines it, and what waits was often begun where the other company was chosen.
    inject(CompanyFollower).stayWhile(() => isPayControlOpen(this.router));
    // That something waits.
    const known = new Subject<unknown>();
    known
      .pipe(
        switchMap(() => this.presence.whenPresent()),
        switchMap(() =>
          this.canBeSeen.pipe(filter(Boolean), take(1), takeUntil(this.events.onUnauthorize())),
        ),
        switchMap(() => import('@/signing/pay-control')),
      )
      .subscribe((m) => this.open(this.injector.get(m.PayControlDocumentManagerService)));
    this.pushMessaging
      .claim(/paycontrol/i)
      .pipe(
        mergeMap(() => this.isNews()),
        filter(Boolean),
      )
      .subscribe(known);
    this.look(known).subscribe(known);
  }

  /**
   * Looks after each return to the app, and again and again while the user signs here, until it is known that something
   * waits. Not after a start: a signing that ended with the app wouldn't send what is confirmed then.
   */
  private look(known: Observable<unknown>): Observable<unknown> {
    const returned = this.presence.isInFront.pipe(
      filter((isInFront) => !isInFront),
      // Who comes back by a notice is led by it.
      switchMap(() => this.presence.whenPresent().pipe(takeUntil(known))),
      map(() => true),
    );
    const looks = timer(noticeTime, noticeTime).pipe(
      exhaustMap(() => this.findWaiting().catch(() => [])),
      takeWhile((ids) => ids.length === 0 && this.isAwaited(), true),
      takeUntil(merge(known, this.events.onUnauthorize())),
    );
    return merge(returned, toObservable(this.isAwaited)).pipe(
      switchMap((isDue) => (isDue ? looks : EMPTY)),
      filter((ids) => ids.length > 0 && !isPayControlOpen(this.router)),
      tap((ids) => (this.found = ids)),
    );
  }

  /** False for the late notice of what the phone has found by itself, once that is decided or on the screen. */
  private async isNews(): Promise<boolean> {
    if (this.found.length === 0) {
      return true;
    }
    const waiting = await this.findWaiting().catch(() => undefined);
    return !waiting || waiting.some((id) => !isPayControlOpen(this.router) || !this.found.includes(id));
  }

  private async findWaiting(): Promise<readonly string[]> {
    const m = await import('@/signing/pay-control');
    return this.injector.get(m.PayControlDocumentManagerService).getWaiting();
  }

  private open(documentManager: PayControlDocumentManagerService): void {
    documentManager.clear();
    if (this.routingState.getNowUrl().startsWith(`${payControlUrl}/`)) {
      // What was open there is on the new list, too: the way back skips it.
      this.routingState.clearNowUrl();
    }
    void this.navigation.navigateForward(payControlUrl);
  }
}
