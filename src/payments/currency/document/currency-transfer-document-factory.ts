import { Injectable } from '@angular/core';
import { DocumentFactoryBase, DocumentModelBase, DocumentType } from '@/documents';
import { BeneficiaryModel } from './beneficiary-model';
import { CurrencyTransferModel } from './currency-transfer-model';

@Injectable({ providedIn: 'root' })
export class CurrencyTransferDocumentFactory extends DocumentFactoryBase {
  createModel(kind: DocumentType): DocumentModelBase {
    return kind === 'beneficiary' ? new BeneficiaryModel() : new CurrencyTransferModel();
  }
}
