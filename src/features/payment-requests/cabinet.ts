import { inject } from '@angular/core';
import { DocumentKinds } from '@/documents/basic';

export function joinCabinet(): void {
  inject(DocumentKinds).add(
    { doc_payment_request_outgoing: { page: 'operations/payment-request', path: 'PaymentReqOut' } },
    () => import('./payment-request-document-factory').then((m) => m.PaymentRequestDocumentFactory),
  );
}
