import { Component, DestroyRef, OnInit, computed, inject, input, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, of } from 'rxjs';
import { UnlockKind, UserCredentialsService } from '@/core/session';
import { MobileSettings } from '@/core/settings';
import { isNotEnrolled } from '@/platform';
import { ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { SecurityService } from '@/user';
import { CodeDotsComponent } from './code-dots';
import { PinKeypadComponent } from './pin-keypad';

const errorTime = 500;

/** Here the user proves that it is them, with the PIN or with a finger or the face. */
@Component({
  selector: 'vn-available-pin-code',
  imports: [CodeDotsComponent, PinKeypadComponent, UiButtonComponent],
  templateUrl: './pin-entry.html',
  styleUrl: './pin-entry.css',
})
export class AvailablePinCodeComponent implements OnInit {
  protected readonly length = signal(0);
  protected readonly pin = signal('');
  protected readonly isError = signal(false);
  protected readonly attemptsLeft = signal<number | undefined>(undefined);
  protected readonly showAttempts = computed(
    () => (this.attemptsLeft() ?? Infinity) < MobileSettings.Instance.Mobile.PinCodeAttempsRemaining,
  );
  protected readonly touchButtonVisible = signal(false);
  /** Stands in place of the keypad until it is read: no dialog can come over the lock. */
  protected readonly notice = signal('');

  /** The user chose to enter with a finger or the face. */
  readonly touchIdEnabled = input(false);

  readonly login = output<UnlockKind>();
  /** No attempts are left, or there is nothing to compare with. */
  readonly logout = output<void>();

  private readonly securityService = inject(SecurityService);
  private readonly userStorage = inject(UserCredentialsService);
  private readonly modalService = inject(ModalService);
  private readonly destroyed = inject(DestroyRef);
  private isChecking = false;

  ngOnInit(): void {
    this.userStorage
      .get()
      .pipe(
        // The check of the PIN reads it again, and says what is wrong.
        catchError(() => of(null)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe((credentials) => {
        this.length.set(credentials?.pinLength ?? 5);
        this.attemptsLeft.set(credentials?.pinCodeAttempsRemaining);
      });
    if (this.touchIdEnabled()) {
      this.offerBiometrics();
    }
  }

  protected typePin(pin: string): void {
    if (this.isChecking) {
      return;
    }
    this.pin.set(pin);
    if (pin.length === this.length()) {
      this.checkPin(pin);
    }
  }

  protected checkBiometrics(): void {
    this.securityService
      .checkFingerPrint()
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe({
        next: (accepted) => accepted && this.login.emit('biometrics'),
        error: (error: unknown) => this.explainBiometrics(error),
      });
  }

  private checkPin(pin: string): void {
    this.isChecking = true;
    this.securityService
      .checkPinCode(pin)
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe({
        next: ({ Success, AttemptsRemaining }) => {
          this.isChecking = false;
          if (Success) {
            this.login.emit('pin');
          } else if (AttemptsRemaining > 0) {
            this.showError(AttemptsRemaining);
          } else {
            this.logout.emit();
          }
        },
        error: (error: unknown) => {
          this.modalService.showErrorAfterLogout(error, 'Не удалось войти');
          this.logout.emit();
        },
      });
  }

  private showError(attemptsLeft: number): void {
    this.pin.set('');
    this.attemptsLeft.set(attemptsLeft);
    this.isError.set(true);
    setTimeout(() => this.isError.set(false), errorTime);
    if (attemptsLeft === 1) {
      this.notice.set('Осталась последняя попытка. При неверном вводе вы попадёте на экран авторизации');
    }
  }

  /** Asks for the finger or the face at once, if the phone can. */
  private offerBiometrics(): void {
    this.securityService
      .checkFingerPrintAvailable()
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe({
        next: () => {
          this.touchButtonVisible.set(true);
          this.checkBiometrics();
        },
        error: (error: unknown) => this.touchButtonVisible.set(isNotEnrolled(error)),
      });
  }

  private explainBiometrics(error: unknown): void {
    this.touchButtonVisible.set(isNotEnrolled(error));
    if (isNotEnrolled(error)) {
      this.notice.set(
        'У вас не установлен отпечаток пальца. Для авторизации по Touch ID необходимо установить отпечаток пальца.',
      );
    }
  }
}
