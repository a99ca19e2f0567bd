import { Component, computed, inject, input, signal } from '@angular/core';
import { DocumentActionRouter } from '@/documents';
import type { TransactionHistoryItem } from '@/history';
import { HistoryItemDetailTableComponent, followSigns, getStatusTag } from '@/history/views';
import { AlertComponent, IconComponent, UiButtonComponent } from '@/ui/kit';

/**
 * The row of an order whose details open in place. What stands inside leads the row; what is marked `when-open` stands
 * above the details.
 */
@Component({
  selector: 'vn-opening-row',
  imports: [AlertComponent, HistoryItemDetailTableComponent, IconComponent, UiButtonComponent],
  templateUrl: './opening-row.html',
  styleUrl: './opening-row.css',
  host: { '[class.is-opened]': 'IsOpened()' },
})
export class OpeningRowComponent {
  readonly model = input.required<TransactionHistoryItem>();
  /** Why the bank declined the order. */
  readonly refusal = input('');

  protected readonly IsOpened = signal(false);
  protected readonly tag = computed(() => getStatusTag(this.model()));
  /** The signatures show only when there are some. */
  protected readonly details = computed(() => {
    const { Details, Sign } = this.model();
    return Details.filter(({ Title }) => Sign || Title !== 'Подпись');
  });

  private readonly actions = inject(DocumentActionRouter);

  constructor() {
    followSigns(() => (this.IsOpened() ? this.model() : undefined));
  }

  toAction(action: string): void {
    this.actions.toActionInList(this.model(), action);
  }
}
