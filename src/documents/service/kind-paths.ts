import { DocumentEndpoints } from '@/core/settings';
import { DocumentType } from '../kinds/document-type';

type Endpoint = {
  [
    Name in keyof typeof DocumentEndpoints.Instance.EndPoints
  ]: (typeof DocumentEndpoints.Instance.EndPoints)[Name] extends string ? Name : never;
}[keyof typeof DocumentEndpoints.Instance.EndPoints];

/** Where kinds are saved: an endpoint, and what follows it. The others are saved at `CreateDocument/<kind>`. */
const routes: Partial<Record<DocumentType, Endpoint | readonly [endpoint: Endpoint, suffix: string]>> = {
  doc_platpor: 'CreateDocument',
  doc_pay_selffree: ['CreateDocument', '/selffree'],
  doc_pay_transfer_rur: ['CreateDocument', '/pay_transfer_rur'],
  doc_pay_transfer_curr: ['CreateDocument', '/pay_transfer_curr'],
  transfer_by_phone: ['CreateDocument', '/pay_transfer_rur'],
  doc_payment_request_outgoing: 'PaymentReqOut',

  doc_platpor_curr: 'CurrTransfer',
  doc_currbuy: 'DocumentCurrBuy',
  doc_currsell: 'DocumentCurrSell',
  doc_platpor_conv: 'DocumentCurrConv',
  doc_transit_pay_doc: 'DocTransitPayDoc',

  dealpass_contr_181: 'DealpassContr',
  dealpass_cred_181: 'DpCred',
  dealpass_change_181: 'DpChange',
  dealpass_close_181: 'DealpassClose181',
  dealpass_renew_181: 'DealpassRenew181',
  inq_conf_181: 'ContractInqConf',
  inq_curr_181: 'ContractInqCurr',

  cash_order: ['Document', 'cashorder'],
  early_deposit_return: ['Document', 'earlydepositreturn'],
  partial_deposit_return: ['Document', 'partialdepositreturn'],
  change_details_return_deposit: ['Document', 'changedetailsreturndeposit'],
  enquiry_request: ['Document', 'enquiry_req'],
  request_encashment_on: ['Document', 'encashment/on/create'],
  request_encashment_obj: ['Document', 'encashment/obj/create'],
  request_encashment_change: ['Document', 'encashment/change/create'],
  request_encashment_coins: ['Document', 'encashment/coins/create'],
  request_encashment_recalc: ['Document', 'encashment/recalc/create'],

  request_open_contr: 'CreateDeposit',
  request_close_acc: 'CloseAccount',
  request_nso: 'CreateNso',

  open_customer_credit: 'OpenCustomerCredit',
  request_open_credit: 'OpenCredit',
  open_credit_info: 'InfoSetupCredit',
  credit_req_lite: 'CreateCredit',
  directive_credit_tranche: 'CreateCreditTranche',
  request_close_cred_velk: 'ClaimEarlyCredit',
  request_credit_tranche_velk: 'ClaimOpenTranche',
  check_tranche_date: 'CheckTrancheDate',

  open_card_request: 'OpenCard',
  open_acc_card_request: 'OpenAccCard',
  request_open_card_ul: 'RequestOpenCard',
  request_open_card_velk: 'RequestOpenCard',
  request_lock_card_velk: 'BlockCardRequest',
  request_unlock_card_velk: 'UnblockCardRequest',
  request_change_limit_velk: 'ChangeLimitsVelk',
  card_block_request: 'BlockCardRequest',
  card_close_request: 'CloseCardRequest',
  reopen_card_request: 'ReopenCardRequest',
  card_secret_word_request: 'CardSecretWordRequest',
  card_phone_request: 'CardPhoneRequest',
  card_expense_limit: 'CardExpenseLimit',
  card_funds_distrib_request: 'CardFundsDistribRequest',
  card_auto_reissue_request: 'CardAutoReissueRequest',
  close_acc_card_request: 'CloseAccCardRequest',
  corp_card_acc_repl: 'CorpCardAccRepl',

  salary_package_req: 'CreateSalaryProject',
  salary_employee_card_req: 'CreateSalaryProjectCards',
  payroll: 'CreateSalaryPayroll',
  salary_reg_trans_money: 'SalaryRegTransMoney',
  salary_reg_dismissal: 'SalaryRegDismissal',

  acquiring_request: 'AcquiringRequest',
  beneficiary: 'Beneficiary',
  doc_sms_inform: 'SmsInform',
  mail2bank: 'Mail2bank',
  request_kontur_focus_on: 'ConturFocusCreate',
  request_kontur_focus_off: 'ConturFocusOff',
  service_package_request: 'ServicePackageRequest',
};

/** Where documents of a kind are saved. Kinds that the bank hasn't configured have no path: requests refuse them. */
export function getDocTypeString(kind: DocumentType): string {
  const route = routes[kind] ?? (['CreateDocument', `/${kind}`] as const);
  const [endpoint, suffix] = typeof route === 'string' ? [route, ''] : route;
  return DocumentEndpoints.Instance.EndPoints[endpoint] + suffix;
}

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
