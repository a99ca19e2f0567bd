import { Injectable } from '@angular/core';
import { DocumentFactoryBase, DocumentModelBase, DocumentType } from '@/documents';
import { BeneficiaryModel } from './beneficiary-model';
import { CurrencyTransferModel } from './currency-transfer-model';

@Injectable({ providedIn: 'root' })
export class CurrencyTransferDocumentFactory extends DocumentFactoryBase {
  readonly Types = ['doc_platpor_curr', 'beneficiary'] as const;

  createModel(kind: DocumentType): DocumentModelBase {
    return kind === 'beneficiary' ? new BeneficiaryModel() : new CurrencyTransferModel();
  }
}
