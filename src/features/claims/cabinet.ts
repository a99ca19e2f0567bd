import { inject } from '@angular/core';
import { DocumentKinds } from '@/documents/basic';

/** The forms of client's requests, by the type of request. */
const requestPages: Readonly<Record<string, string | undefined>> = {
  reqAQR: 'acquiring/connection',
  reqSP: 'salary-project',
};

export function joinCabinet(): void {
  const kinds = inject(DocumentKinds);
  kinds.add({ client_request: { page: ({ TypeCode }) => requestPages[TypeCode ?? ''] } }, () =>
    import('@/requests').then((m) => m.ClientRequestDocumentFactory),
  );
  // Orders that other features have no model for. They are only read here.
  kinds.add(
    {
      cash_order: { path: ['Document', 'cashorder'] },
      early_deposit_return: { path: ['Document', 'earlydepositreturn'] },
      partial_deposit_return: { path: ['Document', 'partialdepositreturn'] },
      change_details_return_deposit: { path: ['Document', 'changedetailsreturndeposit'] },
      request_nso: { path: 'CreateNso' },
      directive_credit_tranche: { path: 'CreateCreditTranche' },
      check_tranche_date: { path: 'CheckTrancheDate' },
      salary_package_req: { path: 'CreateSalaryProject' },
      salary_employee_card_req: { path: 'CreateSalaryProjectCards' },
      acquiring_request: { path: 'AcquiringRequest' },
      acquiring_contract: {},
      encashment_contract: {},
      request_kontur_focus_on: { path: 'ConturFocusCreate' },
      request_kontur_focus_off: { path: 'ConturFocusOff' },
      service_package_request: { path: 'ServicePackageRequest' },
      request_activate_loyalty: {},
      request_lock_card: {},
      request_unlock_card: {},
      open_card_request: { path: 'OpenCard' },
      open_acc_card_request: { path: 'OpenAccCard' },
      card_block_request: { path: 'BlockCardRequest' },
      card_close_request: { path: 'CloseCardRequest' },
      reopen_card_request: { path: 'ReopenCardRequest' },
      card_secret_word_request: { path: 'CardSecretWordRequest' },
      card_phone_request: { path: 'CardPhoneRequest' },
      card_expense_limit: { path: 'CardExpenseLimit' },
      card_funds_distrib_request: { path: 'CardFundsDistribRequest' },
      card_auto_reissue_request: { path: 'CardAutoReissueRequest' },
      close_acc_card_request: { path: 'CloseAccCardRequest' },
      corp_card_acc_repl: { path: 'CorpCardAccRepl' },
    },
    () => import('@/requests/orders').then((m) => m.OrderModelFactory),
  );
}
