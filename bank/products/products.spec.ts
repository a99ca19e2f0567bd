/*
 * Checks the seeded bank through its route handlers, without a server: balances, check digits, the
 * separation of companies, credits and look-ups. Before each test a new bank is opened, so a test
 * may change data without upsetting the next. Most checks go through ask, which builds the call a
 * handler expects for one user and one of her companies. The expected ids, sums and positions come
 * from the seeded data and must change together with it.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Bank } from '../bank.ts';
import { companyRoutes } from '../companies/companies.ts';
import type { Call } from '../core/area.ts';
import { russianBanks } from '../core/banks.ts';
import { counterparties } from '../core/counterparties.ts';
import { Ledger } from '../core/ledger.ts';
import type { Party } from '../core/ledger.ts';
import { isAccountOf, taxNumber } from '../core/requisites.ts';
import { Users } from '../core/users.ts';
import { openBank } from '../open-bank.ts';
import { Accounts } from './accounts.ts';
import { lookUpRoutes } from './look-ups.ts';
import { productRoutes } from './products.ts';

let bank: Bank;
let accounts: Accounts;

beforeEach(() => {
  bank = openBank();
  accounts = bank.get(Accounts);
});

/** What the bank answers to Ivanova, who acts for one of her companies. */
function ask(route: string, { companyId = '1001', query = '', params = {}, body = {} } = {}) {
  const user = bank.get(Users).byLogin('ivanova');
  const company = user?.companies.find(({ id }) => id === companyId);
  // Holds just the fields that the handlers under test read, hence the cast. A companyId that
  // isn't among the user's companies leaves company undefined.
  const call = { bank, user, company, query: new URLSearchParams(query), params, body } as unknown as Call;
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- as an app reads the JSON
  return { ...productRoutes, ...lookUpRoutes, ...companyRoutes }[route](call) as any;
}

test('accounts end with what the bank says, and never had less than nothing', () => {
  assert.equal(accounts.balance(accounts.find('1001', '40702810600000004821')), 1_284_350.2);
  for (const { number } of accounts.accounts) {
    let balance = accounts.balance({ number });
    // Walks back from today's balance, undoing one line at a time: a debit is added again, a
    // credit taken off. This needs the newest lines first. The last step reaches the opening
    // balance, so that is checked too.
    for (const { debit, amount } of bank.get(Ledger).lines(number, new Date(0), new Date())) {
      balance += debit ? amount : -amount;
      assert.ok(balance > 0, `${number}: ${balance}`);
    }
  }
});

test('requisites have their right check digits', () => {
  // Nine digits get one check digit, here 3; ten digits get two, here 59.
  assert.equal(taxNumber('770708389'), '7707083893');
  assert.equal(taxNumber('5001007322'), '500100732259');
  const banks = russianBanks.filter(({ typeCode }) => typeCode === '20');
  const everybody: Party[] = Object.values(counterparties);
  const firms = everybody.filter(({ account }) => account.startsWith('4'));
  assert.ok(firms.every(({ account, bankBik }) => isAccountOf(bankBik ?? '', account)));
  assert.ok(accounts.accounts.every(({ number }) => isAccountOf('044525881', number)));
  // For a correspondent account the key isn't the whole BIC but a zero with its fifth and sixth
  // digits: 044525881 would give 025.
  assert.ok(banks.every(({ bik, corrAccount }) => isAccountOf(`0${bik.slice(4, 6)}`, corrAccount)));
});

test('nobody sees or names what belongs to another company', () => {
  const [ofIvanova] = accounts.accounts.filter(({ companyId }) => companyId === '1002');
  assert.equal(
    ask('GET rest/corp/account', { companyId: '1002' }).account.id,
    ofIvanova.id,
    'one, not a list',
  );
  // Asks as company 1001, the default, for an account of 1002.
  assert.throws(() => ask('GET rest/corp/account/stays', { query: `account_number=${ofIvanova.number}` }));
  assert.throws(() => ask('GET rest/corp/payment_schedule', { companyId: '1002', query: 'account_id=5001' }));
  assert.throws(() => ask('PUT rest/corp/product/change_alias', { body: { id: ofIvanova.id, alias: 'x' } }));
  assert.throws(() => ask('PUT rest/corp/company/change_active/:id', { params: { id: '9999' } }));
});

test('a credit, its schedule and its line agree', () => {
  // Picks by position: the second credit must be the overdue one and the fourth the one drawn from
  // the line.
  const [, overdue, , tranche] = ask('GET rest/corp/credit').credit;
  const schedule = ask('GET rest/corp/payment_schedule', { query: `account_id=${overdue.id}` });
  assert.equal(schedule.planPays[0].amount, overdue.creditInformation.outstandingAmount);
  assert.ok(new Date(schedule.planPays[0].payDate) < new Date(), 'still to be paid, though it was due');
  const line = ask('GET rest/corp/velk/credit_line');
  // The tranche names its line by contract in creditProductType. Both debts are strings with two
  // decimals, so they can be compared directly.
  assert.equal(tranche.creditProductType, line.contractID);
  assert.equal(line.debtSum, tranche.balance);
});

test('finds the owners of its own cards and phones, and sends only the requisites of the company that asks', () => {
  assert.equal(
    ask('GET rest/corp/other_corr/card', { query: 'card_number=2200701234564417' }).corrInn,
    '7709123453',
  );
  assert.throws(
    () => ask('GET rest/corp/other_corr/phone', { query: 'phoneNumber=79990000000' }),
    /не найден/,
  );
  // The same letter is sent twice. Only the company differs, so the second refusal must come from
  // the ownership check.
  const letter = { body: { id: '3001', email: 'anna@romashka.example' } };
  assert.deepEqual(ask('POST rest/corp/send/transfer_detail/product', letter), {});
  assert.throws(
    () => ask('POST rest/corp/send/transfer_detail/product', { ...letter, companyId: '1002' }),
    /не найден/,
  );
  // A single total still comes in a list, unlike a single account, which is sent bare.
  assert.deepEqual(ask('GET rest/corp/my_finance', { companyId: '1002' }), [
    { currISOCode: 'RUR', amount: '312480.75' },
  ]);
});
