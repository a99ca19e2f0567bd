import { Component, input } from '@angular/core';
import { AccordionItemComponent } from '@/ui/kit';
import type { DepositInfoGroup } from './deposit-info-table';

/** A deposit's facts in groups that open and close, the first one open. */
@Component({
  selector: 'deposit-info',
  imports: [AccordionItemComponent],
  template: `
    @for (group of model(); track group.title) {
      <accordion-item [Title]="group.text" [Show]="$first">
        <dl class="facts">
          @for (item of group.items; track $index) {
            <div>
              <dt>{{ item.text }}</dt>
              <dd>{{ item.value }}</dd>
            </div>
          }
        </dl>
      </accordion-item>
    }
  `,
  styleUrl: '../facts.css',
  host: { class: 'stack stack_close' },
})
export class DepositInfoComponent {
  readonly model = input.required<readonly DepositInfoGroup[]>();
}
