import { Component } from '@angular/core';
import { DocumentFormFrameComponent } from '@/documents';
import { TransferPaymentOrderFormComponent } from '@/payments/forms';
import { PaymentOrderPage } from './payment-order-page';

/** A payment in rubles to a company, a sole trader or a person. */
@Component({
  selector: 'vn-rub-payment-page',
  imports: [DocumentFormFrameComponent, TransferPaymentOrderFormComponent],
  template: `
    <vn-document-form-frame title="Рублевый платёж" [page]="this">
      @if (data.value(); as form) {
        <transfer-payment-order-form [Model]="form" />
      }
    </vn-document-form-frame>
  `,
})
export class RubPaymentPage extends PaymentOrderPage {}
