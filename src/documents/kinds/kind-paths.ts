import { DocumentEndpoints } from '@/core/settings';
import { DocumentType } from './document-type';

type Endpoints = typeof DocumentEndpoints.Instance.EndPoints;
type Endpoint = { [Name in keyof Endpoints]: Endpoints[Name] extends string ? Name : never }[keyof Endpoints];

/** Where a kind is saved: an endpoint, and what follows it. */
export type SavePath = Endpoint | readonly [endpoint: Endpoint, suffix: string];

/** Where the kinds are saved that no feature of a release has. */
export const otherPaths: Partial<Record<DocumentType, SavePath>> = {
  doc_pay_selffree: ['CreateDocument', '/selffree'],
  doc_pay_transfer_rur: ['CreateDocument', '/pay_transfer_rur'],
  doc_pay_transfer_curr: ['CreateDocument', '/pay_transfer_curr'],
  transfer_by_phone: ['CreateDocument', '/pay_transfer_rur'],
  doc_platpor_conv: 'DocumentCurrConv',
  request_encashment_on: ['Document', 'encashment/on/create'],
  request_encashment_obj: ['Document', 'encashment/obj/create'],
  request_encashment_change: ['Document', 'encashment/change/create'],
  request_encashment_coins: ['Document', 'encashment/coins/create'],
  request_encashment_recalc: ['Document', 'encashment/recalc/create'],
  enquiry_request: ['Document', 'enquiry_req'],
  request_close_acc: 'CloseAccount',
  open_customer_credit: 'OpenCustomerCredit',
  request_open_credit: 'OpenCredit',
  open_credit_info: 'InfoSetupCredit',
  request_open_card_ul: 'RequestOpenCard',
};

type Setup = readonly [method: 'GET' | 'POST', suffix: string];

const setups: Partial<Record<DocumentType, Setup>> = {
  open_credit_info: ['GET', ''],
  request_open_credit: ['GET', '/info/setup'],
  change_details_return_deposit: ['GET', '/info/setup'],
  early_deposit_return: ['GET', '/info/setup'],
  partial_deposit_return: ['GET', '/info/setup'],
  request_open_contr: ['GET', '/info/products'],
  doc_pay_transfer_curr: ['GET', '/info/products'],
  cash_order: ['GET', '/info/products'],
};

/** How the products and settings of a kind are asked for. */
export function getSetupRequest(kind: DocumentType): Setup {
  return setups[kind] ?? ['POST', ''];
}
