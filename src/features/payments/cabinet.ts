import { inject } from '@angular/core';
import {
  DocumentFormFactoryRegistry,
  DocumentKinds,
  RecallReceipts,
  paymentOrderPage,
} from '@/documents/basic';
import { ModalService } from '@/ui/dialogs';
import { PaymentOrderDocumentFactory } from '@/payments/orders/document';

export function joinCabinet(): void {
  const modalService = inject(ModalService);
  inject(RecallReceipts).register(async (item) => {
    const { RecallReceiptModal } = await import('./receipt/recall-receipt-modal');
    modalService.show(RecallReceiptModal, { item }, { sheetClass: 'modal-layout_full' });
  });
  const kinds = inject(DocumentKinds);
  kinds.add(
    {
      doc_platpor: {
        page: ({ CorrType }) => `operations/${paymentOrderPage(CorrType)}`,
        path: 'CreateDocument',
      },
    },
    async () => PaymentOrderDocumentFactory,
  );
  kinds.add(
    {
      doc_platpor_curr: { page: 'operations/payment-order-curr', path: 'CurrTransfer' },
      beneficiary: { path: 'Beneficiary' },
    },
    () => import('@/payments/currency/document').then((m) => m.CurrencyTransferDocumentFactory),
  );
  inject(DocumentFormFactoryRegistry).add(['doc_platpor'], () =>
    import('./payment-order-form-factory').then((m) => m.PaymentOrderFormFactory),
  );
  inject(DocumentFormFactoryRegistry).add(['doc_platpor_curr'], () =>
    import('@/payments/currency').then((m) => m.CurrencyTransferFormFactory),
  );
}
