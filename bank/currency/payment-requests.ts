/*
 * Describes a demand by which the company collects rubles from a payer. The fields are checked
 * first, completing then fills in the requisites of both parties, and execution reads the parties
 * back from the saved document. Money moves towards the company, so no balance is tested, and a
 * payer with an account at this bank is treated as having refused.
 */
import type { Bank } from '../bank.ts';
import { russianBanks } from '../core/banks.ts';
import type { DocumentKind, Fields } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { partyOf, requisites } from '../core/parties.ts';
import { isAccountOf } from '../core/requisites.ts';
import { Users } from '../core/users.ts';
import { isTaxNumber } from '../payments/payment-orders.ts';
import { Accounts } from '../products/accounts.ts';
import { isAmount, paymentAccounts, refuseMistakes, textsOf } from './order-checks.ts';

/**
 * The payment condition under which a term for acceptance must be given, in digits.
 */
const withAcceptance = '2';

/** The company's demands for payment; their "corr" keys name the payer. Payers at other banks always pay. */
export function paymentRequests(bank: Bank): DocumentKind {
  const accountOf = (companyId: string, { accId }: Fields) =>
    bank.get(Accounts).find(companyId, `${accId ?? ''}`);
  // Gives undefined for an unknown BIK. The check turns that into a refusal, while complete leaves
  // the bank's name and account undefined.
  const bankOf = ({ corrBankBik }: Fields) => russianBanks.find(({ bik }) => bik === corrBankBik);

  return {
    title: 'Платёжное требование',
    recallable: true,

    setup: (companyId) => ({
      accIdProducts: { accounts: paymentAccounts(bank, companyId).all },
      docSettings: [],
    }),

    check: (fields, companyId) => {
      // Texts come trimmed, so a field of blanks counts as missing.
      const text = textsOf(fields);
      const account = accountOf(companyId, fields);
      // All conditions are worked out first and the first true one is reported, so their order
      // decides which message is seen. A payer's INN of '0' is accepted in place of a tax number.
      refuseMistakes(bank, companyId, [
        [account.currency !== 'RUR', 'Зачисление возможно только на рублевый счет'],
        [!isAmount(fields['amount']), 'Сумма указана неверно'],
        [!text('corrFullname'), 'Не указан плательщик'],
        [text('corrInn') !== '0' && !isTaxNumber(text('corrInn')), 'ИНН плательщика указан неверно'],
        [!bankOf(fields), 'БИК банка плательщика не найден в справочнике'],
        [
          !isAccountOf(text('corrBankBik'), text('corrAccNumber')),
          'Счет плательщика не соответствует БИК банка',
        ],
        [text('corrAccNumber') === account.number, 'Счета плательщика и получателя совпадают'],
        [!text('description'), 'Не указано назначение платежа'],
        [
          text('payCondition') === withAcceptance && !/^\d+$/.test(text('acceptTerm')),
          'Не указан срок для акцепта',
        ],
      ]);
    },

    // The company stands as the payee under plain keys and the payer under "corr" keys. Execution
    // reads them with the prefixes '' and 'corr', so both places must keep to this.
    complete: (fields, companyId) => {
      const text = textsOf(fields);
      const { id, number } = accountOf(companyId, fields);
      const { name, inn } = bank.get(Users).company(companyId)!;
      const payer = {
        name: text('corrFullname'),
        inn: text('corrInn'),
        kpp: text('corrKpp'),
        account: text('corrAccNumber'),
        bankBik: text('corrBankBik'),
        bankName: bankOf(fields)?.name,
        bankCorrAccount: bankOf(fields)?.corrAccount,
      };
      return {
        ...requisites({ name, inn, kpp: text('kpp'), account: number }, payer, id),
        acceptTerm: fields['acceptTerm'],
      };
    },

    execute: (request) => {
      const payer = partyOf(request, 'corr');
      // The search covers the accounts of all companies, including other accounts of the
      // requester. Such a request is declined with this text, and nothing is booked.
      if (bank.get(Accounts).accounts.some(({ number }) => number === payer.account)) {
        return 'Плательщик не дал согласия на списание';
      }
      // No separate credited sum is given, since the check admits just ruble accounts.
      bank.get(Ledger).transfer({
        payer,
        payee: partyOf(request, ''),
        amount: Number(request['amount']),
        at: new Date(),
        purpose: `${request['description']}`,
        docNumber: request.docNumber,
        documentId: request.id,
      });
      return undefined;
    },
  };
}
