/*
 * Lists the waiting documents of one card index as simple history rows. Each document is wrapped
 * in the item model that the shared history view expects, and the wrapping is repeated only when
 * the input changes.
 */
import { Component, computed, input } from '@angular/core';
import { CardIndexItem } from '@/history';
import { HistoryItemTransactionSimpleComponent } from '@/history/views';
import type { CardIndexModel } from '@/products';

/** The documents that wait for money on an account. */
@Component({
  selector: 'account-card-index',
  imports: [HistoryItemTransactionSimpleComponent],
  template: `
    @for (item of items(); track $index) {
      <history-item-transaction-simple [model]="item" />
    }
  `,
  styles: `
    history-item-transaction-simple:not(:first-child) {
      display: block;
      border-top: 1px solid var(--line);
    }
  `,
})
export class AccountCardIndexComponent {
  readonly cardIndex = input.required<CardIndexModel>();

  /**
   * The rows keep the order in which the documents stand in the card index.
   */
  protected readonly items = computed(() =>
    this.cardIndex().CardIndexDocument.map((document) => new CardIndexItem(document)),
  );
}
