import { Component, computed } from '@angular/core';
import { routeParameters } from '@/core/navigation';
import { DocumentIdentity } from '@/documents';
import { OperationData } from '@/history';
import { HistoryItemDetailsComponent, HistoryMainActionComponent } from '@/history/views';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { getOpenedOperation } from './opened-operation';

/** A document as the bank has it now; it follows what happens to it. */
@Component({
  selector: 'vn-document-info-page',
  imports: [HistoryItemDetailsComponent, HistoryMainActionComponent, LoadedComponent, PageComponent],
  template: `
    <vn-page title="Детали операции">
      <vn-loaded
        [data]="data"
        [isEmpty]="!model()"
        failedTitle="Не удалось загрузить документ"
        emptyTitle="Этого документа больше нет"
      >
        @if (model(); as item) {
          <vn-history-item-details [model]="item" />
        }
      </vn-loaded>
      @if (model()?.MainAction; as action) {
        <vn-history-main-action page-footer [model]="model()!" [action]="action" />
      }
    </vn-page>
  `,
})
export class DocumentInfoPage {
  private readonly opened = getOpenedOperation();
  protected readonly data = new OperationData(readIdentity(), this.opened?.Transaction);
  /** What the list knew shows until the bank has answered. */
  protected readonly model = computed(() => {
    const loaded = this.data.value();
    return loaded ? loaded.item : this.opened;
  });
}

function readIdentity(): DocumentIdentity {
  const { docModule = '', docType = '', docId = '' } = routeParameters().params;
  return DocumentIdentity.fromDto({ docModule, docType, id: docId });
}
