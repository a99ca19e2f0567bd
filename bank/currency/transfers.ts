/*
 * Describes a transfer from a foreign currency account, from the form's settings to the booking.
 * Checking gathers the mistakes in the transfer and its contracts, and completing converts the sum
 * into the currency of the account and stores it as payAmount. Execution works from that stored
 * sum, so the rate is the one at saving. The charge is set in rubles by tariff, converted to the
 * account that bears it and booked as a second ledger transfer.
 */
import type { Bank } from '../bank.ts';
import { foreignBanks } from '../core/banks.ts';
import { counterparties } from '../core/counterparties.ts';
import type { Document, DocumentKind, Fields } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { partyOf } from '../core/parties.ts';
import { convert } from '../core/rates.ts';
import { ownBank } from '../core/requisites.ts';
import { Users } from '../core/users.ts';
import { available } from '../payments/payment-orders.ts';
import { Accounts, currencyCodes } from '../products/accounts.ts';
import type { Account } from '../products/accounts.ts';
import {
  isAmount,
  lackOfMoney,
  paymentAccounts,
  refuseMistakes,
  textsOf,
  warnOfLack,
} from './order-checks.ts';
import type { Mistake } from './order-checks.ts';

/** What the payer is charged, in rubles, by who bears the charges. */
const tariff: Record<string, number | undefined> = { BEN: 0, SHA: 1500, OUR: 2500, OUR_G: 4000 };

/** Prepayments: the bank wants to know when the goods or the work are due. */
const codesWithTerm = ['11100', '21100'];

/** A changed transfer keeps none of these unless it says them again. */
const optionalKeys = [
  'amount',
  'currCode',
  'corrBankSwift',
  'intermediaryBankSwift',
  'corrAccNumberIntermediary',
  'chargesAccId',
  'chargesConvAccId',
  'chargesCurrControlAccNumber',
  'uniqueContractNumberList',
];

/**
 * The shape expected of what the client sends. Every field may be absent, so the checks supply
 * defaults.
 */
interface Contract {
  uniqueContractNumber?: string;
  repatriationEstimate?: string;
  operList?: { operCode?: string }[];
}

/** Transfers from the company's currency accounts, through SWIFT or within this bank. */
export function currencyTransfers(bank: Bank): DocumentKind {
  // Serves both ids and numbers: the other keys hold ids, while the first orders keep an account
  // number in chargesCurrControlAccNumber.
  const accountOf = (companyId: string, name: unknown) => bank.get(Accounts).find(companyId, `${name ?? ''}`);

  return {
    title: 'Валютный перевод',
    recallable: true,

    setup: (companyId) => {
      // The payer's list leaves out ruble accounts, as the check refuses them, but charges may be
      // taken from either sort.
      const { all, foreign } = paymentAccounts(bank, companyId);
      const docSettings = [{ name: 'OPER_CODES_DATE_CONTROL', value: codesWithTerm.join() }];
      return { debitAccounts: foreign, chargeAccounts: all, docSettings };
    },

    check: (fields, companyId) => {
      const payer = accountOf(companyId, fields['accId']);
      refuseMistakes(bank, companyId, [...transferMistakes(fields, payer), ...contractMistakes(fields)]);
      // The accounts found are not used: the lookup is made so that an unknown account fails now
      // and not at execution.
      for (const key of ['chargesAccId', 'chargesConvAccId', 'chargesCurrControlAccNumber']) {
        if (fields[key]) {
          accountOf(companyId, fields[key]);
        }
      }
      // Comes after the refusals, so the sum being converted has already passed as an amount.
      warnOfLack(bank, payer, debitOf(fields, payer));
    },

    complete: (fields, companyId) => {
      const payer = accountOf(companyId, fields['accId']);
      // The optional keys come first and are written even when undefined, which wipes the values
      // of an earlier save. If a transfer is saved again without its intermediary bank, the old
      // one disappears. The derived values follow and override what the client sent under the same
      // names.
      return {
        ...Object.fromEntries(optionalKeys.map((key) => [key, fields[key]])),
        docModule: 'qorsaul_curr',
        accNumber: payer.number,
        accCurr: currencyCodes[payer.currency],
        accCurrIso: payer.currency,
        inn: bank.get(Users).company(companyId)!.inn,
        payAmount: debitOf(fields, payer),
        corrBankName: isOn(fields['isOurBank']) ? ownBank.name : findBank(fields['corrBankSwift'])?.name,
      };
    },

    // Shows the sum as it was ordered, so a transfer of 925 euros from a dollar account gives 925
    // and '978', not the dollars debited. The currency may thus be a numeric code or a letter one.
    sum: (transfer) =>
      isOn(transfer['isMultiCurr'])
        ? [Number(transfer['amount']), `${transfer['currCode']}`]
        : [Number(transfer['payAmount']), `${transfer['accCurrIso']}`],

    print: paperOf,

    execute: (transfer) => {
      const account = accountOf(transfer.companyId, transfer['accId']);
      const amount = Number(transfer['payAmount']);
      // BEN costs the payer nothing, and then no charge account is needed: the transfer's own
      // account stands in for it.
      const rubles = tariff[`${transfer['chargesType']}`];
      const charged = rubles ? accountOf(transfer.companyId, transfer['chargesAccId']) : account;
      // The tariff is in rubles, so OUR taken from a dollar account at 92.5 is about 27.03
      // dollars.
      const charge = Number(convert(rubles ?? 0, 'RUR', charged.currency).amount);
      // If one account bears both, it must cover them together: 100 dollars with that charge need
      // 127.03. The comparison is by identity, so it counts on find returning the same object for
      // the same account.
      const chargedInAll = charge + (charged === account ? amount : 0);
      // Both accounts are tested before anything is booked, so a lack of money for the charge
      // cannot leave the transfer booked without it.
      if (amount > available(bank, account) || chargedInAll > available(bank, charged)) {
        return lackOfMoney;
      }
      const [payer, payee] = [partyOf(transfer, ''), partyOf(transfer, 'corr')];
      // Shared by both postings, so the transfer and its charge carry the same time and number.
      const booking = { at: new Date(), docNumber: transfer.docNumber };
      // The number of an account at this bank names its currency.
      const arrivesIn = isOn(transfer['isOurBank']) ? payee.account.slice(5, 8) : account.currency;
      // A recipient at this bank is credited in the currency of their own account, while for
      // another bank the sum stays in the payer's currency.
      bank.get(Ledger).transfer({
        ...booking,
        payer,
        payee,
        amount,
        credited: Number(convert(amount, account.currency, arrivesIn).amount),
        purpose: `${transfer['description']}`,
        documentId: transfer.id,
      });
      // A zero charge leaves no line in the ledger.
      if (charge) {
        bank.get(Ledger).transfer({
          ...booking,
          payer: { ...payer, account: charged.number },
          payee: counterparties.bank,
          amount: charge,
          purpose: `Комиссия за валютный перевод № ${transfer.docNumber}`,
        });
      }
      return undefined;
    },
  };
}

/**
 * Flags arrive as booleans or as texts, and the text 'false' would count as true in a plain test.
 */
const isOn = (flag: unknown) => `${flag}` === 'true';

const findBank = (code: unknown) => foreignBanks.find(({ swift }) => swift === code);

/** What leaves the account, in its currency. */
function debitOf(fields: Fields, payer: Account): number {
  // With several currencies the client names the sum to arrive, and the debit is derived from it:
  // 925 euros become 1002 dollars. Otherwise payAmount is already in the account's currency.
  return isOn(fields['isMultiCurr'])
    ? Number(convert(fields['amount'], fields['currCode'], payer.currency).amount)
    : Number(fields['payAmount']);
}

/**
 * Lists the conditions in the order in which they are reported, since just the first true one
 * reaches the user.
 */
function transferMistakes(fields: Fields, payer: Account): Mistake[] {
  const text = textsOf(fields);
  const isOurBank = isOn(fields['isOurBank']);
  // These texts must hold no Cyrillic letters, even for a transfer within this bank. The pattern
  // names ё separately because it lies outside the range а-я.
  const sentAbroad = ['fullname', 'address', 'corrFullname', 'corrAddress', 'description', 'additionalInfo'];
  // An unknown tariff is undefined and is a mistake, while 0 for BEN is valid, so the two are told
  // apart below. A charge account is demanded when the tariff is above zero.
  const charge = tariff[text('chargesType')];
  return [
    [payer.currency === 'RUR', 'Списание возможно только с валютного счета'],
    [!isAmount(fields[isOn(fields['isMultiCurr']) ? 'amount' : 'payAmount']), 'Сумма указана неверно'],
    [!text('corrFullname') || !text('corrAddress'), 'Не указаны наименование и адрес получателя'],
    [!text('corrCountryCode'), 'Не указана страна получателя'],
    [!text('corrAccNumber'), 'Не указан счет получателя'],
    [text('corrAccNumber') === payer.number, 'Счета плательщика и получателя совпадают'],
    [
      isOurBank && !(/^\d{20}$/.test(text('corrAccNumber')) && isOfKnownCurrency(text('corrAccNumber'))),
      'Счет получателя в нашем банке не найден',
    ],
    [!isOurBank && !findBank(text('corrBankSwift')), 'SWIFT-код банка получателя не найден в справочнике'],
    [
      !!text('intermediaryBankSwift') && !findBank(text('intermediaryBankSwift')),
      'SWIFT-код банка-посредника не найден в справочнике',
    ],
    [!text('description'), 'Не указано назначение платежа'],
    [text('description').length > 140, 'Назначение платежа длиннее 140 символов'],
    [sentAbroad.some((key) => /[а-яё]/i.test(text(key))), 'Реквизиты перевода заполняются латиницей'],
    [charge === undefined, 'Не указано, кто платит комиссию'],
    [!!charge && !text('chargesAccId'), 'Не указан счет списания комиссии'],
    [
      text('chargesType') === 'OUR_G' && payer.currency !== 'USD',
      'Гарантия доступна только для долларов США',
    ],
  ];
}

function isOfKnownCurrency(account: string): boolean {
  // The sixth to eighth digits hold the currency: an account that begins 40702840 gives 840.
  return Object.values(currencyCodes).includes(account.slice(5, 8));
}

/**
 * Each contract is checked on its own, and a transfer without a list has no mistakes here. The
 * number may be left empty, but otherwise needs exactly 18 digits. Operation 11100 demands an
 * expected term, while 11200 does not.
 */
function contractMistakes(fields: Fields): Mistake[] {
  const contracts = (fields['uniqueContractNumberList'] ?? []) as Contract[];
  return contracts.flatMap(
    ({ uniqueContractNumber = '', repatriationEstimate, operList = [] }): Mistake[] => [
      [!/^(\d{18})?$/.test(uniqueContractNumber), 'Уникальный номер контракта должен состоять из 18 цифр'],
      [
        !repatriationEstimate && operList.some(({ operCode = '' }) => codesWithTerm.includes(operCode)),
        'Не указан ожидаемый срок поставки',
      ],
    ],
  );
}

/**
 * Prints from what complete stored in the document and looks up no account, so the form can still
 * be printed after the account is closed.
 */
function paperOf(transfer: Document) {
  const text = textsOf(transfer);
  return {
    title: `Заявление на перевод № ${transfer.docNumber}`,
    facts: [ownBank.name],
    rows: [
      [`32B Сумма списания, ${text('accCurrIso')}`, Number(transfer['payAmount'])],
      ['50 Плательщик', `${text('fullname')}, ${text('accNumber')}`],
      ['57 Банк бенефициара', `${text('corrBankName')} ${text('corrBankSwift')}`],
      ['59 Бенефициар', `${text('corrFullname')}, ${text('corrAccNumber')}`],
      ['70 Назначение платежа', text('description')],
      ['71A Комиссия', text('chargesType')],
    ],
  };
}
