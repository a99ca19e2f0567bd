import { Injectable } from '@angular/core';
import { DocumentFactoryBase } from '@/documents';
import { PaymentRequestDocModel } from './payment-request-doc-model';

@Injectable({ providedIn: 'root' })
export class PaymentRequestDocumentFactory extends DocumentFactoryBase {
  readonly Types = ['doc_payment_request_outgoing'] as const;

  createModel(): PaymentRequestDocModel {
    return new PaymentRequestDocModel();
  }
}
