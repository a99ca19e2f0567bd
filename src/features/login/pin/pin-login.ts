import { Component, DestroyRef, computed, inject, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subscription, defer, filter, repeat, take, takeUntil, timer } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { AppService, SessionLock, UnlockKind } from '@/core/session';
import { LockLayer, ModalService, NoConnectionNotice } from '@/ui/dialogs';
import { IconComponent, SpinnerComponent, UiButtonComponent } from '@/ui/kit';
import { BaseUserService, UserServiceOptions, endsSession } from '@/user';
import { Absence } from './absence';
import { AvailablePinCodeComponent } from './pin-entry';

/**
 * Lets a user of this phone in again: first the PIN or a finger, then the bank's word that the session is good.
 * A bank that says no ends the session; a bank that can't be reached doesn't.
 */
@Component({
  selector: 'pin-code-login',
  imports: [AvailablePinCodeComponent, IconComponent, SpinnerComponent, UiButtonComponent],
  templateUrl: './pin-login.html',
  styleUrl: './pin-login.css',
})
export class PinCodeLoginComponent {
  protected readonly touchIdEnabled = inject(AppService).TouchIdEnabled;
  protected readonly view = computed(() =>
    this.step() === 'checking' && this.connection.isWaiting() ? 'unreachable' : this.step(),
  );
  /** What the bank said, if it could be reached but didn't let the user in. */
  protected readonly reason = signal<string | undefined>(undefined);

  readonly login = output<void>();

  private readonly userService = inject(BaseUserService);
  private readonly options = inject(UserServiceOptions);
  private readonly sessionLock = inject(SessionLock);
  private readonly loggedOut = inject(GlobalEventService).onUnauthorize();
  private readonly modalService = inject(ModalService);
  private readonly lockLayer = inject(LockLayer);
  private readonly connection = inject(NoConnectionNotice);
  private readonly destroyed = inject(DestroyRef);
  private readonly absence = inject(Absence);
  private readonly longReturn = this.absence.onReturn.pipe(filter(Boolean), takeUntilDestroyed());
  private readonly step = signal<'entry' | 'checking' | 'unreachable'>('entry');
  private proof: UnlockKind = 'pin';
  private patience?: Subscription;

  constructor() {
    // A PIN lets in who typed it, not whoever finds the phone while it still waits for the bank.
    this.longReturn.subscribe(() => this.step.set('entry'));
  }

  protected accept(proof: UnlockKind): void {
    this.proof = proof;
    this.checkSession();
  }

  /** Requests that lost the connection go out again, this one among them; others are asked anew. */
  protected tryAgain(): void {
    if (this.connection.isWaiting()) {
      this.waitForBank();
      this.connection.tryAgain();
    } else {
      this.checkSession();
    }
  }

  protected toLogout(): void {
    this.userService.logout();
  }

  /** An answer that comes late, after the offer to try again, still counts. */
  private checkSession(): void {
    this.waitForBank();
    defer(() => this.userService.checkAuth())
      .pipe(
        // A company switch that ends meanwhile drops all requests, this one too.
        repeat({ count: 3, delay: 0 }),
        take(1),
        takeUntil(this.loggedOut),
        filter(() => !this.absence.isLong),
        takeUntil(this.longReturn),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: () => this.enter(),
        error: (error: ErrorModel) => this.explain(error),
      });
  }

  private explain(error: ErrorModel): void {
    if (!endsSession(error)) {
      this.reason.set(error.ErrorText);
      this.step.set('unreachable');
      return;
    }
    if (error.ErrorText) {
      this.modalService.showErrorAfterLogout(error, 'Не удалось войти');
    }
    this.toLogout();
  }

  private waitForBank(): void {
    this.step.set('checking');
    this.reason.set(undefined);
    this.patience?.unsubscribe();
    this.patience = timer(this.options.requestTimeout)
      .pipe(takeUntil(this.longReturn), takeUntilDestroyed(this.destroyed))
      .subscribe(() => this.step.set('unreachable'));
  }

  private enter(): void {
    this.sessionLock.unlock(this.lockLayer.isShown ? 'return' : this.proof);
    this.login.emit();
  }
}
