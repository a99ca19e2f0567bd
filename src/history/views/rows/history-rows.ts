import { Component, booleanAttribute, computed, input } from '@angular/core';
import type { TransactionHistoryItem } from '../../items/transaction-history-item';
import { HistoryRowsPartComponent, partSize } from './history-rows-part';

/** Operations under each other. However many there are, only those near the screen are drawn. */
@Component({
  selector: 'history-rows',
  imports: [HistoryRowsPartComponent],
  template: `
    @for (part of parts(); track $index) {
      <history-rows-part [items]="part" [isFirst]="$first" [withDate]="withDate()" />
    }
  `,
  styles: `
    :host {
      display: block;
      overflow: clip;
    }
    history-rows-part + history-rows-part {
      border-top: 1px solid var(--line);
    }
  `,
  host: { class: 'card' },
})
export class HistoryRowsComponent {
  readonly items = input.required<readonly TransactionHistoryItem[]>();
  readonly withDate = input(false, { transform: booleanAttribute });

  protected readonly parts = computed(() => {
    const items = this.items();
    const count = Math.ceil(items.length / partSize);
    return Array.from({ length: count }, (_, part) => items.slice(part * partSize, (part + 1) * partSize));
  });
}
