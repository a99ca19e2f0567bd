/*
 * Draws a list of operations as one card, handing the rows to the kit's long list with a row
 * height of 88. An item whose summary has a `loadRow` gets the plain row wrapped in
 * `vn-history-item-own`; any other item gets the plain row directly. Both flags go on to the row
 * unchanged. The long list tells rows apart through `keyOf`, which reads a map that is computed
 * again when `items` changes.
 */
import { Component, booleanAttribute, computed, input } from '@angular/core';
import { LongListComponent, LongListRowDirective } from '@/ui/kit';
import type { TransactionHistoryItem } from '../../items/transaction-history-item';
import { HistoryItemComponent } from './history-item';
import { HistoryItemOwnComponent } from './history-item-own';

/** Operations under each other. */
@Component({
  selector: 'vn-history-rows',
  imports: [HistoryItemComponent, HistoryItemOwnComponent, LongListComponent, LongListRowDirective],
  template: `
    <vn-long-list class="card" rowHeight="88">
      <ng-container *longListRow="let item of items(); key: keyOf">
        @if (item.Summary.loadRow) {
          <vn-history-item-own [model]="item">
            <vn-history-item [model]="item" [withDate]="withDate()" [withNumber]="withNumber()" />
          </vn-history-item-own>
        } @else {
          <vn-history-item [model]="item" [withDate]="withDate()" [withNumber]="withNumber()" />
        }
      </ng-container>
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
  readonly withNumber = input(false);

  /** The first of several rows with the same key has it as it is, the others with their number. */
  private readonly keys = computed(() => {
    // Items with the keys `a`, `b`, `a` get `a`, `b`, `a (2)`, so the numbers depend on the order
    // of the list.
    const counts = new Map<string, number>();
    return new Map(
      this.items().map((item) => {
        const count = (counts.get(item.Key) ?? 0) + 1;
        counts.set(item.Key, count);
        return [item, count === 1 ? item.Key : `${item.Key} (${count})`];
      }),
    );
  });

  /**
   * An arrow function keeps `this` when the template hands it over as a value. The lookup goes by
   * the item object itself, not by its `Key`.
   */
  protected readonly keyOf = (item: TransactionHistoryItem) => this.keys().get(item);
}
