import { DateUtils } from '@/core/utilities';
import type { DocumentType } from '@/documents';
import type { ProductListModel } from '@/products';

/** The paths that the built-in settings leave unset, as the stand-in bank has them. */
export const orderPaths = {
  createNso: 'order/request_nso',
  servicePackageRequest: 'order/service_package_request',
  createSalaryProject: 'order/salary_package_req',
  createSalaryProjectCards: 'order/salary_employee_card_req',
  openAccCard: 'order/open_acc_card_request',
  closeCardRequest: 'order/card_close_request',
  reopenCardRequest: 'order/reopen_card_request',
  cardSecretWordRequest: 'order/card_secret_word_request',
  cardAutoReissueRequest: 'order/card_auto_reissue_request',
  cardPhoneRequest: 'order/card_phone_request',
  cardExpenseLimit: 'order/card_expense_limit',
  closeAccCardRequest: 'order/close_acc_card_request',
  cardFundsDistribRequest: 'order/card_funds_distrib_request',
  corpCardAccRepl: 'order/corp_card_acc_repl',
};

/** An order of each kind about the company's first products, written as the bank would send it. */
export function sampleOrders(products: ProductListModel): Partial<Record<DocumentType, object>> {
  const [account] = products.Accounts;
  const accId = account?.Id;
  const card = { accId: products.Cards[0]?.Id };
  const cardAccount = { accId: products.Accounts.find(({ Type }) => Type === '7')?.Id };
  const deposit = { accNumber: products.Deposits[0]?.Number, endAccId: accId, endAccNumber: account?.Number };
  const inDays = (days: number) => DateUtils.toIsoDate(DateUtils.addDays(new Date(), days));
  const holder = { ownerFullname: 'Орлов Иван Ильич', ownerDocNum: '123456', ownerSecretWord: 'ландыш' };
  return {
    early_deposit_return: deposit,
    partial_deposit_return: { ...deposit, amount: 25_000 },
    change_details_return_deposit: deposit,
    request_nso: {
      accId,
      amount: 500_000,
      currCode: 'RUR',
      dateStart: inDays(0),
      dateEnd: inDays(90),
      rate: 7.5,
    },
    directive_credit_tranche: {
      creditLinesId: products.CreditLines[0]?.Id,
      amount: 100_000,
      issueDate: inDays(3),
    },
    service_package_request: { accId, actionChoice: 2, servicePackageIdOld: 1, servicePackageIdNew: 2 },
    request_kontur_focus_on: { accId, agreeRules: true },
    request_kontur_focus_off: { agreeRules: true },
    salary_package_req: { accId, clientCount: 25, wageFund: 1_500_000, responsibleEmployee: 'Иванова А. С.' },
    salary_employee_card_req: { employees: { surname: 'Орлов', name: 'Иван', cardType: 'МИР' } },
    open_card_request: { accId, paymentSystem: 'МИР', cardType: 'Бизнес', ownerIsResident: true, ...holder },
    open_acc_card_request: { accId, businessCardAcc: 'новый', businessCardCurr: 'рубли' },
    card_close_request: { ...card, closeDate: inDays(10) },
    card_block_request: { ...card, blockAction: 0, blockReason: 1 },
    reopen_card_request: { ...card, reason: 2, isNewPin: true, isNewDate: false },
    card_secret_word_request: { ...card, secretWord: 'ландыш' },
    card_auto_reissue_request: { ...card, isAutoReissue: true },
    card_phone_request: { ...card, smsPhone: '79161234567', smsWhoInform: 2 },
    card_expense_limit: { ...card, limitAction: 1, cardSumDay: 30_000 },
    close_acc_card_request: cardAccount,
    card_funds_distrib_request: cardAccount,
    corp_card_acc_repl: { accId, accCardId: cardAccount.accId, cards: { cardId: card.accId, amount: 5000 } },
    cash_order: { accId, amount: 50_000, issueDate: inDays(2), officeCode: '0120' },
    acquiring_request: {
      acquiringType: 7,
      outlet: { contactSecondname: 'Орлов', contactPhone: '79161234567' },
    },
  };
}
