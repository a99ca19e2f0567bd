import { Component, inject, signal } from '@angular/core';
import { firstValueFrom, map } from 'rxjs';
import { applySettings } from '@/core/settings';
import {
  DocumentDetailRow,
  DocumentIdentity,
  DocumentModelBase,
  DocumentRowKind,
  DocumentService,
  DocumentType,
} from '@/documents';
import { HistoryItemDetailTableComponent } from '@/history/views';
import { ProductService } from '@/products';
import { ClientRequestService } from '@/requests';
import { OrderModelFactory } from '@/requests/orders';
import { ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { orderPaths, sampleOrders } from './sample-orders';

/** The orders that no page makes: each is saved at the bank and read back. */
@Component({
  selector: 'vn-orders-section',
  imports: [HistoryItemDetailTableComponent, Sample, SectionPage, UiButtonComponent],
  template: `
    <vn-section title="Заявки">
      <vn-sample title="Заявки на формах банка">
        @for (type of types.value(); track type.Id) {
          <p>{{ type.Code }}: {{ type.Caption }}</p>
        }
      </vn-sample>
      @for (order of orders.value(); track order.DocType) {
        <section class="card card_pad stack" [attr.aria-label]="order.Title">
          <h2 class="text-strong">{{ order.Title }}</h2>
          @if (saved().get(order); as details) {
            <p role="status">Сохранена</p>
            <history-item-detail-table [model]="details" />
          } @else {
            <vn-ui-button type="secondary" (onClick)="save(order)">Сохранить и прочитать</vn-ui-button>
          }
        </section>
      }
    </vn-section>
  `,
})
export class OrdersSection {
  private readonly clientRequestService = inject(ClientRequestService);
  private readonly documentService = inject(DocumentService);
  private readonly productService = inject(ProductService);
  private readonly modalService = inject(ModalService);
  private readonly factory = inject(OrderModelFactory);

  protected readonly types = new CompanyData({ load: () => this.clientRequestService.clientRequestTypes() });
  protected readonly orders = new CompanyData({
    load: () => this.productService.getList().pipe(map((products) => this.read(sampleOrders(products)))),
  });
  protected readonly saved = signal(new Map<DocumentModelBase, DocumentDetailRow[]>());

  constructor() {
    applySettings({ document: { endpoints: orderPaths } });
  }

  protected async save(order: DocumentModelBase): Promise<void> {
    try {
      const { id } = await firstValueFrom(this.documentService.saveDocument(order.DocType!, order.toDto()));
      const identity = new DocumentIdentity(order.DocModule, order.DocType, `${id}`);
      const [found] = await firstValueFrom(this.documentService.getDocumentByIds(identity));
      const details = found.createDetailsTable().filter(({ Type }) => Type !== DocumentRowKind.Loader);
      this.saved.update((saved) => new Map(saved).set(order, details));
    } catch (error) {
      this.modalService.showError(error);
    }
  }

  private read(records: Partial<Record<DocumentType, object>>): DocumentModelBase[] {
    return Object.entries(records).map(([kind, record]) => {
      const order = this.factory.createModel(kind as DocumentType);
      order.fromDto(record);
      return order;
    });
  }
}
