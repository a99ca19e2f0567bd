import {
  Component,
  DestroyRef,
  ElementRef,
  afterRenderEffect,
  computed,
  effect,
  inject,
  input,
  output,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { EMPTY, switchMap } from 'rxjs';
import { TapGuardDirective } from '@/ui/dialogs';
import { TextControlModel } from '@/ui/forms/basic';
import { AlertComponent, CountdownTimer, TimerComponent, UiButtonComponent } from '@/ui/kit';
import { OtpPushCodeService } from '../push-codes/otp-push-code-service';
import { CodeFieldComponent } from './code-field';
import { CodeNoticeComponent } from './code-notice';
import { SmsCodeFormModel } from './security-forms';

/** The step in which the user types the code from an SMS or a push notice. */
@Component({
  selector: 'sms-form',
  imports: [
    AlertComponent,
    CodeFieldComponent,
    CodeNoticeComponent,
    TapGuardDirective,
    TimerComponent,
    UiButtonComponent,
  ],
  templateUrl: './sms-form.html',
  styleUrl: './code-forms.css',
})
export class SmsFormComponent {
  readonly Model = input.required<SmsCodeFormModel>();

  /** The code is ready for the bank. */
  readonly submit = output<void>();
  readonly cancel = output<void>();
  /** The user wants a new code. */
  readonly refresh = output<void>();

  protected readonly timer = new CountdownTimer();
  protected readonly code = computed(() => this.Model().getControl<TextControlModel>('Code')!);
  protected readonly isTooLong = computed(() => this.typedLength() > this.Model().CodeLength);

  private readonly pushCodes = inject(OtpPushCodeService);
  private readonly button = viewChild<unknown, ElementRef<HTMLElement>>('button', { read: ElementRef });
  private readonly typedLength = computed(() => `${this.code().CurrentValue ?? ''}`.length);
  /** While the bank is asked, a code that comes is for the next form. And nothing that the user typed is lost. */
  private readonly takesPushedCode = computed(
    () => !this.Model().Loading && (this.typedLength() === 0 || this.Model().isPushed()),
  );

  constructor() {
    toObservable(this.takesPushedCode)
      .pipe(
        switchMap((takesIt) => (takesIt ? this.pushCodes.getCode() : EMPTY)),
        takeUntilDestroyed(),
      )
      .subscribe((code) => this.Model().setCode(code));
    // On a small phone the button that comes with a code would stay behind the keyboard.
    afterRenderEffect(() => this.button()?.nativeElement.scrollIntoView({ block: 'nearest' }));
    // Each new code comes with a model of its own.
    effect(() => {
      const { ExpireTime, ExpireTimeRepeat } = this.Model();
      untracked(() => this.timer.setTimeOut(ExpireTime, ExpireTimeRepeat));
    });
    effect(() => {
      const isComplete = this.typedLength() === this.Model().CodeLength;
      if (isComplete && this.Model().CodeAutoSubmit) {
        untracked(() => this.submitForm());
      }
    });
    // Without attempts left only a new code helps.
    effect(() => {
      if (this.Model().notice()?.LeftAttempts === 0) {
        untracked(() => this.timer.dropTimer());
      }
    });
    this.timer.OnReset.subscribe(() => {
      this.pushCodes.expectNew();
      this.refresh.emit();
    });
    inject(DestroyRef).onDestroy(() => this.timer.dropTimer());
  }

  protected submitForm(): void {
    if (this.Model().checkValid() && this.timer.IsLive && !this.Model().Loading) {
      this.pushCodes.expectNew();
      this.submit.emit();
    }
  }
}
