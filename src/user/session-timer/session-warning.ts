import { Component, OnDestroy } from '@angular/core';
import { ModalComponentBase } from '@/ui/dialogs';
import { CountdownTimer, SecondsToTimePipe, UiButtonComponent } from '@/ui/kit';
import { SessionWarning } from '../session/user-service-options';

/** Counts down the last seconds of a session in which nobody works. */
@Component({
  selector: 'vn-session-warning',
  imports: [SecondsToTimePipe, UiButtonComponent],
  template: `
    <header class="modal__header">
      <h2 class="modal__title">Сеанс скоро завершится</h2>
    </header>
    <p class="modal__content">
      Вы давно ничего не делали в приложении. Через
      <strong role="timer">{{ countdown.Timer | secondsToTime }}</strong> потребуется снова ввести логин и
      пароль.
    </p>
    <footer class="modal__footer modal__footer_without-bg">
      <div class="modal__controls modal__controls_confirm">
        <vn-ui-button class="modal__button" (onClick)="submit.next()">Продолжить</vn-ui-button>
        <vn-ui-button class="modal__button" type="secondary" (onClick)="cancel.next()">Выйти</vn-ui-button>
      </div>
    </footer>
  `,
})
export class SessionWarningComponent extends ModalComponentBase<void> implements SessionWarning, OnDestroy {
  protected readonly countdown = new CountdownTimer();

  initialize(secondsLeft: number): void {
    this.countdown.setTimeOut(secondsLeft);
  }

  ngOnDestroy(): void {
    this.countdown.dropTimer();
  }
}
