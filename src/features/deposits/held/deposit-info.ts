import { Component, input } from '@angular/core';
import { AccordionItemComponent, ProductInfoTableComponent } from '@/ui/kit';
import type { DepositInfoGroup } from './deposit-info-table';

/** A deposit's facts in groups that open and close, the first one open. */
@Component({
  selector: 'deposit-info',
  imports: [AccordionItemComponent, ProductInfoTableComponent],
  template: `
    @for (group of model(); track group.text) {
      <accordion-item [Title]="group.text" [Show]="$first">
        <vn-product-info-table [model]="group.items" />
      </accordion-item>
    }
  `,
  host: { class: 'stack stack_close' },
})
export class DepositInfoComponent {
  readonly model = input.required<readonly DepositInfoGroup[]>();
}
