import { Component, computed } from '@angular/core';
import { routeParameters } from '@/core/navigation';
import { DocumentIdentity } from '@/documents';
import { OperationData } from '@/history';
import { HistoryItemDetailsComponent, HistoryMainActionComponent } from '@/history/views';
import { EmptyListComponent, PageFixedFooterComponent, UiButtonComponent } from '@/ui/kit';
import { ContentComponent, LoaderComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';
import { getOpenedOperation } from './opened-operation';

/** A document as the bank has it now; it follows what happens to it. */
@Component({
  selector: 'vn-document-info-page',
  imports: [
    ContentComponent,
    EmptyListComponent,
    HistoryItemDetailsComponent,
    HistoryMainActionComponent,
    LoaderComponent,
    NavbarComponent,
    PageContentComponent,
    PageFixedFooterComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-content>
      <page-fixed-footer
        ><ng-container page-fixed-footer-body>
          <vn-navbar title="Детали операции" />
          <page-content>
            @if (model(); as item) {
              <history-item-details [model]="item" />
            } @else if (data.isLoading()) {
              <loader loading typeBg="transparent" />
            } @else {
              <empty-list
                class="card"
                icon="warning"
                [title]="data.error() ? 'Не удалось загрузить документ' : 'Этого документа больше нет'"
              >
                @if (data.error()) {
                  <vn-ui-button type="link" (onClick)="data.load()">Повторить</vn-ui-button>
                }
              </empty-list>
            }
          </page-content>
        </ng-container>
        @if (model()?.MainAction) {
          <history-main-action page-fixed-footer-footer [model]="model()!" />
        }
      </page-fixed-footer>
    </vn-content>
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
