import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { NavController } from '@ionic/angular';
import { first, switchMap } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { SessionLock } from '@/core/session';
import { LockLayer, ModalService } from '@/ui/dialogs';
import { BaseUserService } from '@/user';
import { Absence } from './absence';
import { PinCodeLoginComponent } from './pin-login';

/** Covers the cabinet with the PIN when the user comes back to it after a while, and ends a demo at once. */
@Injectable({ providedIn: 'root' })
export class PinLock {
  private readonly router = inject(Router);
  private readonly navigation = inject(NavController);
  private readonly events = inject(GlobalEventService);
  private readonly userService = inject(BaseUserService);
  private readonly sessionLock = inject(SessionLock);
  private readonly modalService = inject(ModalService);
  private readonly lockLayer = inject(LockLayer);
  private readonly absence = inject(Absence);

  /** Begins to watch over the cabinet; called once, when the app starts. */
  start(): void {
    this.absence.onReturn.subscribe((wasLong) => this.comeBack(wasLong));
    // After a logout the lock stays until the cabinet behind it is gone.
    const leavesCabinet = this.router.events.pipe(
      first((event) => event instanceof NavigationEnd && !this.isCabinetOpen()),
    );
    this.events
      .onUnauthorize()
      .pipe(switchMap(() => leavesCabinet))
      .subscribe(() => this.lockLayer.hide());
  }

  private comeBack(wasLong: boolean): void {
    if (wasLong) {
      // Outside the cabinet, too: the questions after a new PIN end there.
      this.sessionLock.lock();
    }
    if (!this.isCabinetOpen()) {
      return;
    }
    if (this.userService.IsDemoMode) {
      this.userService.logout();
    } else if (wasLong && !this.lockLayer.isShown) {
      void this.modalService.closeAll();
      this.lockLayer.show(PinCodeLoginComponent).login.subscribe(() => this.unlock());
    }
  }

  private unlock(): void {
    this.lockLayer.hide();
    if (!this.isCabinetOpen()) {
      void this.navigation.navigateRoot('/cabinet');
    }
  }

  private isCabinetOpen(): boolean {
    return this.router.url.startsWith('/cabinet');
  }
}
