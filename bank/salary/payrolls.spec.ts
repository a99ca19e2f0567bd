import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { Documents } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { describe } from '../documents/document-view.ts';
import { openBank } from '../open-bank.ts';
import { personalAccount } from './first-data.ts';
import { readExchangeFile, readTextFile } from './payroll-files.ts';
import { addPayroll } from './payrolls.ts';

const sample = (name: string) => readFileSync(new URL(`samples/${name}`, import.meta.url), 'utf8');

test('a payroll waits for its money and is then paid out to the kopeck', ({ mock }) => {
  mock.timers.enable({ apis: ['setTimeout'] });
  const bank = openBank();
  const [documents, ledger] = [bank.get(Documents), bank.get(Ledger)];
  const payroll = addPayroll(bank, '1001', readTextFile(sample('payroll.txt')));
  const account = `${payroll['receiverAccNumber']}`;
  documents.sign('1001', payroll.id);
  documents.send('1001', payroll.id);
  mock.timers.tick(documents.processing);
  assert.equal(payroll.status, 'for_send');
  const { actions } = describe(bank, payroll) as { actions: string[] };
  assert.equal(actions[0], 'create_transfer');

  ledger.open(account, 157_500.5, new Date());
  mock.timers.tick(1000);
  assert.deepEqual([payroll.status, ledger.balance(account)], ['end', 0]);
});

test('broken files are refused with a reason', () => {
  assert.throws(() => readExchangeFile(sample('payroll.xml').slice(0, -20)), /неполон/);
  assert.throws(() => readTextFile('\n'), /нет сотрудников/);
  assert.throws(() => readTextFile('Орлов Иван;123;10'), /Строка 1: нужны/);
  assert.throws(() => readTextFile(`Орлов Иван;${personalAccount(1)};-5`), /не сумма/);
});
