import { Component, booleanAttribute, input, output } from '@angular/core';
import { HistoryListModel } from '../../list/history-list-model';
import type { HistoryListOptions } from '../../list/history-list-options';
import { HistoryFilterFormComponent } from '../filter/history-filter-form';
import { DefaultAction, HistoryOperationsComponent } from './history-operations';

/** What the company has asked the bank for in one field, under each other and without selection. */
@Component({
  selector: 'vn-simple-corporate-history-list',
  imports: [HistoryFilterFormComponent, HistoryOperationsComponent],
  template: `
    @if (!list.Options.withoutFilter) {
      <history-filter-form [model]="list.FilterModel" />
    }
    <vn-history-operations
      [list]="list"
      [head]="isNotificationHistory() ? 'plain' : 'numbered'"
      [defaultActions]="defaultActions()"
      (routerAction)="routerAction.emit($event)"
    />
  `,
  styles: `
    :host {
      display: block;
    }
    history-filter-form {
      margin-bottom: var(--s4);
    }
  `,
})
export class SimpleCorporateHistoryListComponent {
  readonly options = input<Partial<HistoryListOptions>>({});
  readonly defaultActions = input<readonly DefaultAction[]>([]);
  /** The list holds documents without a number that the user would know. */
  readonly isNotificationHistory = input(false, { transform: booleanAttribute });

  /** The link of the action that the user chose in the empty list. */
  readonly routerAction = output<string>();

  protected readonly list = new HistoryListModel(() => ({
    // The bank may work on a request for months.
    months: 12,
    withoutGroups: true,
    statementDisable: true,
    hasCheckBox: false,
    ...this.options(),
  }));
}
