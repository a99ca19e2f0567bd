import { Injectable } from '@angular/core';
import { Observable, map } from 'rxjs';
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
    return this.loadSetup(form).pipe(
      map((setup) => {
        form.initialize({ ...setup, includeSalaryAccs });
        return form;
      }),
    );
  }
}
