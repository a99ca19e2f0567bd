import { inject } from '@angular/core';
import { DocumentFactoryRegistry, DocumentFormFactoryRegistry, RecallReceipts } from '@/documents/basic';
import { ModalService } from '@/ui/dialogs';
import { PaymentOrderDocumentFactory } from '@/payments/orders/document';

export function joinCabinet(): void {
  const modalService = inject(ModalService);
  inject(RecallReceipts).register(async (item) => {
    const { RecallReceiptModal } = await import('./receipt/recall-receipt-modal');
    modalService.show(RecallReceiptModal, { item }, { sheetClass: 'modal-layout_full' });
  });
  inject(DocumentFactoryRegistry).add(inject(PaymentOrderDocumentFactory));
  inject(DocumentFormFactoryRegistry).add(['doc_platpor'], () =>
    import('./payment-order-form-factory').then((m) => m.PaymentOrderFormFactory),
  );
  inject(DocumentFactoryRegistry).addLazy(['doc_platpor_curr', 'beneficiary'], () =>
    import('@/payments/currency/document').then((m) => m.CurrencyTransferDocumentFactory),
  );
  inject(DocumentFormFactoryRegistry).add(['doc_platpor_curr'], () =>
    import('@/payments/currency').then((m) => m.CurrencyTransferFormFactory),
  );
}
