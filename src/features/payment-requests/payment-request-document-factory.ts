import { Injectable } from '@angular/core';
import { DocumentFactoryBase } from '@/documents';
import { PaymentRequestDocModel } from './payment-request-doc-model';

@Injectable({ providedIn: 'root' })
export class PaymentRequestDocumentFactory extends DocumentFactoryBase {
  createModel(): PaymentRequestDocModel {
    return new PaymentRequestDocModel();
  }
}
