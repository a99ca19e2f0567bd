import { Component, computed, inject, input, output } from '@angular/core';
import { of } from 'rxjs';
import { capitalizeFirst } from '@/core/utilities';
import { DocumentDetailRow, DocumentModelBase, getMergedStatusCaption } from '@/documents';
import type { DocumentReference } from '@/documents';
import { IconComponent, PageFixedFooterComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, LoaderComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { HistoryService } from '../../history-service';
import { HistoryItemDetailTableComponent } from './history-item-detail-table';

export interface OrderSuccessOptions {
  /** The request. It may still wait for signatures. */
  readonly order: DocumentReference;
  /** What the page says instead of the document's own title and description. */
  readonly title?: string;
  readonly description?: string;
  /** What the bank does next. The page says it in the place of the description, once the bank has the request. */
  readonly nextStep?: string;
  /** The document itself, when the page has it already. */
  readonly documentModel?: DocumentModelBase;
}

/** What came of a request to the bank; its state follows what the bank does with it. */
@Component({
  selector: 'history-order-success',
  imports: [
    HistoryItemDetailTableComponent,
    IconComponent,
    LoadedComponent,
    LoaderComponent,
    PageFixedFooterComponent,
    UiButtonComponent,
  ],
  templateUrl: './history-order-success.html',
  styleUrl: './history-order-success.css',
})
export class HistoryOrderSuccessComponent {
  readonly options = input.required<OrderSuccessOptions>();

  /** The user has seen it. */
  readonly toCabinet = output<void>();

  private readonly historyService = inject(HistoryService);

  protected readonly loaded = new CompanyData({
    params: () => this.options(),
    load: ({ order, documentModel }) =>
      documentModel ? of(documentModel) : this.historyService.getDocument(order, false),
    reloadOn: this.historyService.onDocumentListChange(),
  });
  protected readonly document = this.loaded.value;
  protected readonly status = computed(() =>
    capitalizeFirst(getMergedStatusCaption(this.document()?.Status)),
  );
  protected readonly description = computed(() => {
    const [{ description, nextStep }, document] = [this.options(), this.document()];
    return (document?.Status?.IsTaken && nextStep) || description || document?.Description;
  });
  protected readonly details = computed(() => {
    const data = this.document()
      ?.createDetailsTable()
      .find(({ Title }) => Title === 'Данные');
    return (data?.Body ?? []) as readonly DocumentDetailRow[];
  });
}
