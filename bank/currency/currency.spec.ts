/*
 * Drives currency orders through a whole bank and checks the balances, refusals and declines that
 * follow. The tests about orders call open() for a bank of their own and then save, sign and send
 * documents as company 1001. The last test needs no bank: it calls the quote handlers directly.
 * The expected figures rest on the bank's first balances and rates, so a change to either shows up
 * here.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Call } from '../core/area.ts';
import { Documents } from '../core/documents.ts';
import type { Fields } from '../core/documents.ts';
import { openBank } from '../open-bank.ts';
import { Accounts } from '../products/accounts.ts';
import { quotes } from './quotes.ts';

function open() {
  const bank = openBank();
  const [documents, accounts] = [bank.get(Documents), bank.get(Accounts)];
  // The tests read balances and statuses straight after sending, without waiting, so an order has
  // to be carried out within send itself.
  documents.processing = 0;
  // Takes the first account in each currency among those of the whole bank. Orders are sent for
  // company 1001, so these have to be its accounts.
  const [rubles, dollars] = ['RUR', 'USD'].map((iso) =>
    accounts.accounts.find(({ currency }) => currency === iso)!,
  );
  const balances = () => [rubles, dollars].map((account) => accounts.balance(account));
  // Returns the document that save gave. The test of a decline reads its status after sending, so
  // it counts on that object being updated in place.
  const send = (fields: Fields) => {
    const document = documents.save('1001', fields);
    documents.sign('1001', document.id);
    documents.send('1001', document.id);
    return document;
  };
  // A transfer that passes the checks as it stands; tests override single fields to break one rule
  // at a time.
  const transfer = {
    docType: 'doc_platpor_curr',
    accId: dollars.id,
    payAmount: 100,
    corrFullname: 'NORD GMBH',
    corrAddress: 'Hafen 4',
    corrCountryCode: '276',
    corrAccNumber: 'DE89',
    corrBankSwift: 'HNSADEHH',
    description: 'INVOICE 7',
    chargesType: 'OUR',
    chargesAccId: rubles.id,
  };
  return { accounts, documents, rubles, dollars, balances, send, transfer };
}

test('a transfer in another currency is converted, and its charge is booked apart', () => {
  const { balances, send, transfer } = open();
  send({ ...transfer, payAmount: undefined, isMultiCurr: true, amount: 925, currCode: '978' });
  // 925 euros cost 1002 dollars, taking that account from 18,420.55 to 17,418.55. The OUR charge
  // takes 2500 rubles from the other, from 1,284,350.20 to 1,281,850.20.
  assert.deepEqual(balances(), [1_281_850.2, 17_418.55]);
});

test('a wrong transfer is refused, one without money is declined, and a changed one forgets what was removed', () => {
  const { documents, send, transfer } = open();
  assert.throws(() => send({ ...transfer, corrBankSwift: 'NOSUCHXX' }), /SWIFT/);
  assert.throws(() => send({ ...transfer, description: 'Счёт 7' }), /латиницей/);
  // 99,000 is more than the dollar account holds. With ignoreWarnings the shortage does not stop
  // the saving, so it is met at execution.
  assert.equal(send({ ...transfer, payAmount: 99_000, ignoreWarnings: true }).status, 'decline');
  const { id } = documents.save('1001', { ...transfer, intermediaryBankSwift: 'GULFAEAD' });
  assert.equal(documents.save('1001', { ...transfer, id })['intermediaryBankSwift'], undefined);
});

test('a transfer whose account was closed meanwhile is declined for that reason', () => {
  const { accounts, documents, transfer } = open();
  const { id } = documents.save('1001', transfer);
  documents.sign('1001', id);
  // Closing comes after saving and signing, so the checks have already passed and the lookup
  // during execution is what fails.
  accounts.closeAll('1001');
  documents.send('1001', id);
  const { status, declineInfo } = documents.get('1001', id);
  assert.deepEqual([status, declineInfo], ['decline', 'Счет не найден']);
});

test('an exchange is taken only at the rate of the bank', () => {
  const { balances, dollars, rubles, send } = open();
  const order = {
    docType: 'doc_currbuy',
    debitAccId: rubles.id,
    creditAccId: dollars.id,
    employee: 'Иванова',
  };
  // At 92.5 rubles a dollar, 100 dollars cost 9250, so an offer of 925 is refused.
  assert.throws(() => send({ ...order, amountCredit: 100, amountDebit: 925 }), /курсу/);
  send({ ...order, amountCredit: 100, amountDebit: 9250 });
  assert.deepEqual(balances(), [1_275_100.2, 18_520.55]);
});

test('each past movement of currency has one order, and it is one that the bank would take', () => {
  const { documents } = open();
  const past = documents.of('1001').filter(({ docType }) => /^doc_(platpor_curr|currbuy)$/.test(docType));
  assert.deepEqual(
    past.map((order) => order['payAmount'] ?? order['amountCredit']),
    [30_000, 4180, 5250],
  );
  for (const transfer of past.filter((order) => order['payAmount'])) {
    // Without its id the transfer is saved as a new one, and a refusal would throw and fail the
    // test.
    documents.save('1001', { ...transfer, id: undefined });
  }
});

test('the dealing desk quotes the same rate everywhere, and a better one only for large deals', () => {
  // Expands 'POST curr_rate' into the key 'POST rest/corp/curr_rate' and hands the handler just
  // the parts of a call that it reads.
  const ask = (route: string, body = {}, query = '') =>
    quotes[route.replace(' ', ' rest/corp/')]({
      body,
      query: new URLSearchParams(query),
      company: {},
    } as Call) as Record<string, unknown>;
  const pair = { creditCurrIsoCode: 'USD', debitCurrIsoCode: 'RUR' };
  const large = { amount: 20_000, amountCurrency: 'USD' };
  const rates = [
    ask('POST curr_rate', pair)['rate'],
    ask('POST curr_rate/prime', large)['price'],
    ask('GET ic_deal', {}, 'policyNumber=7001')['exchangeRate'],
  ];
  assert.deepEqual(rates, ['92.5000', '92.5000', '92.5000']);
  assert.equal(ask('POST rate_validity', { ...pair, rate: '90' })['result'], 'false');
  assert.equal(ask('POST curr_rate/prime', { ...large, amount: 10 })['success'], 'false');
  assert.throws(() => ask('GET curr_rate/preferred', {}, 'amount=10&amountCurrency=USD'));
});
