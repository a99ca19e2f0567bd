import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';

export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(['doc_payment_request_outgoing'], () =>
    import('./payment-request-document-factory').then((m) => m.PaymentRequestDocumentFactory),
  );
}
