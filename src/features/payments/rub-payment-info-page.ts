import { Component, computed, effect, inject, untracked } from '@angular/core';
import { NavController } from '@ionic/angular';
import { routeParameters } from '@/core/navigation';
import { DocumentIdentity } from '@/documents';
import { HistoryService, OperationData } from '@/history';
import { HistoryItemDetailsComponent, HistoryMainActionComponent } from '@/history/views';
import { PaymentOrderModelBase } from '@/payments/orders';
import { EmptyListComponent, PageFixedFooterComponent, UiButtonComponent } from '@/ui/kit';
import { ContentComponent, LoaderComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';
import { describeOrder } from './describe-order';

/** What became of a payment: its status follows the bank, and what can be done next stands below. */
@Component({
  selector: 'vn-rub-payment-info-page',
  imports: [
    ContentComponent,
    EmptyListComponent,
    HistoryItemDetailsComponent,
    HistoryMainActionComponent,
    LoaderComponent,
    NavbarComponent,
    PageContentComponent,
    PageFixedFooterComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-content>
      <page-fixed-footer>
        <ng-container page-fixed-footer-body>
          <vn-navbar [title]="title()" [showBack]="false" />
          <page-content>
            @if (item(); as item) {
              <history-item-details [model]="item" [details]="details()" />
            } @else if (data.isLoading()) {
              <loader loading typeBg="transparent" />
            } @else if (data.error()) {
              <empty-list class="card" icon="warning" title="Не удалось загрузить платёж">
                <vn-ui-button type="link" (onClick)="data.load()">Повторить</vn-ui-button>
              </empty-list>
            } @else {
              <empty-list class="card" title="Этого платежа больше нет" />
            }
          </page-content>
        </ng-container>
        <div page-fixed-footer-footer class="stack stack_close">
          @if (item()?.MainAction) {
            <history-main-action [model]="item()!" />
          }
          <vn-ui-button [type]="item()?.MainAction ? 'secondary' : 'primary'" (onClick)="close()"
            >Готово</vn-ui-button
          >
        </div>
      </page-fixed-footer>
    </vn-content>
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
