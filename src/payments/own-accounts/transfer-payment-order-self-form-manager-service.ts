import { Injectable } from '@angular/core';
import { Observable, forkJoin, map, of } from 'rxjs';
import { PaymentFormSettings } from '@/documents';
import type { PaymentFormParams } from '@/documents';
import { PaymentOrderFormManagerBase } from '../orders';
import { SelfTransferFormModel } from './self-transfer-form-model';

export interface SelfTransferParams extends PaymentFormParams {
  urgentType?: string;
  includeSalaryAccs?: boolean;
}

/** Fills the form of transfers between own accounts, and carries out its buttons. */
@Injectable({ providedIn: 'root' })
export class TransferPaymentOrderSelfFormManagerService extends PaymentOrderFormManagerBase<
  SelfTransferFormModel,
  SelfTransferParams
> {
  override loadDefaultValue(form: SelfTransferFormModel, params: SelfTransferParams): void {
    super.loadDefaultValue(form, params);
    if (params.urgentType) {
      form.setPriority(params.urgentType);
    }
  }

  protected override fillModel(
    form: SelfTransferFormModel,
    { includeSalaryAccs }: SelfTransferParams,
  ): Observable<SelfTransferFormModel> {
    const { AddDepositsSelfPayment } = PaymentFormSettings.Instance.Form;
    return forkJoin({
      setup: this.loadSetup(form),
      ownAccounts: this.productService.getAccountList(),
      deposits: AddDepositsSelfPayment ? this.productService.getDeposits() : of([]),
    }).pipe(
      map(({ setup, ...targets }) => {
        form.initialize({ ...setup, ...targets, includeSalaryAccs });
        return form;
      }),
    );
  }
}
