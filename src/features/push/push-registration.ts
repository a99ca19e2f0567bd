import { Injectable, inject } from '@angular/core';
import { filter, merge, switchMap, take, takeUntil, timer } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { CabinetEntry, SessionLock } from '@/core/session';
import { Phone } from '@/platform';
import { ModalService } from '@/ui/dialogs';
import { PushLogicService } from '@/user';
import { PushInfoComponent } from './push-info';

/** Milliseconds after the user's return to the app, in which the lock may still come down. */
const resumeTime = 1000;

/** Looks after the phone's registration whenever the user comes, and tells them when notices begin. */
@Injectable({ providedIn: 'root' })
export class PushRegistration {
  private readonly pushLogic = inject(PushLogicService);
  private readonly cabinetEntry = inject(CabinetEntry);
  private readonly sessionLock = inject(SessionLock);
  private readonly events = inject(GlobalEventService);
  private readonly modalService = inject(ModalService);
  private readonly application = inject(Phone).application;

  /** Called once, when the cabinet opens for the first time. */
  start(): void {
    const { paused, resumed } = this.application;
    const returns = resumed.pipe(
      switchMap(() => timer(resumeTime).pipe(takeUntil(paused))),
      switchMap(() => this.cabinetEntry.onEnter.pipe(take(1))),
    );
    merge(this.cabinetEntry.onEnter, returns)
      .pipe(
        switchMap(() => this.pushLogic.handlerRegisPush()),
        filter(Boolean),
      )
      .subscribe(() => this.openPushInfoModal());
  }

  private openPushInfoModal(): void {
    this.cabinetEntry.onEnter.pipe(take(1), takeUntil(this.events.onUnauthorize())).subscribe(() =>
      this.modalService.showInTurn(() => {
        // Its turn may come when the lock closes the dialog before it.
        if (this.sessionLock.isUnlocked()) this.modalService.show(PushInfoComponent);
        else this.openPushInfoModal();
      }),
    );
  }
}
