import { NgComponentOutlet } from '@angular/common';
import { Component, computed, inject, input, resource, untracked } from '@angular/core';
import { loadDocumentServices } from '@/documents/basic';
import type { TransactionHistoryItem } from '../../items/transaction-history-item';

/** The row that a kind of documents brings for itself. Until it is there, or if it can't be had, its content shows. */
@Component({
  selector: 'vn-history-item-own',
  imports: [NgComponentOutlet],
  template: `
    @if (row.hasValue()) {
      <ng-container *ngComponentOutlet="row.value(); inputs: { model: model() }" />
    } @else {
      <ng-content />
    }
  `,
})
export class HistoryItemOwnComponent {
  readonly model = input.required<TransactionHistoryItem>();

  private readonly loadServices = inject(loadDocumentServices);
  /** A row that was opened stays so when its list is read anew. */
  private readonly kind = computed(() => this.model().DocType);
  protected readonly row = resource({
    params: this.kind,
    loader: async () => {
      const { loadRow } = untracked(this.model).Summary;
      return loadRow && (await Promise.all([loadRow(), this.loadServices()]))[0];
    },
  });
}
