import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { HistoryItemDetailsComponent } from '@/history/views';
import { PageComponent } from '@/ui/shell';
import { getOpenedOperation } from './opened-operation';

/** A line of a statement. The bank gives no single ones, so without the list that it came from there is none. */
@Component({
  selector: 'vn-statement-info-page',
  imports: [HistoryItemDetailsComponent, PageComponent],
  template: `
    <vn-page title="Детали операции">
      @if (model) {
        <vn-history-item-details [model]="model" />
      }
    </vn-page>
  `,
})
export class StatementInfoPage {
  protected readonly model = getOpenedOperation();

  constructor() {
    if (!this.model) {
      void inject(NavController).navigateRoot('/cabinet/documents');
    }
  }
}
