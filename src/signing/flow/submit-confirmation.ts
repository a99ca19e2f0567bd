import { Component, input, signal } from '@angular/core';
import { ConfirmationRequisites } from '@/documents';
import { RequisitesSummaryComponent } from '@/signing/confirmation';
import { ModalComponentBase } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';

/** Asks for the user's consent to an operation that needs no code. */
@Component({
  selector: 'vn-submit-confirmation',
  imports: [RequisitesSummaryComponent, UiButtonComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Подтверждение операции</h2></header>
    <div class="modal__content stack">
      <vn-requisites-summary [requisites]="requisites()" />
      <p>Отправить в банк?</p>
    </div>
    <footer class="modal__footer">
      <div class="modal__controls">
        <vn-ui-button class="modal__button" [loading]="hasAgreed()" (onClick)="agree()"
          >Подтвердить</vn-ui-button
        >
        <vn-ui-button
          class="modal__button"
          type="secondary"
          [enabled]="!hasAgreed()"
          (onClick)="cancel.next()"
          >Отмена</vn-ui-button
        >
      </div>
    </footer>
  `,
})
export class SubmitConfirmationComponent extends ModalComponentBase<void> {
  readonly requisites = input.required<ConfirmationRequisites>();

  protected readonly hasAgreed = signal(false);

  protected agree(): void {
    this.hasAgreed.set(true);
    this.submit.next();
  }
}
