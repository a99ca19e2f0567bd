import { Component, input } from '@angular/core';
import { IconComponent, StopPropogateDirective } from '@/ui/kit';
import type { TransactionGroupModel } from '../../list/transaction-group-model';
import { HistoryRowsComponent } from '../rows/history-rows';

/** Operations by day; a tap on a day opens or closes it. */
@Component({
  selector: 'history-group',
  imports: [HistoryRowsComponent, IconComponent, StopPropogateDirective],
  template: `
    @for (group of groups(); track group.Id) {
      <section>
        <h3 stopPropogate="click">
          <button type="button" [attr.aria-expanded]="group.Opened" (click)="group.Opened = !group.Opened">
            {{ group.Title }}
            <vn-icon class="arrow" name="down" />
          </button>
        </h3>
        @if (group.Opened) {
          <vn-history-rows [items]="group.Items" />
        }
      </section>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    section + section {
      margin-top: var(--s1);
    }
    button {
      display: flex;
      align-items: center;
      justify-content: space-between;
      width: 100%;
      min-height: 44px;
      color: var(--ink-2);
      font: var(--t-small);
    }
    vn-history-rows {
      margin-bottom: var(--s2);
    }
  `,
})
export class HistoryGroupComponent {
  readonly groups = input.required<readonly TransactionGroupModel[]>();
}
