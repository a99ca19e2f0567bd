/*
 * Draws a history row for a cash request: the sum and title in the row itself, the description and
 * buttons once it is open. A button is shown when the item offers its action, and a click passes
 * that action to the opening row, which sends it on to the router.
 */
import { Component, computed, input } from '@angular/core';
import type { TransactionHistoryItem } from '@/history';
import { isRefused } from '@/history/views';
import { BalanceFormatDirective, CurrencySignDirective, UiButtonComponent } from '@/ui/kit';
import { OpeningRowComponent } from './opening-row';

/**
 * The order here is the order on the screen. An action without an entry, such as `update`, gets no
 * button.
 */
const buttons = [
  { action: 'create', caption: 'Повторить операцию' },
  { action: 'print', caption: 'Распечатать' },
  { action: 'request_cancel', caption: 'Отменить операцию' },
];

/** A request for cash in a list of the history. */
@Component({
  selector: 'history-item-cash',
  imports: [BalanceFormatDirective, CurrencySignDirective, OpeningRowComponent, UiButtonComponent],
  template: `
    @let item = model();
    <vn-opening-row #row [model]="item" [refusal]="item.DeclineVisible ? item.DeclineInfo : ''">
      @if (item.MoneyAmount; as money) {
        <span class="sum" [class.sum_refused]="isRefused()">
          <span [balanceFormat]="money.Amount"></span><span [currencySign]="money.Currency || 'RUR'"></span>
        </span>
      }
      <span>{{ item.Title }}</span>
      <ng-container when-open>
        <p>{{ item.Description }}</p>
        @for (button of buttons(); track button.action) {
          <vn-ui-button type="secondary" (onClick)="row.toAction(button.action)">{{
            button.caption
          }}</vn-ui-button>
        }
      </ng-container>
    </vn-opening-row>
  `,
})
export class HistoryItemCashComponent {
  readonly model = input.required<TransactionHistoryItem>();

  /**
   * The call inside goes to the imported function, not to this field of the same name.
   */
  protected readonly isRefused = computed(() => isRefused(this.model()));
  /**
   * Filters the fixed list by the item's actions and not the other way round, which keeps the
   * captions and their order whatever order the actions come in.
   */
  protected readonly buttons = computed(() =>
    buttons.filter(({ action }) => this.model().Actions.some(({ Action }) => Action === action)),
  );
}
