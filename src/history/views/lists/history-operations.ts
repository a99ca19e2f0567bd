import { Component, computed, inject, input, output, resource } from '@angular/core';
import { loadDocumentServices } from '@/documents/basic';
import { EmptyListComponent, IconComponent, UiButtonComponent } from '@/ui/kit';
import { LoadFailureComponent, SkeletonComponent } from '@/ui/shell';
import type { HistoryListModel } from '../../list/history-list-model';
import { HistoryRowsComponent } from '../rows/history-rows';
import { HistoryGroupTotalPanelComponent } from './history-group-total-panel';
import { HistoryGroupComponent } from './history-group';
import { HistorySkeletonComponent } from './history-skeleton';

/** Where a user without operations can begin. */
export interface DefaultAction {
  readonly caption: string;
  readonly link: string;
}

/** The operations of a list, or why there are none, and what can be done with the selected ones. */
@Component({
  selector: 'vn-history-operations',
  imports: [
    EmptyListComponent,
    HistoryGroupComponent,
    HistoryGroupTotalPanelComponent,
    HistoryRowsComponent,
    HistorySkeletonComponent,
    IconComponent,
    LoadFailureComponent,
    SkeletonComponent,
    UiButtonComponent,
  ],
  templateUrl: './history-operations.html',
  styleUrl: './history-operations.css',
})
export class HistoryOperationsComponent {
  readonly list = input.required<HistoryListModel>();
  readonly defaultActions = input<readonly DefaultAction[]>([]);
  /** The titles of the columns above a list without days. */
  readonly head = input<'numbered' | 'plain'>();

  /** The link of the chosen action. */
  readonly routerAction = output<string>();

  /** The content is made anew for another tab, so that it comes in from that tab's side. */
  protected readonly tabs = computed(() => [this.list().FilterModel.ActiveStatus]);
  /** Signing is loaded with the first selection, and tried again with the next one if it didn't come. */
  protected readonly canAct = resource({
    params: () => this.list().TotalGroupModel.CountLength || undefined,
    loader: inject(loadDocumentServices),
  });
}
