import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter } from 'rxjs';
import { RoutingStateService } from '@/core/navigation';
import { HistoryListModel } from '@/history';

/** The company's history as its pages share it: the list shows it, the filter's page changes what shows. */
@Injectable({ providedIn: 'root' })
export class DocumentsContainerService {
  readonly list = new HistoryListModel();

  constructor() {
    const routing = inject(RoutingStateService);
    const isOtherTab = (url: string) =>
      url !== '/cabinet/documents' && [routing.MainUrl, ...routing.UrlsToMain].includes(url);
    // Pages only cover the history, but another tab ends the visit. The next one, perhaps to another company's, begins
    // with everything.
    inject(Router)
      .events.pipe(filter((event) => event instanceof NavigationEnd && isOtherTab(event.urlAfterRedirects)))
      .subscribe(() => this.list.FilterModel.resetFilter());
  }
}
