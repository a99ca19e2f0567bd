import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { DateUtils } from '@/core/utilities';
import { openDocumentPage } from '@/documents/basic';
import {
  BalanceFormatDirective,
  CurrencySignDirective,
  IconComponent,
  LongPressDirective,
  shortenLegalForm,
} from '@/ui/kit';
import type { TransactionHistoryItem } from '../../items/transaction-history-item';
import { getMark, getStatusTag, isRefused } from './operation-look';

const kindsWithoutPurpose = [
  'doc_platpor',
  'doc_platpor_curr',
  'doc_payment_request_outgoing',
  'doc_currbuy',
  'doc_currsell',
];

/** An operation in a list. A tap opens it, a long press selects it, and while any is selected all can be ticked. */
@Component({
  selector: 'vn-history-item',
  imports: [BalanceFormatDirective, CurrencySignDirective, IconComponent, LongPressDirective],
  templateUrl: './history-item.html',
  styleUrl: './history-item.css',
  host: { '[class.is-selected]': 'model().Selected' },
})
export class HistoryItemComponent {
  readonly model = input.required<TransactionHistoryItem>();
  /** For lists without titles of days. */
  readonly withDate = input(false, { transform: booleanAttribute });
  /** The document's number stands in the place of the picture. */
  readonly withNumber = input(false);

  protected readonly title = computed(() => shortenLegalForm(this.model().Title));
  protected readonly mark = computed(() => getMark(this.model()));
  protected readonly tag = computed(() => getStatusTag(this.model()));
  protected readonly isRefused = computed(() => isRefused(this.model()));
  /** A request always tells its whole date. */
  protected readonly date = computed(() => {
    const { Model, DocDate, DocDateTitle } = this.model();
    return Model?.IsOrder ? DateUtils.toShortDate(DocDate) : this.withDate() ? DocDateTitle : '';
  });
  /** Requests and the usual payments tell it only if their kind wants to. */
  protected readonly purpose = computed(() => {
    const { Model, DocType = '', Summary, Description } = this.model();
    return Model?.IsOrder || kindsWithoutPurpose.includes(DocType) ? Summary.description : Description;
  });

  private readonly navigation = inject(NavController);

  protected open(): void {
    const { page } = this.model().Summary;
    if (page) {
      void this.navigation.navigateForward(page);
    } else {
      openDocumentPage(this.navigation, this.model());
    }
  }

  protected select(isSelected: boolean): void {
    this.model().Selected = isSelected;
  }
}
