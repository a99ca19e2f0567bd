/*
 * Shows one operation and passes the chosen action on to the document router. What is shown is
 * computed from the `model` input, so a new operation refreshes title, tag, rows and actions
 * together. Signatures are loaded separately by `followSigns`, which puts them on the operation
 * itself.
 */
import { Component, computed, inject, input } from '@angular/core';
import { DocumentActionRouter } from '@/documents';
import type { DocumentDetailRow } from '@/documents';
import {
  AccordionItemComponent,
  AlertComponent,
  BalanceFormatDirective,
  CurrencySignDirective,
  DetailsActionComponent,
  UiButtonComponent,
  shortenLegalForm,
} from '@/ui/kit';
import type { TransactionHistoryItem } from '../../items/transaction-history-item';
import { getStatusTag, isRefused } from '../rows/operation-look';
import { describeOperation } from './describe-operation';
import { followSigns } from './follow-signs';
import { HistoryItemDetailTableComponent } from './history-item-detail-table';

/** Everything about an operation: how much, to whom, how far it is, its requisites, and what can be done with it. */
@Component({
  selector: 'vn-history-item-details',
  imports: [
    AccordionItemComponent,
    AlertComponent,
    BalanceFormatDirective,
    CurrencySignDirective,
    DetailsActionComponent,
    HistoryItemDetailTableComponent,
    UiButtonComponent,
  ],
  templateUrl: './history-item-details.html',
  styleUrl: './history-item-details.css',
  host: { class: 'stack' },
})
export class HistoryItemDetailsComponent {
  readonly model = input.required<TransactionHistoryItem>();
  /** Requisites in place of the usual ones. */
  readonly details = input<readonly DocumentDetailRow[]>();
  /** False on pages that offer actions of their own. */
  readonly showActions = input(true);

  protected readonly title = computed(() => shortenLegalForm(this.model().Title));
  /**
   * An operation without a status tag of its own gets the good one.
   */
  protected readonly tag = computed(() => getStatusTag(this.model()) || 'tag tag_good');
  protected readonly isRefused = computed(() => isRefused(this.model()));
  /**
   * Only undefined falls back to the usual rows; an empty list given as `details` stays empty.
   */
  protected readonly rows = computed(() => this.details() ?? describeOperation(this.model()));
  /** The page draws the main one as its button. */
  protected readonly otherActions = computed(() => {
    // Compared by identity, so MainAction has to be the same object as its entry in Actions.
    const { Actions, MainAction } = this.model();
    return Actions.filter((action) => action !== MainAction);
  });
  protected readonly detailActions = computed(() => {
    // Summary supplies the titles and their order, but a code shows only if the operation
    // currently offers that action. Without `detailActions`, or with `showActions` off, the list
    // is empty.
    const { Actions, Summary } = this.model();
    return Object.entries(Summary.detailActions ?? {})
      .filter(([code]) => this.showActions() && Actions.some(({ Action }) => Action === code))
      .map(([code, title]) => ({ code, title }));
  });

  private readonly actions = inject(DocumentActionRouter);

  constructor() {
    // Passes the signal, not its value: a required input can't be read yet in the constructor, and
    // the effect has to follow later changes. The call belongs here because `inject` and `effect`
    // need an injection context.
    followSigns(this.model);
  }

  protected toAction(action: string): void {
    this.actions.toAction(this.model(), action);
  }
}
