import { Injectable } from '@angular/core';
import { DocumentFactoryBase, DocumentModelBase, DocumentType } from '@/documents';
import { EarlyRepaymentClaimModel } from '../early-repayment/early-repayment-claim-model';
import { CreditOpenApplicationModel } from '../request/credit-open-application-model';
import { CreditRequestDocumentModel } from '../request/credit-request-document-model';
import { CreditTrancheClaimModel } from '../tranche/credit-tranche-claim-model';

@Injectable({ providedIn: 'root' })
export class CreditDocumentFactory extends DocumentFactoryBase {
  createModel(kind: DocumentType): DocumentModelBase {
    switch (kind) {
      case 'request_close_cred_velk':
        return new EarlyRepaymentClaimModel();
      case 'request_credit_tranche_velk':
        return new CreditTrancheClaimModel();
      case 'credit_req_lite':
        return new CreditRequestDocumentModel();
      default:
        return new CreditOpenApplicationModel();
    }
  }
}
