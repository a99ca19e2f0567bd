import { Injectable } from '@angular/core';
import { DocumentFactoryBase, DocumentType } from '@/documents';
import { DepositOpenDetails } from './deposit-open-details';

/** Makes the models of the applications for a deposit, wherever they show. */
@Injectable({ providedIn: 'root' })
export class DepositDocumentFactory extends DocumentFactoryBase {
  readonly Types: readonly DocumentType[] = ['request_open_contr'];

  createModel(): DepositOpenDetails {
    return new DepositOpenDetails();
  }
}
