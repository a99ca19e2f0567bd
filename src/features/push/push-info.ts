import { Component } from '@angular/core';
import { ModalComponentBase } from '@/ui/dialogs';
import { IconComponent, UiButtonComponent } from '@/ui/kit';

/** Tells that the bank's messages come as push notices from now on. */
@Component({
  selector: 'push-info',
  imports: [IconComponent, UiButtonComponent],
  template: `
    <header class="modal__header stack">
      <span class="mark"><vn-icon name="bell" /></span>
      <h2 class="modal__title">Push-уведомления</h2>
    </header>
    <div class="modal__content stack stack_close">
      <p>Теперь сообщения от Банка будут приходить в виде Push-уведомлений вместо SMS.</p>
      <p>Посмотреть историю уведомлений можно кликнув на иконку в правом верхнем углу.</p>
      <p>Управление Push-уведомлениями находится в разделе "Настройки"</p>
    </div>
    <footer class="modal__footer modal__footer_without-bg">
      <vn-ui-button (onClick)="cancel.next()">Понятно</vn-ui-button>
    </footer>
  `,
})
export class PushInfoComponent extends ModalComponentBase {}
