import { Injectable, Injector, computed, inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { filter, switchMap, take, takeUntil } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { RoutingStateService } from '@/core/navigation';
import { UserPresence } from '@/core/session';
import { ModalService, OpenFrames } from '@/ui/dialogs';
import type { PayControlDocumentManagerService } from '@/signing/pay-control';
import { isPayControlOpen, payControlUrl } from '@/signing/ways';
import { CompanyFollower, PushMessagingService } from '@/user';

/** Takes the user to what waits in PayControl as soon as a notice tells of it. */
@Injectable({ providedIn: 'root' })
export class PayControlNotices {
  private readonly pushMessaging = inject(PushMessagingService);
  private readonly presence = inject(UserPresence);
  private readonly navigation = inject(NavController);
  private readonly routingState = inject(RoutingStateService);
  private readonly injector = inject(Injector);
  private readonly modalService = inject(ModalService);
  private readonly frames = inject(OpenFrames);
  private readonly events = inject(GlobalEventService);

  /** Under a sheet nobody would see the page come. Only the one that waits for PayControl closes for it. */
  private readonly canBeSeen = toObservable(
    computed(() => {
      const top = this.frames.top();
      return !top || (top.layer === 'main' && !!this.modalService.pageDialog?.givesWay);
    }),
  );

  /** Called once, when the cabinet opens for the first time. */
  start(): void {
    // Leaving the question declines it, and what waits was often begun where the other company was chosen.
    const router = inject(Router);
    inject(CompanyFollower).stayWhile(() => isPayControlOpen(router));
    this.pushMessaging
      .claim(/paycontrol/i)
      .pipe(
        switchMap(() => this.presence.whenPresent()),
        switchMap(() =>
          this.canBeSeen.pipe(filter(Boolean), take(1), takeUntil(this.events.onUnauthorize())),
        ),
        switchMap(() => import('@/signing/pay-control')),
      )
      .subscribe((m) => this.open(this.injector.get(m.PayControlDocumentManagerService)));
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
