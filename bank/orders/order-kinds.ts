/*
 * Defines which fields each order must have and what happens when the bank carries it out. `order`
 * builds the check of the fields, and the functions inside `orderKinds` do the work: they find the
 * company's own product, then move money, lend, or change a card or a subscription. They answer
 * with a text that says why the order is declined, or with undefined when it is done. Kinds that
 * have no such function change nothing here.
 */
import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { Organizations } from '../companies/companies.ts';
import { counterparties } from '../core/counterparties.ts';
import type { Document, DocumentKind } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import type { Party } from '../core/ledger.ts';
import { sumUp } from '../core/sums.ts';
import { Users } from '../core/users.ts';
import { Accounts } from '../products/accounts.ts';
import { lend } from '../products/borrowing.ts';

/** An order that is refused without these fields. Without `execute` it is work for the bank's staff, and ends well. */
function order(title: string, required: string, execute?: DocumentKind['execute']): DocumentKind {
  return {
    title,
    working: 'send',
    execute,
    // Runs through the fields in the order of `required` and names the first that is missing, so a
    // form learns of one gap at a time.
    check: (fields) => {
      // Undefined, null, an empty string and an empty list all join to '' and count as missing. 0
      // and false become '0' and 'false' and pass, so an amount of 0 is left for `pay` to decline.
      const missing = required.split(' ').find((key) => [fields[key] ?? ''].flat().join('') === '');
      if (missing) {
        throw new Refusal('5201', `В заявке не заполнено поле ${missing}`);
      }
    },
  };
}

/** How the bank treats the orders that belong to no other area. */
export function orderKinds(bank: Bank): Record<string, DocumentKind> {
  const products = bank.get(Accounts);
  const ledger = bank.get(Ledger);

  // Finds a product by its id or its number, whichever the order carries. The company must match
  // too, so another company's card or account is treated as not found. The name is made a string
  // first, so 2001 and '2001' find the same product.
  const own = <Product extends { id: string; number: string; companyId: string }>(
    list: readonly Product[],
    { companyId }: Document,
    name: unknown,
  ) => list.find((one) => one.companyId === companyId && [one.id, one.number].includes(`${name}`));

  // Describes the company as a side of a transfer. An unknown company gives an empty name and no
  // INN instead of an error.
  const owner = ({ companyId }: Document, account: string): Party => {
    const company = bank.get(Users).company(companyId);
    return { account, name: company?.name ?? '', inn: company?.inn };
  };

  const pay = (document: Document, from: string, payee: Party, amount: number, purpose: string) => {
    // Written as a negation so that NaN, which is what `Number` makes of a missing or unreadable
    // amount, fails as well as zero, a negative sum and one above the balance. Nothing has moved
    // yet at this point.
    if (!(amount > 0 && amount <= ledger.balance(from))) {
      return 'Недостаточно средств на счете';
    }
    const { docNumber } = document;
    ledger.transfer({ amount, at: new Date(), payer: owner(document, from), payee, purpose, docNumber });
    return undefined;
  };

  // A whole return takes the deposit's balance and ignores any amount in the order; a partial one
  // takes the amount given. A deposit that is already empty gives 0, which `pay` declines.
  const returnDeposit = (isWhole: boolean) => (document: Document) => {
    const deposit = own(products.deposits, document, document['accNumber']);
    // The number is used when the id is undefined or null. The early and partial kinds don't
    // require either, so an order without them is saved and declined when it is carried out.
    const account = own(products.accounts, document, document['endAccId'] ?? document['endAccNumber']);
    if (!deposit || !account) {
      return 'Счет не найден';
    }
    const amount = isWhole ? products.balance(deposit) : Number(document['amount']);
    return pay(
      document,
      deposit.number,
      owner(document, account.number),
      amount,
      'Возврат депозита. Без НДС',
    );
  };

  // The money goes to the line's own repayment account, and the answer of `lend` becomes the
  // outcome of the order.
  const giveTranche = (document: Document) => {
    const line = own(products.lines, document, document['creditLinesId']);
    return line
      ? lend(
          bank,
          document.companyId,
          line.id,
          Number(document['amount']),
          owner(document, line.repaymentAccount),
        )
      : 'Кредитный договор не найден';
  };

  const giveCash = (document: Document) => {
    const account = own(products.accounts, document, document['accId']);
    return account
      ? pay(document, account.number, counterparties.bank, Number(document['amount']), 'Выдача наличных')
      : 'Счет не найден';
  };

  const setCardStatus = (statusOf: (document: Document) => string) => (document: Document) => {
    const card = own(products.cards, document, document['accId']);
    // 'block' is final: neither a closing nor another blocking order changes such a card, and
    // `statusOf` isn't asked.
    if (!card || card.status === 'block') {
      return 'Карта не найдена или заблокирована навсегда';
    }
    card.status = statusOf(document);
    return undefined;
  };

  const subscribeToChecks = (isOn: boolean) => (document: Document) => {
    // The flag is kept as the text 'true' or 'false'. If no organization is found, the value goes
    // to a throwaway object and the order still ends well.
    Object.assign(bank.get(Organizations).get(document.companyId) ?? {}, { konturFocusSubscr: `${isOn}` });
  };

  return {
    early_deposit_return: order('Заявление о досрочном возврате депозита', 'accNumber', returnDeposit(true)),
    partial_deposit_return: order(
      'Заявление о частичном возврате депозита',
      'accNumber amount',
      returnDeposit(false),
    ),
    change_details_return_deposit: order(
      'Заявление на изменение реквизитов для возврата депозита',
      'accNumber endAccNumber',
    ),
    request_nso: order('Заявка на неснижаемый остаток', 'accId amount dateStart dateEnd rate'),
    directive_credit_tranche: order('Заявка на транш', 'creditLinesId amount issueDate', giveTranche),
    service_package_request: order('Заявка на подключение пакета услуг', 'accId actionChoice'),
    request_kontur_focus_on: order(
      'Заявление на подключение услуги «Проверка контрагентов»',
      'agreeRules accId',
      subscribeToChecks(true),
    ),
    request_kontur_focus_off: order(
      'Заявление на отключение услуги «Проверка контрагентов»',
      'agreeRules',
      subscribeToChecks(false),
    ),
    salary_package_req: order('Заявка на подключение зарплатного проекта', 'accId clientCount wageFund'),
    salary_employee_card_req: order('Заявка на выпуск карт сотрудникам', 'employees'),
    open_card_request: order(
      'Заявление на выпуск бизнес-карты',
      'cardType ownerFullname ownerDocNum ownerSecretWord',
    ),
    open_acc_card_request: order('Заявление на открытие карточного счета', 'businessCardCurr'),
    card_close_request: order(
      'Заявление на закрытие карты',
      'accId closeDate',
      setCardStatus(() => 'block'),
    ),
    card_block_request: order(
      'Заявление на блокировку карты',
      'accId blockAction',
      setCardStatus(statusAfterBlocking),
    ),
    reopen_card_request: order('Заявление на перевыпуск карты', 'accId reason'),
    card_secret_word_request: order('Заявление на изменение кодового слова', 'accId secretWord'),
    card_auto_reissue_request: order(
      'Заявление на изменение автоматического перевыпуска карты',
      'accId isAutoReissue',
    ),
    card_phone_request: order(
      'Заявление на изменение номера телефона для sms-информирования',
      'accId smsPhone',
    ),
    card_expense_limit: order('Заявление на установку лимитов по карте', 'accId limitAction'),
    close_acc_card_request: order('Заявка на закрытие карточного счета', 'accId'),
    card_funds_distrib_request: order('Заявление на изменение способа распределения средств', 'accId'),
    corp_card_acc_repl: {
      ...order('Заявка на распределение средств по картам', 'accId accCardId cards'),
      // One card, a list or nothing at all is brought to a flat list before it is summed.
      sum: ({ cards }) => [sumUp([cards ?? []].flat()), 'RUR'],
    },
    cash_order: {
      ...order('Заявка на получение наличных средств', 'accId amount issueDate officeCode', giveCash),
      recallable: true,
    },
    acquiring_request: order('Заявка на эквайринг', 'acquiringType outlet'),
  };
}

/** A card that was lost or stolen is blocked for good. */
function statusAfterBlocking({ blockAction, blockReason = '1' }: Document): string {
  // Any action but 0 makes the card 'new' again. With action 0, reason 1 or no reason gives
  // 'tmpblock', and another one, such as 3, gives 'block', which `setCardStatus` doesn't undo.
  if (`${blockAction}` !== '0') {
    return 'new';
  }
  return `${blockReason}` === '1' ? 'tmpblock' : 'block';
}
