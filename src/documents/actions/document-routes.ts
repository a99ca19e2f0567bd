import { ErrorModel } from '@/core/http';
import { ContragentType } from '../payees/contragent-type';
import { DocumentType } from '../kinds/document-type';
import { DocumentModelBase } from '../models/document-model-base';

/** What a form does with the document that it is opened for. */
export type FormMode = 'repeat' | 'update' | 'template';

/** The form page of a ruble payment, below /cabinet/operations and /cabinet/template/create. */
export function paymentOrderPage(payee?: ContragentType): string {
  switch (payee) {
    case ContragentType.SELF:
      return 'my-accounts';
    case ContragentType.TAMOZH:
      return 'payment-order-budget/tamozh';
    case ContragentType.NALOG:
    case ContragentType.BUDGET:
    case ContragentType.GIS_GMP:
    case ContragentType.NALOG_THIRD_PARTY:
      return 'payment-order-budget/nalog';
    default:
      return 'payment-order-rub';
  }
}

/** A document whose page depends on more than its kind. */
export interface RoutedDocument extends DocumentModelBase {
  readonly CorrType?: ContragentType;
  /** The kind of a client's request. */
  readonly TypeCode?: string;
}

const pages: Partial<Record<DocumentType, string>> = {
  inq_curr_181: 'currency-control/curr',
  inq_conf_181: 'currency-control/conf',
  dealpass_contr_181: 'currency-control/create/debit',
  dealpass_cred_181: 'currency-control/create/credit',
  doc_transit_pay_doc: 'currency-control/transit',
  dealpass_renew_181: 'currency-control/renew',
  dealpass_close_181: 'currency-control/close',
  doc_currbuy: 'currency-exchange/buy',
  doc_currsell: 'currency-exchange/sell',
  doc_platpor_curr: 'operations/payment-order-curr',
  doc_payment_request_outgoing: 'operations/payment-request',
  request_credit_tranche_velk: 'credit/claim/tranche',
  ...(DEVELOPER_TOOLS && { enquiry_request: 'sample-document' }),
};

const clientRequestPages: Readonly<Record<string, string | undefined>> = {
  reqAQR: 'acquiring/connection',
  reqSP: 'salary-project',
};

/** The page with the form of a document; none for kinds that can't be opened in a form. */
export function getPaymentParams(
  document: RoutedDocument,
  mode: FormMode = 'repeat',
  id = document.Id,
): string[] | undefined {
  const page = pageOf(document);
  return page && id ? ['/cabinet', ...page.split('/'), mode, id] : undefined;
}

/** The page on which the user pays by a template. Fails for kinds of payment that this app has no form for. */
export function getTemplatePaymentPage(payment: RoutedDocument | undefined, templateId: string): string[] {
  const page = payment && getPaymentParams(payment, 'template', templateId);
  if (!page) {
    throw ErrorModel.create('Платеж по этому шаблону нельзя создать в приложении');
  }
  return page;
}

function pageOf({ DocType, CorrType, TypeCode }: RoutedDocument): string | undefined {
  switch (DocType) {
    case undefined:
      return undefined;
    case 'doc_platpor':
      return `operations/${paymentOrderPage(CorrType)}`;
    case 'client_request':
      return clientRequestPages[TypeCode ?? ''];
    default:
      return pages[DocType];
  }
}
