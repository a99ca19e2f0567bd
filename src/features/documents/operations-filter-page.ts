import { Component, inject } from '@angular/core';
import { NavController, ViewWillLeave } from '@ionic/angular/common';
import { RoutingStateService } from '@/core/navigation';
import { HistoryFilterFullFormComponent } from '@/history/views';
import { ContentComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';
import { DocumentsContainerService } from './documents-container-service';

/** Narrows the history. Whoever leaves without "Применить", whatever the way, finds it as it was. */
@Component({
  selector: 'vn-operations-filter-page',
  imports: [ContentComponent, HistoryFilterFullFormComponent, NavbarComponent, PageContentComponent],
  template: `
    <vn-content>
      <vn-navbar title="Фильтр операций" />
      <page-content class="sheet">
        <history-filter-full-form
          [model]="filter"
          (onApply)="applyFilter()"
          (onCancel)="cancelFilter()"
          (onReset)="resetFilter()"
        />
      </page-content>
    </vn-content>
  `,
  styles: `
    .sheet {
      display: flex;
      flex-direction: column;
      padding-bottom: 0;
    }
    history-filter-full-form {
      flex: 1;
    }
  `,
})
export class OperationsFilterPage implements ViewWillLeave {
  protected readonly filter = inject(DocumentsContainerService).list.FilterModel;

  private readonly navigation = inject(NavController);
  private readonly routingState = inject(RoutingStateService);
  private readonly before = this.filter.toModel();
  private isApplied = false;

  ionViewWillLeave(): void {
    if (!this.isApplied) {
      this.filter.fromModel(this.before);
    }
  }

  protected applyFilter(): void {
    this.isApplied = true;
    void this.navigation.navigateBack('/cabinet/documents');
  }

  protected cancelFilter(): void {
    void this.routingState.toBack();
  }

  protected resetFilter(): void {
    this.filter.resetFilter();
    this.applyFilter();
  }
}
