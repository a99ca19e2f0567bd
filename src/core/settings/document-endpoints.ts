import { clientPath, optionalClientPath } from './api-paths';
import { flag, from, group, options, present, settings, truthy } from './options';

export class DocumentPaths extends options({
  ClientRestPath: clientPath(''),

  Document: clientPath(truthy('document/')),
  CreateDocument: clientPath(truthy('document/create')),
  GetDocumentActions: clientPath(truthy('document/visual/byid')),
  CopyDocument: clientPath('copy/document'),
  CancelDocument: clientPath(truthy('request/process/ul_request_cancel')),
  SendDocument: clientPath(truthy('document/send')),
  DeleteDocument: clientPath(truthy('delete/document/')),
  DeleteDocuments: clientPath(truthy('delete/document')),
  PrintDocument: clientPath(truthy('print/')),
  ImportDocument: clientPath(truthy('document/import/platpor/1c')),
  Conversion: clientPath(truthy('conversion')),

  CurrTransfer: clientPath(truthy('curr/transfer')),
  DocumentCurrBuy: clientPath(truthy('curr/buy')),
  DocumentCurrSell: clientPath(truthy('curr/sell')),
  DocumentCurrConv: clientPath(truthy('curr/conv')),
  DocTransitPayDoc: clientPath(truthy('curr/transit')),
  PaymentReqOut: clientPath(present('document/create/payment_req_out')),

  DealpassContr: clientPath(truthy('curr/dp_contr_181')),
  DpCred: clientPath(truthy('curr/dp_cred_181')),
  DpChange: clientPath(truthy('curr/dp_change_181')),
  DealpassClose181: clientPath(present('curr/dealpass_close_181')),
  DealpassRenew181: clientPath(present('curr/dp_renew_181')),
  ContractInqConf: clientPath(truthy('curr/conf_181')),
  ContractInqCurr: clientPath(truthy('curr/inquiry_181')),

  Beneficiary: clientPath(present('dic/beneficiary')),
  Mail2bank: clientPath(truthy('mail2bank')),
  AcquiringRequest: clientPath(truthy('acquiring_request')),
  ConturFocusCreate: clientPath(truthy('kontur_focus/on')),
  ConturFocusOff: clientPath(truthy('kontur_focus/off')),
  CloseAccount: clientPath('request/process/close_account'),

  OpenCredit: clientPath('open_credit'),
  OpenCustomerCredit: clientPath('tuvo/request/process/open_customer_credit'),
  CreateDeposit: clientPath(truthy('request/process/open_contr')),
  CreateDepositInfo: clientPath(truthy('')),
  CreateCredit: clientPath(truthy('document/credit_req_lite')),
  CreateCreditTranche: clientPath(truthy('document/directive_credit_tranche')),
  ClaimEarlyCredit: clientPath(present('')),
  ClaimOpenTranche: clientPath(truthy('')),
  ClaimOpenTrancheCheckDates: clientPath(truthy('')),
  CheckTrancheDate: clientPath(present('')),
  InfoSetupCredit: clientPath(present('')),

  OpenCard: clientPath(truthy('request/card/open')),
  OpenAccCard: clientPath(truthy('')),
  CorpCardAccRepl: clientPath(truthy('')),
  RequestOpenCard: clientPath(truthy('')),
  RequestOpenCardDocInfo: clientPath(truthy('')),
  BlockCardRequest: clientPath(truthy('')),
  UnblockCardRequest: clientPath(truthy('')),
  CardLimitsVelk: from('getCardLimits', clientPath(truthy(''))),
  ChangeLimitsVelk: from('changeCardLimits', clientPath(truthy(''))),
  CloseCardRequest: clientPath(truthy('')),
  ReopenCardRequest: clientPath(truthy('')),
  CardSecretWordRequest: clientPath(truthy('')),
  CardPhoneRequest: clientPath(truthy('')),
  CardExpenseLimit: clientPath(truthy('')),
  CloseAccCardRequest: clientPath(truthy('')),
  CardFundsDistribRequest: clientPath(truthy('')),
  CardAutoReissueRequest: clientPath(truthy('')),
  ServicePackageRequest: clientPath(truthy('')),
  SmsInform: clientPath(truthy('')),

  CreateNso: optionalClientPath(),
  CreateSalaryProject: optionalClientPath(),
  CreateSalaryProjectCards: optionalClientPath(),
  CreateSalaryPayroll: clientPath(truthy('payroll')),
  SalaryRegTransMoney: clientPath(truthy('')),
  SalaryRegDismissal: clientPath(truthy('')),
  EncashmentContracts: optionalClientPath(),
  AcquiringContracts: optionalClientPath(),

  AttachFile: clientPath(truthy('attachment')),
  GetAttachFile: clientPath(truthy('attachment')),
  DeleteAttachFile: clientPath(truthy('attachment')),
  /** Attachments travel as text in a JSON body instead of a multipart form. */
  AttachmentInBase64: flag(),
}) {}

export class DocumentOptionsSettings extends options({
  /** The history shows one status, merged from those of the document and of its signature. */
  UseMergedStatuses: flag(),
  UseMergedStatusesOrders: flag(),
  BtnActionsCanSign: present<readonly string[]>(['save_and_sign', 'only_save']),
  BtnActionsCanNotSign: present<readonly string[]>(['only_save']),
  /** Forms offer signing only to those whose certificates allow it. */
  CheckCertificateList: flag(),
  ShowModalErrrorSend: flag(),
  TransferAgreeRulesValue: flag(true),
}) {}

export const DocumentEndpoints = settings('document', {
  EndPoints: group('endpoints', DocumentPaths),
  DocumentOptions: group('basic', DocumentOptionsSettings),
});
