import { DocumentType, REQUEST_DOCUMENT_TYPES } from '@/documents/basic';

/** Read by the factories of other features, or by none. */
const readElsewhere: readonly DocumentType[] = [
  'request_cancel',
  'request_open_contr',
  'credit_req_lite',
  'request_close_cred_velk',
  'request_credit_tranche_velk',
  'request_lock_card_velk',
  'request_unlock_card_velk',
  'request_open_card_velk',
  'request_change_limit_velk',
  'doc_sms_inform',
  'request_paycontrol_on',
  'request_paycontrol_off',
  'cert_renew_paycontrol',
  'cert_req',
  'cert_regen_req',
  'enquiry_request',
  'request_encashment_on',
  'request_encashment_obj',
  'request_encashment_change',
  'request_encashment_coins',
  'request_encashment_recalc',
];

/** The kinds of `OrderModelFactory`. They stand apart so that the cabinet can name them without loading a model. */
export const orderKinds = REQUEST_DOCUMENT_TYPES.filter((kind) => !readElsewhere.includes(kind));
