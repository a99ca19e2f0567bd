import { Injectable } from '@angular/core';
import { DocumentFactoryBase } from '@/documents/basic';
import { PaymentOrderModelBase } from './payment-order-model';

@Injectable({ providedIn: 'root' })
export class PaymentOrderDocumentFactory extends DocumentFactoryBase {
  readonly Types = ['doc_platpor'] as const;

  createModel(): PaymentOrderModelBase {
    return new PaymentOrderModelBase();
  }
}
