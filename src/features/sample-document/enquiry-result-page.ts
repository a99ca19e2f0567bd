import { Component } from '@angular/core';
import { routeParameters } from '@/core/navigation';
import { DocumentIdentity } from '@/documents';
import { OperationData } from '@/history';
import { HistoryItemDetailsComponent, HistoryMainActionComponent } from '@/history/views';
import { LoadedComponent, PageComponent } from '@/ui/shell';

/** What the bank makes of an enquiry, and what can still be done with it. */
@Component({
  selector: 'vn-enquiry-result-page',
  imports: [HistoryItemDetailsComponent, HistoryMainActionComponent, LoadedComponent, PageComponent],
  template: `
    @let item = enquiry.value()?.item;
    <vn-page title="Запрос в банк">
      <vn-loaded
        [data]="enquiry"
        [isEmpty]="!item"
        failedTitle="Не удалось загрузить запрос"
        emptyTitle="Этого запроса больше нет"
      >
        @if (item) {
          <vn-history-item-details [model]="item" />
        }
      </vn-loaded>
      @if (item?.MainAction; as action) {
        <vn-history-main-action page-footer [model]="item!" [action]="action" />
      }
    </vn-page>
  `,
})
export class EnquiryResultPage {
  protected readonly enquiry = new OperationData(
    new DocumentIdentity('qorsaul', 'enquiry_request', routeParameters().params['docId']),
  );
}
