import { Injectable } from '@angular/core';
import { DocumentFormManagerBase } from '@/documents';
import { EarlyRepaymentFormModel } from './early-repayment-form-model';

@Injectable({ providedIn: 'root' })
export class EarlyRepaymentFormManager extends DocumentFormManagerBase<EarlyRepaymentFormModel> {
  protected override readonly UseDeleteOnCancel = true;
}
