import { Component, input, output } from '@angular/core';
import { ContentMenuComponent } from '@/ui/dialogs';
import { CheckboxControlComponent } from '@/ui/forms';
import { LongListComponent, LongListRowDirective } from '@/ui/kit';
import { EmployeesListItemBase } from './employees-list-item';
import { SelectionGroup } from './selection-group';

/** Employees to tick, each with the menu of their actions. */
@Component({
  selector: 'vn-salary-project-employees-group',
  imports: [CheckboxControlComponent, ContentMenuComponent, LongListComponent, LongListRowDirective],
  template: `
    <div table-head>
      <checkbox-control [model]="model().Checkbox">{{ caption() }}</checkbox-control>
    </div>
    <vn-long-list rowHeight="72">
      <div
        *longListRow="let row of model().VisibleItems()"
        class="employee"
        [class.is-selected]="row.IsSelected"
      >
        @if (row.ShowCheckbox) {
          <checkbox-control [model]="row.Checkbox">
            {{ row.FullName }} <span class="text-small">{{ row.Number }}</span>
          </checkbox-control>
        } @else {
          <p>
            {{ row.FullName }} <span class="text-small">{{ row.Number }}</span>
          </p>
        }
        @if (row.Actions.length) {
          <vn-content-menu [model]="row.Actions" (toAction)="toAction.emit({ name: $event, row })" />
        }
      </div>
    </vn-long-list>
  `,
  styles: `
    :host {
      display: block;
      overflow: clip;
    }
    [table-head] {
      padding-block: 0;
      border-bottom: 1px solid var(--line);
      background: none;
    }
    .employee {
      display: grid;
      grid-template-columns: minmax(0, 1fr) var(--tap);
      align-items: center;
      padding: var(--s2) 0 var(--s2) var(--s4);
      overflow-wrap: anywhere;
    }
    .is-selected {
      background: var(--accent-soft);
    }
    .text-small {
      display: block;
    }
  `,
  host: { class: 'card' },
})
export class EmployeesGroupComponent<Row extends EmployeesListItemBase> {
  readonly model = input.required<SelectionGroup<Row>>();
  /** What stands beside the box for all. */
  readonly caption = input.required<string>();
  readonly toAction = output<{ name: string; row: Row }>();
}
