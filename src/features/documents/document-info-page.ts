import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { debounceTime, forkJoin, map, merge } from 'rxjs';
import { DocumentIdentity } from '@/documents';
import { HistoryService, TransactionHistoryItem, mergeItems } from '@/history';
import { HistoryItemDetailsComponent } from '@/history/views';
import { ProductService } from '@/products';
import { EmptyListComponent, UiButtonComponent } from '@/ui/kit';
import { ContentComponent, LoaderComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { getOpenedOperation } from './opened-operation';

/** A document as the bank has it now; it follows what happens to it. */
@Component({
  selector: 'vn-document-info-page',
  imports: [
    ContentComponent,
    EmptyListComponent,
    HistoryItemDetailsComponent,
    LoaderComponent,
    NavbarComponent,
    PageContentComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-content>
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
    </vn-content>
  `,
})
export class DocumentInfoPage {
  protected readonly data = new CompanyData(() => this.load());
  /** What the list knew shows until the bank has answered. */
  protected readonly model = computed(() => {
    const loaded = this.data.value();
    return loaded ? loaded.item : this.opened;
  });

  private readonly historyService = inject(HistoryService);
  private readonly productService = inject(ProductService);
  private readonly identity = readIdentity();
  private readonly opened = getOpenedOperation();

  constructor() {
    merge(this.historyService.onDocumentListChange(), this.productService.onProductChange())
      .pipe(debounceTime(100), takeUntilDestroyed())
      .subscribe(() => this.data.load());
  }

  private load() {
    const line = this.opened?.Transaction;
    return forkJoin([
      this.historyService.getDocument(this.identity, false),
      this.productService.getList(),
    ]).pipe(
      map(([document, { AllProducts }]) => {
        const [operation] = document ? mergeItems([document], line ? [line] : [], AllProducts) : [];
        return { item: operation && new TransactionHistoryItem(operation) };
      }),
    );
  }
}

function readIdentity(): DocumentIdentity {
  const { docModule, docType, docId } = inject(ActivatedRoute).snapshot.params;
  return DocumentIdentity.fromDto({ docModule, docType, id: docId });
}
