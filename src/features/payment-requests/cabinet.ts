import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';

/** Registers what the rest of the cabinet needs of this feature. It loads no page. */
export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(['doc_payment_request_outgoing'], () =>
    import('./payment-request-document-factory').then((m) => m.PaymentRequestDocumentFactory),
  );
}
