import { Component, OnInit, computed, inject, output, signal } from '@angular/core';
import { EMPTY, Observable, Subject, catchError, finalize, map, switchMap, takeUntil, tap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { CodeDialogService } from '@/signing/confirmation';
import { ModalService } from '@/ui/dialogs';
import { SpinnerComponent, UiButtonComponent } from '@/ui/kit';
import { CodeDotsComponent } from '../pin/code-dots';
import { PinKeypadComponent } from '../pin/pin-keypad';
import { PinRegistration, PinRules } from './pin-registration';
import { UserCreatePinService } from './user-create-pin-service';

const errorTime = 500;

/** Here the user makes up a PIN, repeats it and confirms it to the bank. */
@Component({
  selector: 'vn-set-pin-code-form',
  imports: [CodeDotsComponent, PinKeypadComponent, SpinnerComponent, UiButtonComponent],
  templateUrl: './set-pin-code-form.html',
  styleUrl: '../pin/pin-entry.css',
})
export class SetPinCodeFormComponent implements OnInit {
  protected readonly rules = signal<PinRules | undefined>(undefined);
  protected readonly pin = signal('');
  protected readonly repeatedPin = signal('');
  protected readonly isError = signal(false);
  protected readonly loading = signal(false);
  protected readonly isRepeating = computed(() => this.pin().length === this.rules()?.length);

  /** The PIN is set. */
  readonly success = output<void>();
  /** The user gave up confirming it. */
  readonly error = output<void>();

  private readonly createPinService = inject(UserCreatePinService);
  private readonly codeDialogService = inject(CodeDialogService);
  private readonly modalService = inject(ModalService);

  ngOnInit(): void {
    this.loadRules();
  }

  protected loadRules(): void {
    this.run(this.createPinService.createPinGetParams()).subscribe({
      next: (rules) => this.rules.set(rules),
      error: (error) => this.modalService.showError(error),
    });
  }

  protected repeatPin(repeated: string): void {
    this.repeatedPin.set(repeated);
    if (repeated.length < this.pin().length) {
      return;
    }
    if (repeated === this.pin()) {
      this.register();
    } else {
      this.isError.set(true);
      setTimeout(() => {
        this.isError.set(false);
        this.repeatedPin.set('');
      }, errorTime);
    }
  }

  protected reset(): void {
    this.pin.set('');
    this.repeatedPin.set('');
  }

  private register(): void {
    this.run(this.createPinService.createPinRegister(this.pin(), this.rules()!))
      .pipe(switchMap((registration) => this.confirm(registration)))
      .subscribe({
        next: (confirmed) => (confirmed ? this.success.emit() : this.error.emit()),
        error: (error) => {
          this.repeatedPin.set('');
          this.modalService.showError(error);
        },
      });
  }

  /** Delivers whether the PIN is confirmed, or false when the user gave up. */
  private confirm(registration: PinRegistration): Observable<boolean> {
    const { confirmation, pin, rules } = registration;
    if (!confirmation.NeedUserInput) {
      return this.run(this.confirmAtOnce(registration));
    }
    let current = registration;
    const failure = new Subject<never>();
    const answer = this.codeDialogService.ask({
      title: 'Установка пин-кода',
      model: confirmation,
      check: () =>
        this.createPinService.createPinConfirm(current).pipe(
          catchError((error: unknown) => {
            // The code may have been right, and is spent then: only another registration brings one that helps.
            failure.error(
              ErrorModel.safeCast(error).explainUnanswered(
                'Повторите код доступа, и он пришлёт новый пароль.',
              ),
            );
            return EMPTY;
          }),
        ),
      renew: () =>
        this.createPinService.createPinRegister(pin, rules, current).pipe(
          tap((renewed) => (current = renewed)),
          map((renewed) => renewed.confirmation),
        ),
    });
    return answer.pipe(takeUntil(failure));
  }

  private confirmAtOnce(registration: PinRegistration): Observable<boolean> {
    return this.createPinService.createPinConfirm(registration).pipe(
      tap((accepted) => {
        if (!accepted) {
          throw ErrorModel.create(registration.confirmation.ErrorText || ErrorModel.EmptyErrorText);
        }
      }),
    );
  }

  private run<T>(request: Observable<T>): Observable<T> {
    this.loading.set(true);
    return request.pipe(finalize(() => this.loading.set(false)));
  }
}
