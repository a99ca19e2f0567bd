/*
 * Takes a document through saving, signing and sending, and a transfer through the ledger, each on
 * a `Bank` of its own so that the tests share no state.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Bank, Refusal } from '../bank.ts';
import { Documents } from './documents.ts';
import { Ledger } from './ledger.ts';
import { accountNumber, isAccountOf, ownBank } from './requisites.ts';

test('a document is executed once, after it was signed and sent, and only for its company', () => {
  const documents = new Bank().get(Documents);
  // With 0, `send` finishes the document at once instead of setting a timer, so its status can be
  // read on the next line.
  documents.processing = 0;
  let executed = 0;
  documents.addKinds({ doc_platpor: { title: 'Платёж', execute: () => void executed++ } });

  const { id } = documents.save('1001', { docType: 'doc_platpor', amount: 10 });
  assert.throws(() => documents.get('1002', id), Refusal);
  assert.throws(() => documents.send('1001', id), Refusal);
  documents.sign('1001', id);
  assert.throws(() => documents.save('1001', { id, amount: 20 }), Refusal);
  documents.send('1001', id);
  assert.equal(documents.get('1001', id).status, 'end');
  // The status is "end" by now, so this `send` returns early and `executed` stays 1.
  documents.send('1001', id);
  documents.of('1001');
  assert.equal(executed, 1);
});

test('a transfer within the bank stands on both statements, and balances follow', () => {
  const ledger = new Bank().get(Ledger);
  const [from, to] = ['1', '2'].map((serial) => accountNumber('40702', '810', serial));
  // An opening balance is an entry with an empty purpose: it counts towards the balance, but
  // `lines` leaves it out.
  ledger.open(from, 100, new Date(0));
  ledger.open(to, 0, new Date(0));
  const at = new Date();
  ledger.transfer({
    amount: 30.1,
    at,
    payer: { account: from, name: 'А' },
    payee: { account: to, name: 'Б' },
    purpose: 'Перевод',
    docNumber: '1',
  });
  assert.deepEqual([ledger.balance(from), ledger.balance(to)], [69.9, 30.1]);
  assert.deepEqual(
    [from, to].map((account) => ledger.lines(account, at, new Date(8.64e15)).map(({ debit }) => debit)),
    [[true], [false]],
  );
  // The check digit covers the last three digits of the BIK: going from 881 to 882 adds 1 × 3 to
  // the sum, which then ends in 3 and not in 0.
  assert.ok(isAccountOf(ownBank.bik, from) && !isAccountOf('044525882', from));
});
