import { Component } from '@angular/core';
import { routeParameters } from '@/core/navigation';
import { DocumentFormFrameComponent } from '@/documents';
import { BudgetTabsComponent, TransferPaymentOrderFormComponent } from '@/payments/forms';
import { PaymentOrderPage } from './payment-order-page';

/** A payment of taxes or to the customs. */
@Component({
  selector: 'vn-budget-payment-page',
  imports: [BudgetTabsComponent, DocumentFormFrameComponent, TransferPaymentOrderFormComponent],
  template: `
    <vn-document-form-frame title="Бюджетный платёж" [page]="this">
      <vn-budget-tabs content base="/cabinet/operations" [kind]="kind" (openTab)="openTab($event)" />
      @if (data.value(); as form) {
        <transfer-payment-order-form [Model]="form" />
      }
    </vn-document-form-frame>
  `,
})
export class BudgetPaymentPage extends PaymentOrderPage {
  protected readonly kind = routeParameters(this.route).data['contragent'];

  /** Steps between the tabs aren't remembered: back leaves them both. */
  protected openTab(url: string): void {
    this.replaceWith(url, { animated: false });
  }
}
