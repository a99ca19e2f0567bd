import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { switchMap } from 'rxjs';
import { RoutingStateService } from '@/core/navigation';
import { PayControlDocumentManagerService } from '@/signing/pay-control';
import { PushMessagingService } from '@/user';
import { UserPresence } from '@/user/presence';

const listUrl = '/cabinet/documents/pay-control';

/** Takes the user to what waits in PayControl as soon as a notice tells of it. */
@Injectable({ providedIn: 'root' })
export class PayControlNotices {
  private readonly pushMessaging = inject(PushMessagingService);
  private readonly presence = inject(UserPresence);
  private readonly navigation = inject(NavController);
  private readonly routingState = inject(RoutingStateService);
  private readonly documentManager = inject(PayControlDocumentManagerService);

  /** Called once, when the cabinet opens for the first time. */
  start(): void {
    this.pushMessaging
      .claim(/paycontrol/i)
      .pipe(switchMap(() => this.presence.whenPresent()))
      .subscribe(() => {
        this.documentManager.clear();
        if (this.routingState.getNowUrl().startsWith(`${listUrl}/`)) {
          // What was open there is on the new list, too: the way back skips it.
          this.routingState.clearNowUrl();
        }
        void this.navigation.navigateForward(listUrl);
      });
  }
}
