import { Component } from '@angular/core';
import { ModalComponentBase } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { ChangePasswordComponent } from '@/user/passwords';

/** Stands between the login and the cabinet when the password has expired: reports when there is a new one. */
@Component({
  selector: 'vn-password-expired-page',
  imports: [ChangePasswordComponent, UiButtonComponent],
  template: `
    <header class="modal__header">
      <h1 class="modal__title">Смена пароля</h1>
    </header>
    <div class="modal__content stack">
      <p>Срок действия Вашего пароля истек. Создайте новый пароль.</p>
      <change-password [visible]="true" caption="Сохранить" once withRepeatHint (changed)="submit.next()" />
      <vn-ui-button type="link" (onClick)="cancel.next()">Отмена</vn-ui-button>
    </div>
  `,
})
export class PasswordExpiredPage extends ModalComponentBase<void> {}
