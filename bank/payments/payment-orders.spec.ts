import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { Refusal, Warning } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { counterparties } from '../core/counterparties.ts';
import { Documents } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { openBank } from '../open-bank.ts';
import { Accounts } from '../products/accounts.ts';

const { forest } = counterparties;
const main = { number: '40702810600000004821' };

let bank: Bank;
let documents: Documents;
let order: Record<string, unknown>;

beforeEach(() => {
  bank = openBank();
  documents = bank.get(Documents);
  documents.processing = 0;
  order = {
    docType: 'doc_platpor',
    accId: bank.get(Accounts).find('1001', main.number).id,
    amount: 1000.5,
    docDate: new Date().toISOString().slice(0, 10),
    description: 'Оплата по счету № 5',
    corrType: 'UL',
    corrFullname: forest.name,
    corrInn: forest.inn,
    corrAccNumber: forest.account,
    corrBankBik: forest.bankBik,
  };
});

function pay(fields: object): string {
  const { id } = documents.save('1001', { ...order, ...fields });
  documents.sign('1001', id);
  documents.send('1001', id);
  return id;
}

test('a payment order is taken off the balance and stands on the statement', () => {
  const before = bank.get(Accounts).balance(main);
  const id = pay({});
  assert.equal(documents.get('1001', id).status, 'end');
  assert.equal(bank.get(Accounts).balance(main), Math.round((before - 1000.5) * 100) / 100);
  const [line] = bank.get(Ledger).lines(main.number, new Date(0), new Date(8.64e15));
  assert.deepEqual([line.documentId, line.amount, line.payee.inn], [id, 1000.5, forest.inn]);
});

test('a payment between own accounts names only the account that gets the money', () => {
  const taxes = bank.get(Accounts).find('1001', '40702810500000000077');
  const before = bank.get(Accounts).balance(taxes);
  pay({
    corrType: 'SELF',
    corrAccId: taxes.id,
    corrInn: undefined,
    corrAccNumber: undefined,
    corrBankBik: undefined,
  });
  assert.equal(bank.get(Accounts).balance(taxes), before + 1000.5);
});

test('a wrong order is refused, and one without money is warned of and then declined', () => {
  const wrong: Record<string, unknown>[] = [
    { amount: 0 },
    { amount: 10.005 },
    { accId: '1' },
    { docDate: '2020-01-01' },
    { description: ' ' },
    { corrBankBik: '044525000' },
    { corrAccNumber: forest.account.replace(/.$/, (digit) => `${(Number(digit) + 1) % 10}`) },
    { corrInn: '7802540110' },
    { corrAccNumber: main.number, corrBankBik: '044525881' },
    { corrType: 'NALOG', kbk: '182' },
  ];
  for (const fields of wrong) {
    assert.throws(
      () => documents.save('1001', { ...order, ...fields, ignoreWarnings: true }),
      Refusal,
      `${Object.entries(fields)}`,
    );
  }
  const tooMuch = { amount: 9_000_000 };
  assert.throws(() => documents.save('1001', { ...order, ...tooMuch }), Warning);
  const id = pay({ ...tooMuch, ignoreWarnings: true });
  assert.equal(documents.get('1001', id).status, 'decline');
  assert.equal(documents.get('1001', id).declineInfo, 'Недостаточно средств на счете');
});
