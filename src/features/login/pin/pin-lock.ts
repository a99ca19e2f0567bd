import { Injectable, Type, inject } from '@angular/core';
import { NavigationEnd, NavigationSkipped, Router } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { EMPTY, catchError, filter, first, switchMap } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { SessionLock } from '@/core/session';
import { Phone } from '@/platform';
import { LockLayer, ModalService } from '@/ui/dialogs';
import { UserService } from '@/user';
import { Absence } from './absence';
import type { PinCodeLoginComponent } from './pin-login';

/** Covers the cabinet with the PIN when the user comes back to it after a while, and ends a demo at once. */
@Injectable({ providedIn: 'root' })
export class PinLock {
  private readonly router = inject(Router);
  private readonly navigation = inject(NavController);
  private readonly events = inject(GlobalEventService);
  private readonly userService = inject(UserService);
  private readonly sessionLock = inject(SessionLock);
  private readonly modalService = inject(ModalService);
  private readonly lockLayer = inject(LockLayer);
  private readonly phone = inject(Phone);
  private readonly absence = inject(Absence);
  private screen!: Type<PinCodeLoginComponent>;

  /** The cabinet opens only after this, so that the lock can cover it at once. A browser has no lock. */
  async loadScreen(): Promise<void> {
    if (this.phone.system !== 'web') {
      this.screen = (await import('./pin-login')).PinCodeLoginComponent;
    }
  }

  /** Begins to watch over the cabinet; called once, when the app starts. */
  start(): void {
    this.absence.onReturn.subscribe((wasLong) => this.comeBack(wasLong));
    // The guard may have let the user pass long before the cabinet's code arrives.
    this.router.events.pipe(filter((event) => event instanceof NavigationEnd)).subscribe(() => {
      if (this.phone.system !== 'web' && this.isCabinetOpen() && !this.sessionLock.isUnlocked()) {
        this.cover();
      }
    });
    // A tap on the open tab can stop the way out of a cabinet that is locked already.
    this.router.events
      .pipe(filter((event) => event instanceof NavigationSkipped))
      .subscribe(() => this.leaveLockedCabinet());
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
      if (wasLong) {
        this.endUnfinishedLogin();
      }
    } else if (this.userService.IsDemoMode) {
      this.userService.logout();
    } else if (wasLong) {
      this.cover();
    }
  }

  /** Until a PIN is set only the password tells the user from whoever has found the phone. */
  private endUnfinishedLogin(): void {
    this.userService
      .getUserCredentials()
      .pipe(
        filter((credentials) => !!credentials && !credentials.pin),
        catchError(() => EMPTY), // a phone without a screen lock keeps none
      )
      .subscribe(() => {
        this.modalService.showErrorAfterLogout(
          'Вас долго не было, а код доступа ещё не установлен. Войдите снова.',
          'Вход не завершён',
        );
        this.userService.logout();
      });
  }

  private cover(): void {
    if (!this.lockLayer.isShown) {
      // Messages stay: nobody has read what came meanwhile.
      this.modalService.closeDialog();
      this.lockLayer.show(this.screen).login.subscribe(() => this.unlock());
    }
  }

  private unlock(): void {
    this.lockLayer.hide();
    if (!this.isCabinetOpen()) {
      void this.navigation.navigateRoot('/cabinet');
    }
  }

  /** Opens the page again: the cabinet's guard knows where the user belongs. */
  private leaveLockedCabinet(): void {
    if (this.isCabinetOpen() && !this.sessionLock.isUnlocked() && !this.lockLayer.isShown) {
      void this.navigation.navigateRoot(this.router.url, { onSameUrlNavigation: 'reload' });
    }
  }

  private isCabinetOpen(): boolean {
    return this.router.url.startsWith('/cabinet');
  }
}
