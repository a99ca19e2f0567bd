import { Injectable, inject } from '@angular/core';
import { filter, merge, switchMap } from 'rxjs';
import { CabinetEntry, SessionLock, UserPresence } from '@/core/session';
import { ModalService } from '@/ui/dialogs';
import { PushLogicService } from '@/user';
import { PushInfoComponent } from './push-info';

/** Looks after the phone's registration whenever the user comes, and tells them when notices begin. */
@Injectable({ providedIn: 'root' })
export class PushRegistration {
  private readonly pushLogic = inject(PushLogicService);
  private readonly cabinetEntry = inject(CabinetEntry);
  private readonly presence = inject(UserPresence);
  private readonly sessionLock = inject(SessionLock);
  private readonly modalService = inject(ModalService);

  /** Called once, when the cabinet opens for the first time. */
  start(): void {
    merge(this.cabinetEntry.onEnter, this.presence.onReturn)
      .pipe(
        switchMap(() => this.pushLogic.handlerRegisPush()),
        filter(Boolean),
      )
      .subscribe(() => this.openPushInfoModal());
  }

  private openPushInfoModal(): void {
    this.presence.whenPresent().subscribe(() =>
      this.modalService.showInTurn(() => {
        // The dialog waits in a queue, and the app may have locked by the time it opens.
        if (this.sessionLock.isUnlocked()) {
          this.modalService.show(PushInfoComponent, {}, { isUnbidden: true });
        } else {
          this.openPushInfoModal();
        }
      }),
    );
  }
}
