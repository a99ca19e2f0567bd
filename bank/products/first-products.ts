/*
 * Gives four companies their accounts and fills the ledger with their recent business; the first
 * also gets cards, a deposit and credits. Each company's function adds the accounts to Accounts,
 * which yields their numbers, and then hands fillLedger a sum for each account along with the
 * movements between the parties. Where dates are set here they count back from today, so the
 * business looks recent whenever this runs.
 */
import type { Bank } from '../bank.ts';
import { counterparties as them } from '../core/counterparties.ts';
import { daysAgo } from '../core/days.ts';
import type { Party } from '../core/ledger.ts';
import { accountNumber, taxNumber } from '../core/requisites.ts';
import { Accounts } from './accounts.ts';
import { paysOf } from './loans.ts';
import { dailyBusiness, fillLedger, singleTax } from './movements.ts';
import type { Movement } from './movements.ts';

/** What the companies have, and how they came to it. */
export function openFirstProducts(bank: Bank): void {
  // Ids run on from one company to the next, so the order of these calls counts: on fresh Accounts
  // the ten accounts get 2001 to 2010.
  openRomashka(bank);
  openIvanova(bank);
  openLutik(bank);
  openKlever(bank);
}

function openRomashka(bank: Bank): void {
  const accounts = bank.get(Accounts);
  const companyId = '1001';
  const owner = { name: 'ООО "Ромашка"', inn: '7709123453', kpp: '770901001' };
  const ruble = (serial: string) => accountNumber('40702', '810', serial);

  const main = accounts.add(companyId, 'Расчетный счет', { number: ruble('4821'), alias: 'Основной' });
  // With 56,900 on this account, available leaves 41,900 to spend after the 15,000 held by the
  // restriction.
  const taxes = accounts.add(companyId, 'Расчетный счет', {
    number: ruble('77'),
    alias: 'Налоговый',
    stays: [{ type: '0', amount: 15_000, reason: 'Решение о приостановлении № 4471' }],
    waiting: [
      {
        id: '88001',
        amount: 12_340.5,
        cardIndexType: '2',
        description: 'Пени по единому налоговому платежу',
        payee: them.taxOffice,
      },
    ],
  });
  // No number is given for the three foreign accounts, so add builds each from the currency's code
  // and the new id.
  const dollars = accounts.add(companyId, 'Счет в долларах США', { currency: 'USD' });
  const euros = accounts.add(companyId, 'Счет в евро', { currency: 'EUR' });
  const yuans = accounts.add(companyId, 'Счет в юанях', { currency: 'CNY' });
  const cards = accounts.add(companyId, 'Счет бизнес-карт', { number: ruble('5090'), type: '7' });

  // Two digits for the MMYY of the cards: in 2026 this is 26, and they expire in 0928 and 0327.
  const year = new Date().getFullYear() % 100;
  const card = { companyId, number: cards.number, currency: 'RUR', cardHolder: 'ANNA IVANOVA' };
  accounts.cards.push(
    {
      ...card,
      id: '3001',
      info: 'Бизнес-карта',
      status: 'new',
      cardNumber: '220070******4417',
      cardTypeCaption: 'МИР',
      expire: `09${year + 2}`,
      smsPhones: ['79121234589'],
    },
    {
      ...card,
      id: '3002',
      info: 'Бизнес-карта',
      alias: 'Для поездок',
      status: 'tmpblock',
      cardNumber: '220070******8026',
      cardTypeCaption: 'МИР',
      expire: `03${year + 1}`,
    },
  );

  // Opened 75 days ago, so that the top-up of 60 days ago further down falls within its term. The
  // first amount of 500,000 also sets the ceiling: ownProduct lets the deposit grow to 5,000,000.
  const deposit = {
    id: '4001',
    companyId,
    number: accountNumber('42103', '810', '4001'),
    info: 'Депозит «Удобный»',
    currency: 'RUR',
    status: 'new',
    rate: '14,5',
    amount: 500_000,
    openedAt: daysAgo(75),
    openedFor: 181,
    mayAdd: true,
    mayTake: false,
    endAccount: main.number,
    percentAccount: main.number,
  };
  accounts.deposits.push(deposit);

  // Spread first in each product, so a later field can replace one of these: the overdraft repays
  // from the card account, and shortfall therefore finds it only for payments from there.
  const repayment = { companyId, currency: 'RUR', status: 'new', repaymentAccount: main.number };
  // Joins the tranche to its line. If the two differed, freeLimit wouldn't count the tranche and
  // the full 3,000,000 would seem free.
  const lineContract = 'КЛ-2025/77';
  accounts.credits.push(
    {
      ...repayment,
      id: '5001',
      number: accountNumber('45207', '810', '5001'),
      info: 'Инвестиционный',
      productCode: '11953',
      contract: 'КД-2025/118',
      limit: 400_000,
      loan: { amount: 1_500_000, rate: 18.5, months: 36, age: 14, dueDay: 15 },
    },
    {
      ...repayment,
      id: '5002',
      number: accountNumber('45206', '810', '5002'),
      info: 'Кредит на пополнение оборотных средств',
      alias: 'Оборотный',
      productCode: '11953',
      contract: 'КД-2026/031',
      loan: { amount: 600_000, rate: 21, months: 18, age: 9, dueDay: 3, overdue: true },
    },
    {
      ...repayment,
      id: '5003',
      number: accountNumber('45201', '810', '5003'),
      info: 'Овердрафт',
      productCode: '920',
      contract: 'ОВ-2026/009',
      repaymentAccount: cards.number,
      limit: 300_000,
    },
    {
      ...repayment,
      id: '5004',
      number: accountNumber('45207', '810', '5004'),
      info: 'Транш 1',
      productCode: '30172',
      contract: `${lineContract}-1`,
      line: lineContract,
      loan: { amount: 800_000, rate: 19, months: 12, age: 2, dueDay: 20 },
    },
  );
  accounts.lines.push({
    ...repayment,
    id: '6001',
    number: accountNumber('45207', '810', '5004'),
    info: 'Кредитная линия',
    contract: lineContract,
    sum: 3_000_000,
  });

  const from = (account: { number: string }): Party => ({ ...owner, account: account.number });
  // credited is given only where the payee gets another sum than the payer spends: 330,000 rubles
  // buy 30,000 yuans, at 11 rubles each.
  const move = (
    payer: Party,
    payee: Party,
    amount: number,
    at: Date,
    purpose: string,
    credited?: number,
  ): Movement => ({ payer, payee, amount, at, purpose, credited });
  // Built from the same pays that debtOf reads, so the history agrees with the debt. It must
  // follow the push of the credits, or it would be empty. An overdue payment is not among them, as
  // paysOf marks it unpaid.
  const repayments = accounts.credits
    .filter((credit) => credit.companyId === companyId && credit.loan)
    .flatMap((credit) =>
      paysOf(credit.loan!)
        .filter(({ isPaid, date }) => isPaid && date > daysAgo(88))
        .map(({ amount, date }) =>
          move(
            from(main),
            { ...them.bank, account: credit.number },
            amount,
            date,
            `Погашение кредита по договору ${credit.contract}`,
          ),
        ),
    );
  const ownTransfer = 'Перевод собственных средств. НДС не облагается';

  // The accounts came from add, which doesn't open them in the ledger, so each needs its sum here.
  // The dates fit together: the taxes account gets 60,000 three days before it pays 58,300 of tax,
  // and the card account gets 70,000 before its three purchases, 30,160.50 in all.
  fillLedger(
    bank,
    {
      [main.number]: 1_284_350.2,
      [taxes.number]: 56_900,
      [dollars.number]: 18_420.55,
      [euros.number]: 6_300,
      [yuans.number]: 95_000,
      [cards.number]: 84_210.35,
      [deposit.number]: deposit.amount,
    },
    [
      ...dailyBusiness(from(main), {
        customers: [them.kotov, them.gardens, them.parks, them.flowers],
        suppliers: [them.forest, them.greenhouse, them.heating, them.transport],
        invoice: 92_000,
        rent: 85_000,
        wages: 240_000,
      }),
      ...repayments,
      move(them.kotov, from(main), 12_000, daysAgo(0, 10, 12), 'Оплата по счету № 318, без НДС'),
      move(from(main), from(taxes), 50_000, daysAgo(1, 12, 30), ownTransfer),
      move(from(main), from(taxes), 60_000, daysAgo(33, 12, 30), ownTransfer),
      {
        ...move(from(taxes), them.taxOffice, 58_300, daysAgo(30, 11, 15), 'Единый налоговый платеж'),
        tax: singleTax,
      },
      move(from(main), from(cards), 70_000, daysAgo(12, 13), ownTransfer),
      move(from(cards), them.transport, 8_450, daysAgo(9, 16, 42), 'Оплата картой *4417'),
      move(from(cards), them.telecom, 3_990, daysAgo(4, 9, 3), 'Оплата картой *4417'),
      move(from(cards), them.greenhouse, 17_720.5, daysAgo(2, 17, 8), 'Оплата картой *4417'),
      move(them.emirates, from(dollars), 12_000, daysAgo(41, 12), 'CONTRACT 14/25, INVOICE 7, FLOWER BULBS'),
      move(from(dollars), them.shenzhen, 4_180, daysAgo(19, 15), 'CONTRACT SZ-88, INVOICE 2, GARDEN TOOLS'),
      move(from(euros), them.holland, 5_250, daysAgo(26, 14), 'CONTRACT HB-12, INVOICE 31, TULIP BULBS'),
      move(from(main), from(yuans), 330_000, daysAgo(15, 11), 'Покупка валюты по заявке № 12', 30_000),
      move(from(main), from(deposit), 200_000, daysAgo(60, 10), 'Пополнение депозита. НДС не облагается'),
    ],
  );
}

function openIvanova(bank: Bank): void {
  const accounts = bank.get(Accounts);
  const account = accounts.add('1002', 'Расчетный счет', { number: accountNumber('40802', '810', '1202') });
  // Has no KPP, and its INN has 12 digits, the longer form that isTaxNumber knows.
  const owner = { account: account.number, name: 'ИП Иванова А. С.', inn: '770912345616' };
  fillLedger(
    bank,
    { [account.number]: 312_480.75 },
    dailyBusiness(owner, {
      customers: [them.gardens, them.flowers, them.parks],
      suppliers: [them.greenhouse, them.transport, them.telecom],
      invoice: 24_000,
      rent: 18_000,
      wages: 35_000,
    }),
  );
}

/** The blocked company's account: its money is arrested, and nothing has moved for weeks. */
function openLutik(bank: Bank): void {
  const accounts = bank.get(Accounts);
  // The arrest exceeds the 41,205.10 handed to the ledger, so on that balance every payment lacks
  // money, and the company gets no overdraft to cover it.
  const account = accounts.add('1003', 'Расчетный счет', {
    number: accountNumber('40702', '810', '3303'),
    stays: [{ type: '3', amount: 780_000, reason: 'Определение суда № А40-118/26' }],
  });
  const owner = { account: account.number, name: 'ООО "Лютик"', inn: '7709543218', kpp: '770901001' };
  fillLedger(
    bank,
    { [account.number]: 41_205.1 },
    dailyBusiness(owner, {
      customers: [them.flowers, them.parks],
      suppliers: [them.greenhouse, them.heating],
      invoice: 30_000,
      rent: 40_000,
      wages: 60_000,
      quietFor: 24,
    }),
  );
}

/** The company whose documents need two signatures. */
function openKlever(bank: Bank): void {
  const accounts = bank.get(Accounts);
  const main = accounts.add('1004', 'Расчетный счет', { number: accountNumber('40702', '810', '4404') });
  // Gets its number from add, and 250,000 but no movements, since the business below runs through
  // the main account.
  const second = accounts.add('1004', 'Расчетный счет', { alias: 'Резервный' });
  // taxNumber completes the nine digits to an INN of ten, the same way isTaxNumber rebuilds one to
  // compare.
  const owner = {
    account: main.number,
    name: 'ООО "Клевер"',
    inn: taxNumber('770967104'),
    kpp: '770901001',
  };
  fillLedger(
    bank,
    { [main.number]: 964_120.4, [second.number]: 250_000 },
    dailyBusiness(owner, {
      customers: [them.gardens, them.parks],
      suppliers: [them.forest, them.greenhouse, them.transport],
      invoice: 48_000,
      rent: 55_000,
      wages: 150_000,
    }),
  );
}
