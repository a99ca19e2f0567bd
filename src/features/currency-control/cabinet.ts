import { inject } from '@angular/core';
import { DocumentKinds } from '@/documents/basic';

export function joinCabinet(): void {
  inject(DocumentKinds).add(
    {
      dealpass_contr_181: { page: 'currency-control/create/debit', path: 'DealpassContr' },
      dealpass_cred_181: { page: 'currency-control/create/credit', path: 'DpCred' },
      dealpass_close_181: { page: 'currency-control/close', path: 'DealpassClose181' },
      dealpass_renew_181: { page: 'currency-control/renew', path: 'DealpassRenew181' },
      inq_curr_181: { page: 'currency-control/curr', path: 'ContractInqCurr' },
      inq_conf_181: { page: 'currency-control/conf', path: 'ContractInqConf' },
      doc_transit_pay_doc: { page: 'currency-control/transit', path: 'DocTransitPayDoc' },
      // The bank's notices, and an older application for changes, are only shown.
      transfer_to_transit: {},
      receipt_non_residents: {},
      dealpass_change_181: { path: 'DpChange' },
    },
    () => import('./currency-control-document-factory').then((m) => m.CurrencyControlDocumentFactory),
  );
}
