import { Injectable, inject } from '@angular/core';
import { DocumentFormFactory } from '@/documents';
import { CurrencyTransferFormHostComponent } from './currency-transfer-form-host';
import { CurrencyTransferFormModel } from './currency-transfer-form-model';
import { TransferPaymentOrderCurrFormManagerService } from './transfer-payment-order-curr-form-manager-service';

@Injectable({ providedIn: 'root' })
export class CurrencyTransferFormFactory extends DocumentFormFactory {
  private readonly manager = inject(TransferPaymentOrderCurrFormManagerService);

  getFormForDocument() {
    return CurrencyTransferFormHostComponent;
  }

  getFormManager() {
    return this.manager;
  }

  createForm() {
    return new CurrencyTransferFormModel();
  }
}
