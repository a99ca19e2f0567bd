import { Component, booleanAttribute, input } from '@angular/core';
import { LongListComponent, LongListRowDirective } from '@/ui/kit';
import type { TransactionHistoryItem } from '../../items/transaction-history-item';
import { HistoryItemComponent } from './history-item';

/** Operations under each other. */
@Component({
  selector: 'history-rows',
  imports: [HistoryItemComponent, LongListComponent, LongListRowDirective],
  template: `
    <vn-long-list class="card" rowHeight="88">
      <history-item *longListRow="let item of items(); key: keyOf" [model]="item" [withDate]="withDate()" />
    </vn-long-list>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class HistoryRowsComponent {
  readonly items = input.required<readonly TransactionHistoryItem[]>();
  readonly withDate = input(false, { transform: booleanAttribute });

  protected readonly keyOf = ({ Key }: TransactionHistoryItem) => Key;
}
