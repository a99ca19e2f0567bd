import { Injectable } from '@angular/core';
import { DocumentFactoryBase } from '@/documents';
import { DepositOpenDetails } from './deposit-open-details';

/** Makes the models of the applications for a deposit, wherever they show. */
@Injectable({ providedIn: 'root' })
export class DepositDocumentFactory extends DocumentFactoryBase {
  createModel(): DepositOpenDetails {
    return new DepositOpenDetails();
  }
}
