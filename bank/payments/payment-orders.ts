/*
 * Takes a ruble payment order from the form to the ledger. Setup offers the company's accounts,
 * check refuses a wrong order or warns that money is short, and complete fills in the requisites
 * of both sides. Execute measures the money again, borrows under the named contract or from an
 * overdraft where needed, and books the transfer. Check and execute share shortfall, while check
 * and complete share payeeOf, so each pair works by the same rules.
 */
import { Refusal, Warning } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { Organizations } from '../companies/companies.ts';
import { russianBanks } from '../core/banks.ts';
import { dayOf, inDays, isoDay } from '../core/days.ts';
import type { Document, DocumentKind, Fields } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import type { Party, Transfer } from '../core/ledger.ts';
import { partyOf, requisites } from '../core/parties.ts';
import { isAccountOf, ownBank, taxNumber } from '../core/requisites.ts';
import { Serials } from '../core/serials.ts';
import { Users } from '../core/users.ts';
import { Accounts, depositGrowth } from '../products/accounts.ts';
import type { Account, Credit } from '../products/accounts.ts';
import { lend, objectionToLend } from '../products/borrowing.ts';
import { toKopecks } from '../products/loans.ts';
import { ProductRecords } from '../products/products.ts';
import { orderForm } from './order-form.ts';
import { taxOf } from './tax-fields.ts';

/** Days by which an order's date may differ from today. */
const dateTolerance = 10;

/**
 * Equals the productCode of the credits that shortfall may draw on; a credit with another code
 * pays only when the order names its contract.
 */
const overdraftCode = '920';

/** The accounts of private persons, who may have no INN. */
const personalAccounts = '40817,40820,42301';

/** What the bank tells the forms of payment orders. */
const settings = {
  'DOC_DATE_BETWEEN/AFTER_DAYS': dateTolerance,
  'DOC_DATE_BETWEEN/BEFORE_DAYS': dateTolerance,
  'SEND_PRINT_FORM/ACTIVE': 'true',
  'SETTING_CONTO/CONTO_FOR_107N': '03100, 40101, 40302, 40501, 40601, 40701, 40503, 40603, 40703',
  'SETTING_CONTO/CONTO_CURR_OPER_CODE': '30111,30122,30123,30230,30231,40803,40807,40820',
  'SETTING_CONTO/CONTO_CORR_ACC_FL': personalAccounts,
  // Payments within the bank go through at any hour.
  'ACCEPT_CLI/CHECK_BIK_FOR_ENABLED': ownBank.bik,
};

/** Payments in rubles: from the company's accounts to any account in the country. */
export function paymentOrders(bank: Bank): DocumentKind {
  // Accounts.find throws a Refusal for an unknown id and for another company's, so callers get an
  // account or stop here. A missing accId becomes an empty text, which matches no account.
  const payerOf = (companyId: string, { accId }: Fields) =>
    bank.get(Accounts).find(companyId, `${accId ?? ''}`);

  return {
    title: 'Платёжное поручение',
    recallable: true,
    actions: ['create_template'],

    setup: (companyId) => {
      const company = bank.get(Users).company(companyId)!;
      const accounts = [new ProductRecords(bank, company).accounts()]
        .flat()
        .filter(({ currency, type }) => currency === 'RUR' && type === '1');
      return {
        accIdProducts: { accounts },
        corrAccIdProducts: { accounts },
        docSettings: Object.entries(settings).map(([name, value]) => ({ name, value: `${value}` })),
      };
    },

    check: (fields, companyId) => {
      const payer = payerOf(companyId, fields);
      if (bank.get(Organizations).get(companyId)?.blockInfos) {
        throw new Refusal('5101', 'Операции по счетам компании приостановлены');
      }
      // payeeOf runs before findMistake, so an unknown own account or a deposit that can't take
      // the amount is refused before the other mistakes are looked for.
      const mistake = findMistake(fields, payer, payeeOf(bank, companyId, fields));
      if (mistake) {
        throw new Refusal('5102', mistake);
      }
      // findMistake has let the amount through, so Number gives a positive value here. An empty
      // contract skips the question of credit.
      const [amount, contract] = [Number(fields['amount']), `${fields['creditContractNum'] ?? ''}`];
      const objection = contract && objectionToLend(bank, companyId, contract, amount);
      if (objection) {
        throw new Warning(`${objection}. Без кредитных средств платеж будет отклонен.`);
      }
      // Only an order without a contract is measured against the account. An overdraft that covers
      // the gap silences the warning, as execute will use it.
      const { missing, overdraft } = shortfall(bank, payer, amount);
      if (!contract && missing && !overdraft) {
        throw new Warning('На счете недостаточно средств. Без пополнения счета платеж будет отклонен.');
      }
    },

    complete: (fields, companyId) => {
      const payer = payerOf(companyId, fields);
      const company = bank.get(Users).company(companyId)!;
      // What the order says wins over the company's record; with || an empty field falls back too.
      const own = {
        name: company.name,
        inn: `${fields['inn'] || company.inn}`,
        kpp: `${fields['kpp'] || (bank.get(Organizations).get(companyId)?.KPP ?? '')}`,
        account: payer.number,
      };
      return {
        opertype: fields['opertype'] || '01',
        ...requisites(own, payeeOf(bank, companyId, fields), payer.id),
      };
    },

    nextNumber: (companyId) => bank.get(Serials).orderNumber(bank.get(Users).company(companyId)!),

    print: (order) =>
      orderForm(transferOf(order, dayOf(order.docDate)), bank.get(Ledger).executionOf(order.id)),

    waits: ({ docDate }) => dayOf(docDate) > new Date(),

    // Returns the reason when the order can't be paid, and undefined once it is booked. Balance
    // and limits may have changed since check, so they are measured anew.
    execute: (order) => {
      const amount = Number(order['amount']);
      const contract = `${order['creditContractNum'] ?? ''}`;
      if (contract) {
        // Lends the full amount, whatever the account holds, onto the payer's own account, from
        // which the transfer below then pays. After an objection nothing is booked.
        const objection = lend(bank, order.companyId, contract, amount, partyOf(order, ''));
        if (objection) {
          return objection;
        }
      } else {
        const { missing, overdraft } = shortfall(bank, payerOf(order.companyId, order), amount);
        if (missing && !overdraft) {
          return 'Недостаточно средств на счете';
        }
        // Borrows just the gap: with 80,000 to spend and 100,000 to pay, 20,000 comes from the
        // overdraft, and only then does the whole 100,000 leave.
        if (missing && overdraft) {
          lend(bank, order.companyId, overdraft.contract, missing, partyOf(order, ''));
        }
      }
      bank.get(Ledger).transfer(transferOf(order, new Date()));
      return undefined;
    },
  };
}

function transferOf(order: Document, at: Date): Transfer {
  return {
    amount: Number(order['amount']),
    at,
    payer: partyOf(order, ''),
    payee: partyOf(order, 'corr'),
    purpose: `${order['description']}`,
    priority: `${order['urgenttype'] || 5}`,
    tax: taxOf(order),
    docNumber: order.docNumber,
    documentId: order.id,
  };
}

/** The payee as the order names it, with what the bank knows of the payee's bank. */
function payeeOf(bank: Bank, companyId: string, fields: Fields): Party {
  const text = (key: string) => `${fields[key] ?? ''}`.trim();
  // Stays an empty text when the payee isn't one of the company's own products, and the typed
  // fields then name the payee. Otherwise name, INN, number and BIK come from the bank's records.
  const own = text('corrAccId') && ownProduct(bank, companyId, text('corrAccId'), Number(fields['amount']));
  const company = own && bank.get(Users).company(companyId);
  const bankBik = own ? ownBank.bik : text('corrBankBik');
  const payeeBank = russianBanks.find(({ bik }) => bik === bankBik);
  return {
    name: company ? company.name : text('corrFullname'),
    inn: company ? company.inn : text('corrInn'),
    kpp: text('corrKpp'),
    account: own ? own.number : text('corrAccNumber'),
    bankBik,
    bankName: payeeBank?.name,
    bankCorrAccount: text('corrBankCorrAccount') || payeeBank?.corrAccount,
  };
}

/** An account of the company, or one of its deposits to which this amount may be added. */
function ownProduct(bank: Bank, companyId: string, id: string, amount: number): { number: string } {
  const accounts = bank.get(Accounts);
  const deposit = accounts.deposits.find((one) => one.companyId === companyId && one.id === id);
  if (deposit && !deposit.mayAdd) {
    throw new Refusal('5102', 'Депозит не пополняется');
  }
  // Compares the future balance with ten times the first amount. A deposit of 500,000 that now
  // holds 700,000 takes 4,300,000 more, but not a kopeck beyond. A missing amount is NaN, makes
  // this false and is left to findMistake.
  if (deposit && accounts.balance(deposit) + amount > deposit.amount * depositGrowth) {
    throw new Refusal('5102', 'Превышена максимальная сумма депозита');
  }
  return deposit ?? accounts.find(companyId, id);
}

/** What an account lacks for a payment, and the overdraft that pays it, if one can. */
function shortfall(bank: Bank, payer: Account, amount: number): { missing: number; overdraft?: Credit } {
  // Rounding removes the noise of binary fractions: 100.1 less 100 gives slightly under 0.1 and
  // becomes 0.1. A surplus counts as 0.
  const missing = Math.max(toKopecks(amount - available(bank, payer)), 0);
  // The overdraft must repay from this very account and cover the whole gap; one with too small a
  // limit isn't used in part.
  const overdraft = bank
    .get(Accounts)
    .credits.find(
      ({ limit = 0, productCode, repaymentAccount }) =>
        productCode === overdraftCode && repaymentAccount === payer.number && limit >= missing,
    );
  return { missing, overdraft };
}

/** What is wrong with an order, in the words in which the user reads it. */
function findMistake(fields: Fields, payer: Account, payee: Party): string | undefined {
  const text = (key: string) => `${fields[key] ?? ''}`.trim();
  const day = text('docDate').slice(0, 10);
  const payeeBank = russianBanks.find(({ bik }) => bik === payee.bankBik);
  const isTreasury = payeeBank?.typeCode === '52';
  const isTax = ['NALOG', 'TAMOZH'].includes(text('corrType'));
  // Every condition is worked out before the first true one is picked, so none may throw on bad
  // input, and their order decides which message the user sees. An amount that isn't a number
  // fails the second row because !(NaN > 0) is true. An empty date sorts before any ISO day and is
  // refused.
  const mistakes: [isWrong: boolean, text: string][] = [
    [payer.currency !== 'RUR', 'Списание возможно только с рублевого счета'],
    [!(Number(fields['amount']) > 0), 'Не указана сумма платежа'],
    [!/^\d+(\.\d{1,2})?$/.test(text('amount')), 'Сумма указана неверно'],
    [
      day < isoDay(inDays(-dateTolerance)) || day > isoDay(inDays(dateTolerance)),
      'Недопустимая дата документа',
    ],
    [!text('description'), 'Не указано назначение платежа'],
    [text('description').length > 210, 'Назначение платежа длиннее 210 символов'],
    [
      Number(fields['execDocAmount']) > 0 && !text('description').includes('//ВЗС//'),
      'Взысканная сумма не указана в назначении платежа',
    ],
    [!payeeBank, 'БИК банка получателя не найден в справочнике'],
    [!/^\d{20}$/.test(payee.account), 'Счет получателя должен состоять из 20 цифр'],
    [
      !isTreasury && !isAccountOf(payee.bankBik!, payee.account),
      'Счет получателя не соответствует БИК банка',
    ],
    [payee.account === payer.number, 'Счета плательщика и получателя совпадают'],
    [!payee.name, 'Не указан получатель'],
    [!!payee.inn && payee.inn !== '0' && !isTaxNumber(payee.inn), 'ИНН получателя указан неверно'],
    [
      text('corrType') === 'UL' && !payee.inn && !isAccountOfPerson(payee.account),
      'Не указан ИНН получателя',
    ],
    [isTax && !/^(\d{20}|0)$/.test(text('kbk')), 'КБК должен состоять из 20 цифр'],
    [isTax && !/^(\d{8}|\d{11}|0)$/.test(text('okato')), 'ОКТМО должен состоять из 8 или 11 цифр'],
  ];
  return mistakes.find(([isWrong]) => isWrong)?.[1];
}

function isAccountOfPerson(account: string): boolean {
  return personalAccounts.split(',').some((kind) => account.startsWith(kind));
}

/** An INN, or the code of five digits that foreign organisations have. */
export function isTaxNumber(inn: string): boolean {
  // taxNumber appends the check digits, so an INN is right if rebuilding it from its first 9 of
  // 10, or 10 of 12, digits gives the same text. Eleven digits fit neither form and fail.
  const isInn = /^(\d{10}|\d{12})$/.test(inn);
  return isInn ? taxNumber(inn.slice(0, inn.length === 10 ? 9 : 10)) === inn : /^\d{5}$/.test(inn);
}

/** What can be spent: the balance without the money that is under arrest. */
export function available(bank: Bank, account: Account): number {
  // The result can be negative: 41,205.10 on the account with 780,000 arrested gives -738,794.90,
  // and shortfall then adds that excess to what is lacking.
  const arrested = account.stays.reduce((sum, { amount }) => sum + amount, 0);
  return bank.get(Accounts).balance(account) - arrested;
}
