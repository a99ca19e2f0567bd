/*
 * Checks how the product models read the bank's loosely typed records, and how lists of products
 * tie credits to accounts and lines. Most cases build a model from a small literal and compare its
 * fields. One account is shared by the whole suite, and building a `ProductListModel` writes
 * overdrafts into it, so a case must not count on finding it untouched.
 */
import { BuiltInConfig, applySettings } from '@/core/settings';
import { CreditScheduleModel } from '../credits/credit-schedule-model';
import { AccountModel } from './account-model';
import { AccountStayModel, CardIndexModel } from './account-restrictions';
import { CardModel } from './card-model';
import { CreditLineModel } from './credit-line-model';
import { CreditModel, findCredit } from './credit-model';
import { ProductDepositModel } from './product-deposit-model';
import { ProductListModel } from './product-list-model';
import { ProductSelectItem } from './product-select-item';

// Credits look up their product codes and statuses in the settings while being built, so the cases
// create them only after this has run.
beforeEach(() => applySettings(BuiltInConfig));

const account = new AccountModel({ id: '1', number: '40702810600000004821', balance: '1284350.20' });
/**
 * `information` is spread last, so a case can override the opening date, even with an empty one.
 */
const creditOf = (more: object, information?: object) =>
  new CreditModel({ ...more, creditInformation: { openDate: '2025-01-15', ...information } });

// A balance of 0 and an unknown balance must stay apart, so the empty string may not be read as 0.
it.each([
  [{ balance: '12.50' }, 12.5],
  [{ balance: 0 }, 0],
  [{ balance: '' }, undefined],
  [{}, undefined],
])('reads a balance from %o', (record, balance) => expect(new AccountModel(record).Balance).toBe(balance));

// Accounts and cards read the same word differently: "blocked" isn't among the statuses that
// `cardStateOf` knows, so such a card counts as active. A "tmpblock" card is temporarily blocked,
// which `IsBlocked` leaves out.
it.each([
  ['new', false, false],
  ['block', true, true],
  ['blocked', true, false],
  ['inactive', false, true],
  ['tmpblock', false, false],
])('takes the status "%s" as a block of an account: %s, of a card: %s', (status, ofAccount, ofCard) => {
  expect(new AccountModel({ status }).IsBlocked).toBe(ofAccount);
  expect(new CardModel({ status }).IsBlocked).toBe(ofCard);
});

// A rate that isn't one number up to 100 is kept in words, so 101 lands there too.
it.each([
  ['8,5', 8.5, ''],
  ['8.5 %', 8.5, ''],
  ['100.00%', 100, ''],
  ['101', undefined, '101'],
  ['от 7 до 9%', undefined, 'от 7 до 9%'],
])('reads the rate "%s" of a deposit', (interestRate, rate, inWords) =>
  expect(new ProductDepositModel({ interestRate })).toMatchObject({
    InterestRate: rate,
    InterestRateMultiple: inWords,
  }),
);

it('keeps a restriction that one answer tells and another does not', () => {
  const restricted = new AccountModel({ card1: 'true' });
  // Known with the list, it doesn't push the page down later.
  expect(restricted.IsLimited).toBe(true);
  // Queue 1 mixes text and numbers, with a decimal comma: 10.5 + 2 = 12.5.
  restricted.setCardIndex(
    new CardIndexModel({
      cardIndexDocument: [
        { cardIndexType: '1', amount: '10,5' },
        { cardIndexType: 1, amount: 2 },
        { cardIndexType: '2', amount: 3 },
      ],
    }),
  );
  // A stay of type 1 is an arrest and not a limit, so `IsLimited` stays true only if this answer
  // doesn't overwrite what was known before.
  restricted.setStays([new AccountStayModel({ type: '1', stayDate: '2026-03-05' })]);
  expect(restricted).toMatchObject({ Arrests: true, IsLimited: true });
  expect(restricted.Stays?.[0]).toMatchObject({ CaptionType: 'ССП - арест суммы', StayDate: '05.03.2026' });
  expect(restricted.CardIndex).toMatchObject({ RestAmountCatalog1: 12.5, RestAmountCatalog2: 3, Counter: 3 });
});

// A single phone sent as a string becomes a list of one, and JSON that is cut short gives
// undefined instead of an exception.
it('reads how an account informs by SMS, and survives a broken record of it', () => {
  const additionalParam = JSON.stringify({ SmsInform: { SmsInformPhones: '79121234589' } });
  expect(new AccountModel({ additionalParam }).SmsInform?.SmsInformPhones).toEqual(['79121234589']);
  expect(new AccountModel({ additionalParam: '{"SmsInform"' }).SmsInform).toBeUndefined();
});

it('ties overdrafts and tranches to their accounts and lines, again for each list of the same products', () => {
  const overdraft = creditOf({ productCode: '920' }, { repaymentAccount: account.Number });
  const tranche = creditOf({ productCode: '30172', creditProductType: 'КЛ-1', currency: 'RUR' });
  const line = new CreditLineModel({ contractID: 'КЛ-1', account: '40702', creditLoanAccount: '45207' });
  expect(line).toMatchObject({ Number: '40702', Currency: 'RUB' });
  const lists = { Accounts: [account], Credits: [overdraft, tranche], CreditLines: [line] };
  // Built twice on purpose: if the ties were appended rather than replaced, the overdraft and the
  // tranche would each appear twice.
  new ProductListModel(lists);
  new ProductListModel(lists);
  expect(account.Overdrafts).toEqual([overdraft]);
  expect(line).toMatchObject({ Credits: [tranche], Number: '45207', GroupName: 'creditline' });
});

// The nameless credit stands first, so the search has to pass over it. The three names match the
// contract number, the number and the id in turn.
it('finds a credit by whichever name a document uses', () => {
  const credit = creditOf({ id: '5', number: '45207' }, { contractNum: 'КД-1' });
  expect(['КД-1', '45207', '5'].map((name) => findCredit([creditOf({}), credit], name))).toEqual(
    Array(3).fill(credit),
  );
});

// The card shares its account's number, so it has to be named by the end of its own.
it('names products in lists of choices by what tells them apart', () => {
  const card = new CardModel({ number: account.Number, cardNumber: '220070******4417' });
  const credit = creditOf({ number: '45207' }, { contractNum: 'КД-1' });
  const items = ProductSelectItem.prepareBaseData([account, card, credit]);
  expect(items.map(({ HeadNumber }) => HeadNumber)).toEqual(['*4821', '*4417', 'КД-1']);
});

it('takes the payments of a day together, and the earliest planned one as the next', () => {
  const schedule = new CreditScheduleModel({
    factPays: [
      { payDate: '2026-01-15', amount: 100.1, commission: 1, rest: 390 },
      { payDate: '2026-01-15', amount: '50.05', commission: 2, rest: 340 },
    ],
    planPays: [
      { payDate: '2026-02-15', amount: 150 },
      { payDate: '2026-03-15', amount: 140 },
    ],
    factPaysTotal: { amount: 150.15 },
    totalPayPrincipalPercent: '440.15',
  });
  // 100.10 + 50.05 = 150.15 and 1 + 2 = 3, while the rest is that of the day's last payment. The
  // plan comes out latest first, so "next" is at the end. `TotalRest` is 440.15 - 150.15 = 290.
  expect(schedule.FactPays).toMatchObject([{ Amount: 150.15, Commission: 3, Rest: 340 }]);
  expect(schedule.PlanPays.map(({ Type }) => Type)).toEqual(['plan', 'next']);
  expect(schedule).toMatchObject({ NextPlanPays: { Amount: 150 }, TotalRest: 290 });
});

it('ties an overdraft without an opening date to its account, and knows that it is overdue', () => {
  const overdraft = creditOf(
    { productCode: '920' },
    { openDate: '', repaymentAccount: account.Number, creditStatus: '2' },
  );
  new ProductListModel({ Accounts: [account], Credits: [overdraft] });
  expect(account.Overdrafts).toEqual([overdraft]);
  expect(overdraft).toMatchObject({ IsOutstanding: true, IsCredit: false });
});

// In "125" the month first takes "12", which leaves too few digits for the year, so it gives one
// back: 1 and 25. In "03.2027" the century is skipped.
it.each([
  ['1225', '12/25'],
  ['125', '01/25'],
  ['12/25', '12/25'],
  ['03.2027', '03/27'],
  ['', ''],
])('reads the expiry "%s" of a card', (expire, shown) =>
  expect(new CardModel({ expire }).Expire).toBe(shown),
);
