import { NgComponentOutlet } from '@angular/common';
import { Component } from '@angular/core';
import {
  DocumentFormFrameComponent,
  DocumentFormModelBase,
  DocumentModelBase,
  documentTexts,
  getTemplatePaymentPage,
  paymentOrderPage,
} from '@/documents';
import { PaymentOrderModelBase } from '@/payments/orders';
import { TemplateDetailsBase } from './template-details-base';
import { TemplateEditFullComponent } from './template-edit-full';

/** A payment by a template. */
@Component({
  selector: 'vn-template-pay-page',
  imports: [DocumentFormFrameComponent, NgComponentOutlet, TemplateEditFullComponent],
  template: `
    <vn-document-form-frame title="Создать платеж" [page]="this">
      <div class="stack">
        @if (template.value(); as template) {
          <template-edit-full [template]="template" (deleted)="leaveDeleted()" />
        }
        @if (data.value(); as form) {
          <ng-container *ngComponentOutlet="formComponent(); inputs: { Model: form }" />
        }
      </div>
    </vn-document-form-frame>
  `,
})
export class TemplatePayPage extends TemplateDetailsBase {
  protected override readonly editMode = false;
  protected override readonly leavesUnsent = true;
  protected override readonly texts = {
    ...documentTexts,
    saved: 'Платеж сохранен для дальнейшего подписания.',
    signed: 'Платёж подписан для дальнейшей отправки в банк.',
    sent: 'Платёж отправлен в банк.',
    only_save: 'Платёж сохранен для дальнейшей отправки в банк.',
  };

  protected override getNextPage({ DocType, Id }: DocumentFormModelBase): string {
    const kind = DocType === 'doc_platpor_curr' ? 'payment-order-curr' : 'payment-order';
    return `/cabinet/operations/${kind}/info/${Id}`;
  }

  /** Sends the user on when the template came too late for `ownPageGuard`. */
  protected override showWithoutForm(payment: DocumentModelBase): void {
    this.replaceWith(getTemplatePaymentPage(payment, this.templateId).join('/'));
  }

  protected override goOnInOtherForm(order: PaymentOrderModelBase): void {
    this.replaceWith(`/cabinet/operations/${paymentOrderPage(order.CorrType)}`, { info: order });
  }
}
