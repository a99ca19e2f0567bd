import { Injectable, inject } from '@angular/core';
import { firstValueFrom, map, timeout } from 'rxjs';
import { DocumentFactoryBase, DocumentModelBase, DocumentService, DocumentType } from '@/documents';
import type { AccountModel } from '@/products';
import { DataService } from '@/user';
import { ContractRenewModel } from './change/contract-renew-model';
import { ConfirmingDocumentsInfoModel } from './confirming-documents/confirming-documents-info-model';
import { ContractDeregistrationModel } from './deregistration/contract-deregistration-model';
import { CurrencyReceiptNoticeModel } from './notices/currency-receipt-notice-model';
import { CurrencyOperationInfoModel } from './operations/currency-operation-info-model';
import { applicationWith } from './records/application-model';
import {
  ContractDetailsModel,
  CreditAgreementDetailsModel,
} from './registration/contract-registration-model';
import { TransitOrderModel } from './transit/transit-order-model';

const Application = applicationWith({});

const models: Partial<Record<DocumentType, () => DocumentModelBase>> = {
  transfer_to_transit: () => new CurrencyReceiptNoticeModel('transfer_to_transit'),
  receipt_non_residents: () => new CurrencyReceiptNoticeModel('receipt_non_residents'),
  inq_conf_181: () => new ConfirmingDocumentsInfoModel(),
  inq_curr_181: () => new CurrencyOperationInfoModel(),
  dealpass_contr_181: () => new ContractDetailsModel(),
  dealpass_cred_181: () => new CreditAgreementDetailsModel(),
  dealpass_renew_181: () => new ContractRenewModel(),
  dealpass_close_181: () => new ContractDeregistrationModel(),
  // An older application for changes, which the app only shows.
  dealpass_change_181: () =>
    new Application('dealpass_change_181', 'Заявление на изменение контракта/кредитного договора'),
};

/** Longer than this, in ms, a list of documents doesn't wait for the accounts: better without a sum than not at all. */
const patience = 5000;

@Injectable({ providedIn: 'root' })
export class CurrencyControlDocumentFactory extends DocumentFactoryBase {
  private readonly documentService = inject(DocumentService);
  private readonly dataService = inject(DataService);
  private transitAccounts: readonly AccountModel[] = [];

  createModel(kind: DocumentType): DocumentModelBase {
    return kind === 'doc_transit_pay_doc' ? new TransitOrderModel(this.transitAccounts) : models[kind]!();
  }

  /** Only the bank's setup of a transit order lists the accounts that such orders name. */
  override async prepare(kind: DocumentType): Promise<void> {
    if (kind === 'doc_transit_pay_doc') {
      const accounts = this.dataService.runCached({ key: 'TRANSIT_ACCOUNTS' }, () =>
        this.documentService.getAffordableProducts(kind).pipe(map(({ DebitAccounts }) => DebitAccounts)),
      );
      this.transitAccounts = await firstValueFrom(accounts.pipe(timeout(patience))).catch(() => []);
    }
  }
}
