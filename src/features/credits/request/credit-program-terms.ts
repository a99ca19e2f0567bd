/*
 * Shows a program's caption and one table per block of conditions, followed by whatever the parent
 * places inside. Purposes stand below a table as a paragraph, since they are kept apart from its
 * rows.
 */
import { Component, booleanAttribute, computed, input } from '@angular/core';
import { toFactRows } from '@/products/facts';
import { ProductInfoTableComponent, TextLineBreakerPipe } from '@/ui/kit';
import type { CreditProgramModel } from './credit-program-model';

/** A program's name and conditions; what stands inside follows them. */
@Component({
  selector: 'vn-credit-program-terms',
  imports: [ProductInfoTableComponent, TextLineBreakerPipe],
  template: `
    <h2 class="text-head">{{ program().Caption }}</h2>
    @for (block of blocks(); track $index) {
      <div class="block stack">
        <vn-product-info-table [model]="block.rows" />
        @if (withPurposes() && block.purposes) {
          <p class="text-small" [innerHTML]="block.purposes | textLineBreakerPipe"></p>
        }
      </div>
    }
    <ng-content />
  `,
  styles: `
    .block + .block {
      padding-top: var(--s4);
      border-top: 1px solid var(--line);
    }
  `,
  host: { class: 'card card_pad stack' },
})
export class CreditProgramTermsComponent {
  readonly program = input.required<CreditProgramModel>();
  /**
   * The transform lets the bare attribute withPurposes count as true; without it the purposes stay
   * hidden.
   */
  readonly withPurposes = input(false, { transform: booleanAttribute });

  /**
   * Recomputed when another program comes in. Blocks are tracked by index in the template, as
   * these objects carry no id.
   */
  protected readonly blocks = computed(() =>
    this.program().ProductInfos.map(({ Period, Amount, Rates, Provision, Purposes }) => ({
      purposes: Purposes,
      rows: toFactRows([
        ['Срок', Period],
        ['Сумма', Amount],
        ['Ставка', Rates],
        ['Залоговое обеспечение', Provision],
      ]),
    })),
  );
}
