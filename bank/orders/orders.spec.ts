/*
 * Carries orders of several kinds from saving to their outcome in a freshly opened bank and checks
 * the balances and the card. The steps share that bank and build on each other, so their order
 * matters.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Documents } from '../core/documents.ts';
import { openBank } from '../open-bank.ts';
import { Accounts } from '../products/accounts.ts';

test('orders move money and block cards, unless the bank has a reason not to', () => {
  const bank = openBank();
  const [documents, products] = [bank.get(Documents), bank.get(Accounts)];
  // Without a processing time the outcome is there as soon as `send` returns, where `carryOut`
  // reads it.
  documents.processing = 0;
  const carryOut = (docType: string, fields: object) => {
    const order = documents.save('1001', { docType, ...fields });
    documents.sign('1001', order.id);
    documents.send('1001', order.id);
    return order.status;
  };
  const [[account], [deposit], [card], [line]] = [
    products.accounts,
    products.deposits,
    products.cards,
    products.lines,
  ];
  const [onAccount, onDeposit] = [products.balance(account), products.balance(deposit)];
  const back = { accNumber: deposit.number, endAccId: account.id };

  // `back` has no amount, so this is refused at saving; the next order is saved, and declined for
  // one ruble too much.
  assert.throws(() => carryOut('partial_deposit_return', back), /amount/);
  assert.equal(carryOut('partial_deposit_return', { ...back, amount: onDeposit + 1 }), 'decline');
  assert.equal(carryOut('early_deposit_return', back), 'end');
  assert.equal(products.balance(deposit), 0);
  // Both sides are rounded to kopecks, as sums of fractions may differ in their last binary
  // digits.
  assert.equal(products.balance(account).toFixed(2), (onAccount + onDeposit).toFixed(2));

  const tranche = { creditLinesId: line.id, issueDate: '2026-01-01' };
  assert.equal(carryOut('directive_credit_tranche', { ...tranche, amount: 1000 }), 'end');
  assert.equal(carryOut('directive_credit_tranche', { ...tranche, amount: line.sum }), 'decline');

  assert.equal(carryOut('card_block_request', { accId: card.id, blockAction: '0', blockReason: '3' }), 'end');
  // The card is blocked for good by the step before, so even an unblocking order is declined.
  assert.equal(carryOut('card_block_request', { accId: card.id, blockAction: '1' }), 'decline');
  assert.equal(card.status, 'block');
});
