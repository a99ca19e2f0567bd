import { Injectable } from '@angular/core';
import { DocumentFactoryBase } from '@/documents/basic';
import { PaymentOrderModelBase } from './payment-order-model';

@Injectable({ providedIn: 'root' })
export class PaymentOrderDocumentFactory extends DocumentFactoryBase {
  createModel(): PaymentOrderModelBase {
    return new PaymentOrderModelBase();
  }
}
