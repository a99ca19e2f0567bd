import { Component, effect, inject, input, output, untracked } from '@angular/core';
import { Calendar } from '@/core/session';
import { HistoryListModel } from '../../list/history-list-model';
import type { HistoryListOptions } from '../../list/history-list-options';
import { HistoryFilterTabsFormComponent } from '../filter/history-filter-tabs-form';
import { DefaultAction, HistoryOperationsComponent } from './history-operations';

/**
 * A list of operations that reads and follows them by itself. By its options it is the history of a template, of a
 * counterparty or of an account; they may change at any time:
 *
 *     <history-list [options]="{ templateId: template().Id, statementDisable: true }" />
 */
@Component({
  selector: 'history-list',
  imports: [HistoryFilterTabsFormComponent, HistoryOperationsComponent],
  template: `
    @if (!list.Options.withoutFilter) {
      <history-filter-tabs-form [model]="list.FilterModel" />
    }
    <vn-history-operations
      [list]="list"
      [defaultActions]="defaultActions()"
      (routerAction)="routerAction.emit($event)"
    />
  `,
  styles: `
    :host {
      display: block;
    }
    history-filter-tabs-form {
      margin-block: calc(-1 * var(--s2)) var(--s2);
    }
  `,
})
export class HistoryListComponent {
  readonly options = input<Partial<HistoryListOptions>>({});
  readonly defaultActions = input<readonly DefaultAction[]>([]);

  /** The link of the action that the user chose in the empty list. */
  readonly routerAction = output<string>();

  protected readonly list = new HistoryListModel(() => this.options());

  constructor() {
    const { today } = inject(Calendar);
    const { FilterModel: filter } = this.list;
    // What has happened since yesterday may stand under any tab.
    effect(() => {
      today();
      untracked(() => filter.selectedType(filter.Defaults.StatusType));
    });
  }
}
