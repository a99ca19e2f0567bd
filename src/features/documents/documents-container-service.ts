import { Injectable, effect, inject, untracked } from '@angular/core';
import { HistoryListModel } from '@/history';
import { DataService } from '@/user';

/** The company's history as its pages share it: the list shows it, the filter's page changes what shows. */
@Injectable({ providedIn: 'root' })
export class DocumentsContainerService {
  readonly list = new HistoryListModel();

  constructor() {
    const dataService = inject(DataService);
    // A filter by another company's accounts and payees would hide everything.
    effect(() => {
      dataService.getPersonalKey();
      untracked(() => this.list.FilterModel.resetFilter());
    });
  }
}
