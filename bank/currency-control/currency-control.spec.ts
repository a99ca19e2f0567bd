/*
 * Tries out currency control on a newly opened bank with its starting data. `setUp` gives each
 * test a bank of its own, an order against the notice of 8400 dollars, and `send`, which saves,
 * signs and sends an application. The tests cover where the money of an order goes, what is
 * refused on saving, what a second save leaves out, and that a contract can be closed only once.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Documents } from '../core/documents.ts';
import type { Fields } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { openBank } from '../open-bank.ts';
import { Accounts } from '../products/accounts.ts';
import { Register } from './register.ts';
import { transitAccount } from './transit.ts';

function setUp() {
  const bank = openBank();
  const documents = bank.get(Documents);
  // The tests read the status right after sending, so processing must take no time.
  documents.processing = 0;
  const accountIn = (wanted: string) =>
    bank.get(Accounts).accounts.find(({ currency }) => currency === wanted)!;
  const [rubles, dollars] = [accountIn('RUR'), accountIn('USD')];
  const order = {
    docType: 'doc_transit_pay_doc',
    transAccId: transitAccount.id,
    noticeNumber: '64',
    noticeDate: '2026-03-02',
    transAmountTotal: '8400',
    contrNum: '14/25',
    employee: 'Иванова Анна',
    phone: '79161234567',
  };
  const send = (fields: Fields) => {
    const document = documents.save('1001', fields);
    documents.sign('1001', document.id);
    documents.send('1001', document.id);
    return document;
  };
  // In the order transit, dollars, roubles, which the expected differences follow.
  const balances = () =>
    [transitAccount, dollars, rubles].map(({ number }) => bank.get(Ledger).balance(number));
  return { bank, documents, rubles, dollars, order, send, balances };
}

test('a transit order sells one part and credits the other, and the same money can’t go twice', () => {
  const { rubles, dollars, order, send, balances } = setUp();
  const parts = {
    ...order,
    amountSellCurr: '400',
    recvRurAccId: rubles.id,
    amountCredit: '8000',
    accCreditId: dollars.id,
    accCreditSelfBnk: true,
  };
  const before = balances();
  assert.equal(send(parts).status, 'end');
  // The account held 11 550, so 3150 is left and a second 8400 isn't covered. Ignoring the warning
  // lets the order get as far as `execute`, which declines it.
  assert.equal(send({ ...parts, ignoreWarnings: true }).status, 'decline');
  // The 400 dollars sold bring 37 000 roubles, or 92.5 each.
  assert.deepEqual(
    balances().map((balance, index) => Math.round(balance - before[index])),
    [-8400, 8000, 37_000],
  );
});

test('a transit order is refused when it is more than its notice, or goes to an account in another currency', () => {
  const { documents, rubles, order } = setUp();
  assert.throws(() => documents.save('1001', { ...order, amountSellCurr: '9000', recvRurAccId: rubles.id }));
  // With no `accCredit` the order looks for a dollar account of the company's own, so the rouble
  // one is refused.
  assert.throws(() => documents.save('1001', { ...order, amountCredit: '8400', accCreditId: rubles.id }));
});

test('what an application no longer says is gone when it is saved again', () => {
  const { documents, rubles, dollars, order } = setUp();
  const { id } = documents.save('1001', { ...order, amountCredit: '8400', accCreditId: dollars.id });
  const again = documents.save('1001', { ...order, id, amountSellCurr: '8400', recvRurAccId: rubles.id });
  assert.deepEqual([again.id, again['amountCredit'], again.status], [id, undefined, 'new']);
});

test('a contract leaves the register once', () => {
  const { bank, send } = setUp();
  const [{ dpnum: dpNum, dpdate: dpDate }] = bank.get(Register).of('1001');
  const application = { docType: 'dealpass_close_181', dealPassList: { dpNum, dpDate }, groundCode: '6.1.2' };
  assert.deepEqual([send(application).status, send(application).status], ['end', 'decline']);
});
