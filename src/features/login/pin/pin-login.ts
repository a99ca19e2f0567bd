import { Component, DestroyRef, inject, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subscription, timer } from 'rxjs';
import { ErrorModel, isUserBlocked } from '@/core/http';
import { AppService, SessionLock, UnlockKind } from '@/core/session';
import { IconComponent, SpinnerComponent, UiButtonComponent } from '@/ui/kit';
import { BaseUserService, sessionCheckTime } from '@/user';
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
  protected readonly state = signal<'entry' | 'checking' | 'unreachable'>('entry');

  readonly login = output<void>();

  private readonly userService = inject(BaseUserService);
  private readonly sessionLock = inject(SessionLock);
  private readonly destroyed = inject(DestroyRef);
  private proof: UnlockKind = 'pin';
  private patience?: Subscription;

  protected accept(proof: UnlockKind): void {
    this.proof = proof;
    this.checkSession();
  }

  /** An answer that comes late, after the offer to try again, still counts. */
  protected checkSession(): void {
    this.state.set('checking');
    this.patience?.unsubscribe();
    this.patience = timer(sessionCheckTime)
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe(() => this.state.set('unreachable'));
    this.userService
      .checkAuth()
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe({
        next: () => this.enter(),
        error: (error: ErrorModel) => (isRefusal(error) ? this.toLogout() : this.state.set('unreachable')),
      });
  }

  protected toLogout(): void {
    this.userService.logout();
  }

  private enter(): void {
    this.sessionLock.unlock(this.proof);
    this.login.emit();
  }
}

function isRefusal({ StatusCode, ErrorCode }: ErrorModel): boolean {
  return StatusCode === 401 || StatusCode === 403 || isUserBlocked(ErrorCode);
}
