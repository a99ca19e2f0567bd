import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { NavController } from '@ionic/angular';
import { first, switchMap } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { SessionLock } from '@/core/session';
import { Phone } from '@/platform';
import { LockLayer, ModalService } from '@/ui/dialogs';
import { BaseUserService } from '@/user';
import { PinCodeLoginComponent } from './pin-login';

/** The app locks itself when it was away for as long as this, in ms. */
const longestAbsence = 30_000;

/**
 * Covers the cabinet with the PIN when the user comes back to it after a while, and ends a demo at once.
 * It compares times of day when the app returns: a phone runs no timers while the app is away.
 */
@Injectable({ providedIn: 'root' })
export class PinLock {
  private readonly phone = inject(Phone);
  private readonly router = inject(Router);
  private readonly navigation = inject(NavController);
  private readonly events = inject(GlobalEventService);
  private readonly userService = inject(BaseUserService);
  private readonly sessionLock = inject(SessionLock);
  private readonly modalService = inject(ModalService);
  private readonly lockLayer = inject(LockLayer);
  private leftAt?: number;

  /** Begins to watch over the cabinet; called once, when the app starts. */
  start(): void {
    this.phone.application.paused.subscribe(() => (this.leftAt ??= Date.now()));
    this.phone.application.resumed.subscribe(() => this.comeBack());
    // After a logout the lock stays until the cabinet behind it is gone.
    const leavesCabinet = this.router.events.pipe(
      first((event) => event instanceof NavigationEnd && !this.isCabinetOpen()),
    );
    this.events
      .onUnauthorize()
      .pipe(switchMap(() => leavesCabinet))
      .subscribe(() => this.lockLayer.hide());
  }

  private comeBack(): void {
    const absence = Date.now() - (this.leftAt ?? 0);
    this.leftAt = undefined;
    if (!this.isCabinetOpen()) {
      return;
    }
    if (this.userService.IsDemoMode) {
      this.userService.logout();
    } else if (absence >= longestAbsence || absence < 0) {
      this.lock();
    }
  }

  private lock(): void {
    if (this.lockLayer.isShown) {
      return;
    }
    this.sessionLock.lock();
    void this.modalService.closeAll();
    this.lockLayer.show(PinCodeLoginComponent).login.subscribe(() => this.unlock());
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
