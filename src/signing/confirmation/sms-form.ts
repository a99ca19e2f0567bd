import { Component, DestroyRef, computed, effect, inject, input, output, untracked } from '@angular/core';
import { TextControlModel } from '@/ui/forms/basic';
import { AlertComponent, CountdownTimer, TimerComponent, UiButtonComponent } from '@/ui/kit';
import { CodeFieldComponent } from './code-field';
import { CodeNoticeComponent } from './code-notice';
import { SmsCodeFormModel } from './security-forms';

/** The step in which the user types the code from an SMS or a push notice. */
@Component({
  selector: 'sms-form',
  imports: [AlertComponent, CodeFieldComponent, CodeNoticeComponent, TimerComponent, UiButtonComponent],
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

  private readonly typedLength = computed(() => `${this.code().CurrentValue ?? ''}`.length);

  constructor() {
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
    this.timer.OnReset.subscribe(() => this.refresh.emit());
    inject(DestroyRef).onDestroy(() => this.timer.dropTimer());
  }

  protected submitForm(): void {
    if (this.Model().checkValid() && this.timer.IsLive && !this.Model().Loading) {
      this.submit.emit();
    }
  }
}
