import { Component, computed, effect, inject, untracked } from '@angular/core';
import { NavController } from '@ionic/angular';
import { routeParameters } from '@/core/navigation';
import { DocumentIdentity } from '@/documents';
import { HistoryService, OperationData } from '@/history';
import { HistoryItemDetailsComponent, HistoryMainActionComponent } from '@/history/views';
import { PaymentOrderModelBase } from '@/payments/orders';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { describeOrder } from './describe-order';

/** What became of a payment: its status follows the bank, and what can be done next stands below. */
@Component({
  selector: 'vn-rub-payment-info-page',
  imports: [
    HistoryItemDetailsComponent,
    HistoryMainActionComponent,
    LoadedComponent,
    PageComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-page [title]="title()" [showBack]="false">
      <vn-loaded
        [data]="data"
        [isEmpty]="!item()"
        failedTitle="Не удалось загрузить платёж"
        emptyTitle="Этого платежа больше нет"
      >
        @if (item(); as item) {
          <history-item-details [model]="item" [details]="details()" />
        }
      </vn-loaded>
      <div page-footer class="stack stack_close">
        @if (item()?.MainAction) {
          <history-main-action [model]="item()!" />
        }
        <vn-ui-button [type]="item()?.MainAction ? 'secondary' : 'primary'" (onClick)="close()"
          >Готово</vn-ui-button
        >
      </div>
    </vn-page>
  `,
})
export class RubPaymentInfoPage {
  protected readonly data = new OperationData(
    new DocumentIdentity('qorsaul', 'doc_platpor', routeParameters().params['docId']),
  );
  protected readonly item = computed(() => this.data.value()?.item);
  protected readonly title = computed(() =>
    `Платёж ${this.item()?.StatusCaption.toLowerCase() ?? ''}`.trim(),
  );
  protected readonly details = computed(() => {
    const order = this.item()?.Model;
    return order instanceof PaymentOrderModelBase ? describeOrder(order) : undefined;
  });

  private readonly navigation = inject(NavController);

  constructor() {
    const historyService = inject(HistoryService);
    const isExecuted = computed(() => !!this.item()?.Model?.Status?.Complete);
    // The page may learn it long before the watch of the status does.
    effect(() => isExecuted() && untracked(() => historyService.toBalanceChange()));
  }

  protected close(): void {
    void this.navigation.navigateBack('/cabinet/payments');
  }
}
