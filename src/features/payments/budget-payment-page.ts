import { Component } from '@angular/core';
import { routeParameters } from '@/core/navigation';
import { ContragentType, DocumentFormFrameComponent, paymentOrderPage } from '@/documents';
import { TransferPaymentOrderFormComponent } from '@/payments/forms';
import { PaymentOrderPage } from './payment-order-page';

/** A payment of taxes or to the customs. */
@Component({
  selector: 'vn-budget-payment-page',
  imports: [DocumentFormFrameComponent, TransferPaymentOrderFormComponent],
  template: `
    <document-form-frame title="Бюджетный платёж" [page]="this">
      <nav content class="tabs" aria-label="Вид платежа">
        @for (tab of tabs; track tab.url) {
          <a
            [attr.aria-current]="tab.isOpen ? 'page' : null"
            [href]="tab.url"
            (click)="openTab(tab.url, $event)"
            >{{ tab.title }}</a
          >
        }
      </nav>
      @if (data.value(); as form) {
        <transfer-payment-order-form [Model]="form" />
      }
    </document-form-frame>
  `,
  styles: `
    .tabs {
      display: flex;
      padding: 0 var(--s4) var(--s2);
    }
    a {
      display: grid;
      flex: 1 1 auto;
      place-items: center;
      min-height: var(--tap);
      border-bottom: 3px solid transparent;
      color: var(--on-dark-2);
      font: var(--t-small);
      font-weight: 600;
      text-decoration: none;
    }
    [aria-current] {
      border-color: var(--accent);
      color: var(--on-dark);
    }
  `,
})
export class BudgetPaymentPage extends PaymentOrderPage {
  protected readonly tabs = [
    { title: 'Бюджетный/Налоговый', kind: ContragentType.NALOG },
    { title: 'Таможенный', kind: ContragentType.TAMOZH },
  ].map(({ title, kind }) => ({
    title,
    url: `/cabinet/operations/${paymentOrderPage(kind)}`,
    isOpen: routeParameters(this.route).data['contragent'] === kind,
  }));

  /** Steps between the tabs aren't remembered: back leaves them both. */
  protected openTab(url: string, event: Event): void {
    event.preventDefault();
    this.replaceWith(url, { animated: false });
  }
}
