/*
 * Shows messages and dialogs with unusual closing rules. Message options are set on a service just
 * before a message is shown, while the dialog that blocks closing does so through a state service.
 * That block must be lifted again, which the dialog ties to its own destruction.
 */
import { Component, DestroyRef, inject, signal } from '@angular/core';
import { ModalComponentBase, ModalLayoutComponent, ModalService } from '@/ui/dialogs';
import {
  MessageOptionsService,
  ModalPositionDirective,
  ModalStateService,
  PopupMenuDirective,
} from '@/ui/extras';
import { UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-dialog-options-section',
  imports: [
    ModalLayoutComponent,
    ModalPositionDirective,
    PopupMenuDirective,
    Sample,
    SectionPage,
    UiButtonComponent,
  ],
  templateUrl: './dialog-options.html',
})
export class DialogOptionsSection {
  protected readonly modalService = inject(ModalService);
  protected readonly formats = ['PDF', 'XLSX', '1С'];
  protected readonly format = signal('PDF');
  protected readonly hasPanel = signal(false);

  private readonly messages = inject(MessageOptionsService);

  /**
   * The first argument is the name of the method to call. The union limits it to two methods, so
   * the lookup by name below is still checked by the compiler.
   */
  protected showBriefly(show: 'showError' | 'showSuccess', text: string): void {
    // The flag sits on the service and not on the message, so it is set for this one call and then
    // reset, to keep later messages from inheriting it.
    this.messages.autoClose = true;
    this.modalService[show](text);
    this.messages.autoClose = false;
  }

  protected failAndLeave(): void {
    this.messages.showError('Документ уже удалён.', { css: 'isAttention', customButton: { route: '/kit' } });
  }

  protected openBusyDialog(): void {
    // The result of the dialog isn't used here, and void marks that as intended.
    void this.modalService.open(BusyModal);
  }
}

/** Can't be left while its request runs. */
@Component({
  selector: 'vn-busy-modal',
  imports: [UiButtonComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Отправить код?</h2></header>
    <p class="modal__content">Пока он отправляется, диалог не закрыть.</p>
    <footer class="modal__footer">
      <vn-ui-button [loading]="isSending()" (onClick)="send()">Отправить</vn-ui-button>
    </footer>
  `,
})
class BusyModal extends ModalComponentBase {
  protected readonly isSending = signal(false);

  private readonly modalState = inject(ModalStateService);

  constructor() {
    super();
    // send blocks closing and doesn't lift the block itself. Doing it on destruction covers every
    // way in which the dialog can go away.
    inject(DestroyRef).onDestroy(() => this.modalState.enableModal());
  }

  protected send(): void {
    this.isSending.set(true);
    // Closing is blocked before the wait begins, so there is no gap in which the dialog could be
    // left.
    this.modalState.disableModal();
    // No request is sent: after three seconds the dialog just reports true through submit. The
    // button is still marked as loading at that point, since isSending isn't reset.
    setTimeout(() => this.submit.next(true), 3000);
  }
}
