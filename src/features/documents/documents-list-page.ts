import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import {
  HistoryFilterBarComponent,
  HistoryFilterTabsFormComponent,
  HistoryOperationsComponent,
} from '@/history/views';
import { IconComponent } from '@/ui/kit';
import { ContentComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';
import { DocumentsContainerService } from './documents-container-service';

/** The tab "История": everything that happened to the company's money, and what waits for a signature. */
@Component({
  selector: 'vn-documents-list-page',
  imports: [
    ContentComponent,
    HistoryFilterBarComponent,
    HistoryFilterTabsFormComponent,
    HistoryOperationsComponent,
    IconComponent,
    NavbarComponent,
    PageContentComponent,
  ],
  template: `
    <vn-content>
      <vn-navbar title="История операций" [showBack]="false">
        <button
          navbar-context-menu
          type="button"
          class="icon-button"
          aria-label="Фильтр операций"
          [disabled]="list.Loading"
          (click)="directToFilter()"
        >
          <vn-icon name="filter" />
        </button>
      </vn-navbar>
      <page-content>
        <history-filter-tabs-form [model]="list.FilterModel" />
        <history-filter-bar [model]="list.FilterBarModel" />
        <vn-history-operations [list]="list" />
        @if (list.IsCut) {
          <p class="text-small">Показаны последние операции. Остальные можно найти фильтром.</p>
        }
      </page-content>
    </vn-content>
  `,
  styles: `
    page-content {
      display: flex;
      flex-direction: column;
      padding-block: var(--s1) 0;
    }
  `,
})
export class DocumentsListPage {
  protected readonly list = inject(DocumentsContainerService).list;

  private readonly navigation = inject(NavController);

  protected directToFilter(): void {
    void this.navigation.navigateForward('/cabinet/documents/filter');
  }
}
