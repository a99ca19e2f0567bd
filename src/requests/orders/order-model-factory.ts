/*
 * Maps a document kind to the model that reads it. The table holds functions, so a new model is
 * made on each call and records don't share state through it. The factory returns the model
 * unfilled, and `fromDto` then gives it a record. A kind that isn't in the table still gets a
 * model, the general one for orders.
 */
import { Injectable } from '@angular/core';
import { DocumentFactoryBase, DocumentModelBase, DocumentType, OrderDocumentModel } from '@/documents';
import { AcquiringRequestModel } from './acquiring-request-model';
import { BusinessCardRequest } from './business-card-request';
import { CardRequest } from './card-request';
import { CardRequestTitles } from './card-request-titles';
import { CashWithdrawalRequestModel } from './cash-withdrawal-request-model';
import { CorpCardFundsRequest } from './corp-card-funds-request';
import { CreditTrancheRequest } from './credit-tranche-request';
import { DepositReturnRequest, NsoRequest } from './deposit-orders';
import { EmployeeCardsRequest, SalaryPackageRequest } from './salary-orders';
import {
  CounterpartyCheckOffRequest,
  CounterpartyCheckOnRequest,
  ServicePackageRequest,
} from './service-orders';

/**
 * The card kinds at the end come from `CardRequestTitles`, so a kind added there is served without
 * a change here. A kind listed there twice, such as `card_block_request`, ends up as one entry,
 * and `CardRequest` tells its two actions apart by the record.
 */
const models: Partial<Record<DocumentType, () => DocumentModelBase>> = {
  early_deposit_return: () => new DepositReturnRequest('early_deposit_return'),
  partial_deposit_return: () => new DepositReturnRequest('partial_deposit_return'),
  change_details_return_deposit: () => new DepositReturnRequest('change_details_return_deposit'),
  request_nso: () => new NsoRequest(),
  directive_credit_tranche: () => new CreditTrancheRequest(),
  service_package_request: () => new ServicePackageRequest(),
  request_kontur_focus_on: () => new CounterpartyCheckOnRequest(),
  request_kontur_focus_off: () => new CounterpartyCheckOffRequest(),
  salary_package_req: () => new SalaryPackageRequest(),
  salary_employee_card_req: () => new EmployeeCardsRequest(),
  // This kind and the next share a class, so the kind has to be passed on for the model to know
  // which it is.
  open_card_request: () => new BusinessCardRequest('open_card_request'),
  open_acc_card_request: () => new BusinessCardRequest('open_acc_card_request'),
  corp_card_acc_repl: () => new CorpCardFundsRequest(),
  cash_order: () => new CashWithdrawalRequestModel(),
  acquiring_request: () => new AcquiringRequestModel(),
  ...Object.fromEntries(CardRequestTitles.map(([, kind]) => [kind, () => new CardRequest(kind)])),
};

/** Reads the orders that no feature has a factory for. */
@Injectable({ providedIn: 'root' })
export class OrderModelFactory extends DocumentFactoryBase {
  createModel(kind: DocumentType): DocumentModelBase {
    // `acquiring_contract`, for one, has no entry and becomes a plain order called 'Заявка'.
    return models[kind]?.() ?? new OrderDocumentModel(kind);
  }
}
