import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { DocumentActionRouter } from '@/documents';
import {
  BalanceFormatDirective,
  CurrencySignDirective,
  IconComponent,
  LongPressDirective,
  shortenLegalForm,
} from '@/ui/kit';
import type { TransactionHistoryItem } from '../../items/transaction-history-item';
import { getMark, getStatusTag, isRefused } from './operation-look';

/** An operation in a list. A tap opens it, a long press selects it, and while any is selected all can be ticked. */
@Component({
  selector: 'history-item',
  imports: [BalanceFormatDirective, CurrencySignDirective, IconComponent, LongPressDirective],
  templateUrl: './history-item.html',
  styleUrl: './history-item.css',
  host: { '[class.is-selected]': 'model().Selected' },
})
export class HistoryItemComponent {
  readonly model = input.required<TransactionHistoryItem>();
  /** For lists without titles of days. */
  readonly withDate = input(false, { transform: booleanAttribute });

  protected readonly title = computed(() => shortenLegalForm(this.model().Title));
  protected readonly mark = computed(() => getMark(this.model()));
  protected readonly tag = computed(() => getStatusTag(this.model()));
  protected readonly isRefused = computed(() => isRefused(this.model()));
  /** Of a document its row tells the rest; a line of a statement has only this. */
  protected readonly purpose = computed(() => (this.model().Model ? '' : this.model().Description));

  private readonly actions = inject(DocumentActionRouter);

  protected open(): void {
    this.actions.toAction(this.model(), 'view');
  }

  protected select(isSelected: boolean): void {
    this.model().Selected = isSelected;
  }
}
