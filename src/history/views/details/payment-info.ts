import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import type { DocumentDetailRow } from '@/documents';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { HistoryService } from '../../history-service';
import type { OperationData } from '../../items/operation-data';
import { HistoryItemDetailsComponent } from './history-item-details';
import { HistoryMainActionComponent } from './history-main-action';

/** The whole page that follows a payment's form: its status follows the bank, and what can be done next stands below. */
@Component({
  selector: 'vn-payment-info',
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
        [data]="data()"
        [isEmpty]="!item()"
        failedTitle="Не удалось загрузить платёж"
        emptyTitle="Этого платежа больше нет"
      >
        @if (item(); as item) {
          <div class="stack">
            <vn-history-item-details [model]="item" [details]="details()" [showActions]="showActions()" />
            <ng-content />
          </div>
        }
      </vn-loaded>
      <div page-footer class="stack stack_close">
        @if (item()?.MainAction; as action) {
          <vn-history-main-action [model]="item()!" [action]="action" />
        }
        <vn-ui-button [type]="item()?.MainAction ? 'secondary' : 'primary'" (onClick)="close()"
          >Готово</vn-ui-button
        >
      </div>
    </vn-page>
  `,
  host: { style: 'display: contents' },
})
export class PaymentInfoComponent {
  readonly data = input.required<OperationData>();
  /** What follows "Платёж" in the title, instead of the status that the history shows. */
  readonly status = input<string>();
  readonly details = input<readonly DocumentDetailRow[]>();
  /** False when the page puts actions of its own inside. */
  readonly showActions = input(true);

  protected readonly item = computed(() => this.data().value()?.item);
  protected readonly title = computed(() =>
    `Платёж ${(this.status() ?? this.item()?.StatusCaption ?? '').toLowerCase()}`.trim(),
  );

  private readonly navigation = inject(NavController);

  constructor() {
    const historyService = inject(HistoryService);
    // The page may learn long before the watch of the status that the payment has been carried out.
    effect(() => {
      const document = this.item()?.Model;
      untracked(() => document && historyService.noticeExecuted([document]));
    });
  }

  protected close(): void {
    void this.navigation.navigateBack('/cabinet/payments');
  }
}
