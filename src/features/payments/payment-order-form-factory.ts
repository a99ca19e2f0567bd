import { Injectable, inject } from '@angular/core';
import { ContragentType, DocumentFormFactory, PaymentFormSettings } from '@/documents';
import type { DocumentModelBase } from '@/documents';
import {
  TransferPaymentOrderFormComponent,
  TransferPaymentOrderFormManagerService,
  TransferPaymentOrderFormModel,
  setFormClassic,
} from '@/payments/forms';
import { PaymentOrderModelBase } from '@/payments/orders';
import {
  SelfTransferFormModel,
  TransferPaymentOrderSelfFormManagerService,
  TransferSelfFormComponent,
} from '@/payments/own-accounts';

/** The forms of payment orders in rubles: one for transfers between own accounts, one for all others. */
@Injectable({ providedIn: 'root' })
export class PaymentOrderFormFactory extends DocumentFormFactory {
  private readonly manager = inject(TransferPaymentOrderFormManagerService);
  private readonly selfManager = inject(TransferPaymentOrderSelfFormManagerService);

  getFormForDocument(document: DocumentModelBase) {
    return isSelfTransfer(document) ? TransferSelfFormComponent : TransferPaymentOrderFormComponent;
  }

  getFormManager(document: DocumentModelBase) {
    return isSelfTransfer(document) ? this.selfManager : this.manager;
  }

  createForm(document: DocumentModelBase) {
    if (isSelfTransfer(document)) {
      return new SelfTransferFormModel();
    }
    setFormClassic(false);
    return new TransferPaymentOrderFormModel();
  }
}

function isSelfTransfer(document: DocumentModelBase): boolean {
  return (
    PaymentFormSettings.Instance.Form.UseCorrTypeSelf &&
    document instanceof PaymentOrderModelBase &&
    document.CorrType === ContragentType.SELF
  );
}
