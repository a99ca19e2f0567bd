/*
 * Tests payment orders from saving to the balance, the statement, the printed form and the
 * bookkeeper's file. Each test gets a new bank and a valid order from `beforeEach`, so it can
 * change products freely and name just the fields in which its own payment differs. `pay` takes an
 * order through saving, signing and sending; refusals and warnings are thrown on that way, while a
 * lack of money that the client chose to ignore shows up later as a declined document.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { Refusal, Warning } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Call } from '../core/area.ts';
import { counterparties } from '../core/counterparties.ts';
import { inDays, isoDay } from '../core/days.ts';
import { Documents } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { openBank } from '../open-bank.ts';
import { Accounts } from '../products/accounts.ts';
import { freeLimit } from '../products/borrowing.ts';
import { bookkeepingFile } from '../statements/bookkeeping-file.ts';
import { Statements } from '../statements/statements.ts';

const { forest } = counterparties;
const main = { number: '40702810600000004821' };

let bank: Bank;
let documents: Documents;
let order: Record<string, unknown>;

beforeEach(() => {
  bank = openBank();
  documents = bank.get(Documents);
  // Lets a test read the outcome right after `pay`, with no waiting.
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

/**
 * Gives back the id, by which the tests read the document again after sending.
 */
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
  // Rounded to kopecks, since the subtraction can leave a binary remainder.
  assert.equal(bank.get(Accounts).balance(main), Math.round((before - 1000.5) * 100) / 100);
  // 8.64e15 is the latest time a Date can hold, so the period has no end in practice. The new
  // payment is expected as the first line.
  const [line] = bank.get(Ledger).lines(main.number, new Date(0), new Date(8.64e15));
  assert.deepEqual([line.documentId, line.amount, line.payee.inn], [id, 1000.5, forest.inn]);
});

test('a payment that is dated ahead goes out on its day', ({ mock }) => {
  // The clock is replaced before the order is saved, so that any timer set for it is a mocked one
  // too.
  mock.timers.enable({ apis: ['setTimeout', 'Date'], now: Date.now() });
  const before = bank.get(Accounts).balance(main);
  const id = pay({ docDate: isoDay(inDays(9)) });
  const state = () => [documents.get('1001', id).status, bank.get(Accounts).balance(main) === before];
  assert.deepEqual(state(), ['for_send', true]);
  // Setting the time moves the mocked clock but runs no timers; the tick after it does.
  mock.timers.setTime(+inDays(9));
  mock.timers.tick(1000);
  assert.deepEqual(state(), ['end', false]);
});

test('a payment between own accounts names only the account that gets the money', () => {
  const taxes = bank.get(Accounts).find('1001', '40702810500000000077');
  const before = bank.get(Accounts).balance(taxes);
  // The undefined fields override those of the common order, so the payee can be found by
  // `corrAccId` alone.
  pay({
    corrType: 'SELF',
    corrAccId: taxes.id,
    corrInn: undefined,
    corrAccNumber: undefined,
    corrBankBik: undefined,
  });
  assert.equal(bank.get(Accounts).balance(taxes), before + 1000.5);
});

test('a deposit can be added to, unless its terms forbid it', () => {
  const [deposit] = bank.get(Accounts).deposits;
  const before = bank.get(Accounts).balance(deposit);
  pay({ corrType: 'SELF', corrAccId: deposit.id });
  assert.equal(bank.get(Accounts).balance(deposit), before + 1000.5);
  // The same deposit took 1000.5 just before, so it is the size of this sum that is refused. The
  // next case uses an ordinary sum and changes the terms instead.
  assert.throws(() => pay({ corrType: 'SELF', corrAccId: deposit.id, amount: 4_500_000 }), /максимальная/);
  deposit.mayAdd = false;
  assert.throws(() => pay({ corrType: 'SELF', corrAccId: deposit.id }), Refusal);
});

test('an overdraft pays what its account lacks', () => {
  const accounts = bank.get(Accounts);
  const overdraft = accounts.credits.find(({ id }) => id === '5003')!;
  const account = accounts.find('1001', overdraft.repaymentAccount);
  // The sum is 1000 more than the account holds, so the account ends at 0 and the overdraft lends
  // the rest. `toFixed` also makes the amount a string, as a form may send it.
  pay({ accId: account.id, amount: (accounts.balance(account) + 1000).toFixed(2) });
  assert.deepEqual([accounts.balance(account), overdraft.drawn], [0, 1000]);
});

test('a wrong order is refused, and one without money is warned of and then declined', () => {
  // Each entry spoils an otherwise valid order. 10.005 has a fraction of a kopeck. Raising the
  // last digit of the account breaks its control sum. The INN 7802540110 has a weighted sum of
  // 127, which leaves 6 when divided by 11, yet its last digit is 0.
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
  // Too large a sum is a warning, not a refusal: the client may insist, and then the order is
  // saved and declined on sending.
  assert.throws(() => documents.save('1001', { ...order, ...tooMuch }), Warning);
  const id = pay({ ...tooMuch, ignoreWarnings: true });
  assert.equal(documents.get('1001', id).status, 'decline');
  assert.equal(documents.get('1001', id).declineInfo, 'Недостаточно средств на счете');
});

test('a payment from credit funds lowers the limit and leaves the own money alone', () => {
  const accounts = bank.get(Accounts);
  const money = () => [
    accounts.balance(main),
    freeLimit(accounts, accounts.lines[0]),
    accounts.credits[0].limit,
  ];
  // The credit's limit isn't needed from the first reading, as its expected value is written out
  // below.
  const [own, free] = money();
  pay({ amount: 2_000_000, creditContractNum: 'КЛ-2025/77' });
  pay({ amount: 100_000, creditContractNum: 'КД-2025/118' });
  // The own balance stays, the line's free limit falls by the 2 000 000 taken, and the credit is
  // left with 300 000 after its 100 000.
  const expected = [own, Number((free! - 2_000_000).toFixed(2)), 300_000];
  assert.deepEqual(money(), expected);

  // Two contracts with too little left and one number that belongs to no contract behave alike: a
  // warning first, then a declined order.
  for (const creditContractNum of ['КЛ-2025/77', 'КД-2025/118', 'КД-0']) {
    const tooMuch = { amount: 1_000_000, creditContractNum };
    assert.throws(() => pay(tooMuch), Warning);
    assert.equal(documents.get('1001', pay({ ...tooMuch, ignoreWarnings: true })).status, 'decline');
  }
  // The declined orders have taken nothing from any of the three.
  assert.deepEqual(money(), expected);
});

test('ids rise with time, and every payer counts its own orders', () => {
  const highest = Math.max(...documents.of('1001').map(({ docNumber }) => Number(docNumber)));
  assert.equal(documents.get('1001', pay({})).docNumber, `${highest + 1}`);

  const lines = bank.get(Ledger).lines(main.number, new Date(0), new Date(8.64e15));
  const orders = documents.of('1001').filter(({ docType }) => docType === 'doc_platpor');
  // Ledger lines and payment orders are put in one list, as their ids must rise together.
  const rows = [...lines, ...orders.map(({ id, createStamp }) => ({ id, at: new Date(createStamp) }))];
  rows.sort((one, other) => Number(one.id) - Number(other.id));
  const tolerance = 10 * 60_000;
  // `slice(1)` shifts the index by one, so `rows[index]` is the row before. A row may be dated up
  // to ten minutes (600 000 ms) earlier than that one.
  assert.ok(rows.slice(1).every(({ at }, index) => +at > +rows[index].at - tolerance));
  const numbers = lines.map(({ payer, docNumber }) => `${payer.inn} ${docNumber}`);
  // A set drops repeats, so equal sizes mean that no payer has used a number twice.
  assert.equal(new Set(numbers).size, numbers.length);
});

test('a tax payment keeps its fields on paper and in the file for the bookkeeper', () => {
  const { taxOffice } = counterparties;
  const id = pay({
    corrType: 'NALOG',
    corrAccNumber: taxOffice.account,
    corrBankBik: taxOffice.bankBik,
    corrBankCorrAccount: taxOffice.bankCorrAccount,
    stat: '02',
    kbk: '18210102010011000110',
    okato: '45381000',
    ground: 'ТП',
    tax1: 'МС',
    tax2: '03',
    tax3: '2026',
    urgenttype: '3',
  });
  const { rows } = documents.kindOf('doc_platpor').print!(documents.get('1001', id));
  const printed = new Map(rows.map(([caption, value]) => [caption, value]));
  assert.deepEqual(
    [printed.get('Плательщик'), printed.get('КБК')],
    ['ООО "Ромашка"', '18210102010011000110'],
  );

  const today = isoDay(new Date());
  // The period is today alone, the day on which the payment has just been carried out.
  const query = new URLSearchParams({ acc_id_list: '2001', begin_date: today, end_date: today });
  const statements = bank.get(Statements).make({ company: { id: '1001' }, query } as Call);
  const text = new TextDecoder('windows-1251').decode(bookkeepingFile(statements, '1.02').body as Buffer);
  const expected = `СтатусСоставителя=02 ПоказательКБК=18210102010011000110 ОКАТО=45381000 ПоказательОснования=ТП
    ПоказательПериода=МС.03.2026 ПоказательНомера=0 ПоказательДаты=0 Код=0 Очередность=3`;
  // The words are joined by line breaks, so the file must hold these fields side by side and in
  // this order. The period is put together from `tax1`, `tax2` and `tax3` as МС.03.2026, and the
  // fields the order doesn't have are written as 0.
  assert.ok(text.includes(expected.split(/\s+/).join('\r\n')));
});
