/*
 * Tests the statement routes against a whole bank, by calling the handlers directly and not over
 * HTTP. Most tests first ask for a statement with askFor, which also stores it in the bank, and
 * then use its id or the ids of its lines for printing and for orders. They check that the
 * balances add up, that the files open with the right bytes and that another company is refused.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { strFromU8, unzipSync } from 'fflate';
import { Answer } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Call } from '../core/area.ts';
import { inDays, isoDay } from '../core/days.ts';
import { Ledger } from '../core/ledger.ts';
import { Users } from '../core/users.ts';
import { printForm } from '../documents/print-form.ts';
import { openBank } from '../open-bank.ts';
import { orderForm } from '../payments/order-form.ts';
import { Accounts } from '../products/accounts.ts';
import { busyMonth } from '../products/movements.ts';
import { statementRoutes } from './statements.ts';

/**
 * Opened anew before each test, so statements and transfers made by one test don't reach the next.
 */
let bank: Bank;
const today = isoDay(new Date());
const lastDays = (count: number) => ({ begin_date: isoDay(inDays(-count)), end_date: today });
const period = lastDays(30);

beforeEach(() => (bank = openBank()));

/** What the bank answers to a company; Ромашка asks unless another does. */
async function ask(path: string, query: Record<string, string>, companyId = '1001') {
  const company = bank.get(Users).company(companyId);
  // The handlers get just these three fields, hence the cast; a route that reads more of the call
  // needs them added here.
  const call = { bank, company, query: new URLSearchParams(query) } as unknown as Call;
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- as an app reads the JSON
  return (await statementRoutes[`GET rest/corp/${path}`](call)) as any;
}

const askFor = async (accId: string, asked = period) =>
  (await ask('statement/offline/ul_get_stmt', { acc_id_list: accId, ...asked })).statementAnswer;

for (const days of [30, 365]) {
  test(`a statement of ${days} days leads from its opening balance to its closing one, and names the documents behind it`, async () => {
    const statement = await askFor('2001', lastDays(days));
    const sum = (sign: string) =>
      statement.lines
        .filter((line: { line_is_debet: string }) => line.line_is_debet === sign)
        .reduce((total: number, { amount }: { amount: number }) => total + amount, 0);
    // Credits are marked '0' and debits '1'. Both sides are rounded to kopecks before comparing,
    // since adding amounts such as 0.1 and 0.2 as floating-point numbers leaves a tail.
    const reached = statement.head_opening_balance + sum('0') - sum('1');
    assert.equal(reached.toFixed(2), statement.head_closing_balance.toFixed(2));
    // The period ends today and takes in the whole day, so the closing balance has to be the
    // present balance of the account.
    assert.equal(
      statement.head_closing_balance,
      bank.get(Accounts).balance({ number: statement.head_account_number }),
    );
    assert.ok(statement.lines.some((line: { ext_doc_id?: string }) => line.ext_doc_id));
  });
}

test('a line makes an order to whom the money came from or went', async () => {
  const { lines } = await askFor('2001');
  for (const line of lines) {
    const order = await ask('statement/offline/getplatpordata_by_stmline', { stm_line_id: line.id });
    // In a line, acc_number is the payer and corr_acc_number the payee, whichever of them is the
    // company. A debit is therefore repeated to corr_acc_number, and a credit goes back to
    // acc_number.
    assert.equal(order.corrAccNumber, line.line_is_debet === '1' ? line.corr_acc_number : line.acc_number);
    assert.equal(order.accId, '2001');
  }
});

test('nobody reads or prints the statements of others', async () => {
  const { id, lines } = await askFor('2001');
  // The ids are real and belong to company 1001, so the refusals come from the check of the owner,
  // not from an unknown id.
  const asOther = (path: string, query: Record<string, string>) => ask(path, query, '1002');
  await assert.rejects(asOther('statement/offline/ul_get_stmt', { acc_id_list: '2001', ...period }));
  await assert.rejects(asOther('print/stm_pdf', { doc_ids: id }));
  await assert.rejects(asOther('statement/offline/getplatpordata_by_stmline', { stm_line_id: lines[0].id }));
});

test('an operation that only a statement knows is printed, for its company alone', async () => {
  const { lines } = await askFor('2001');
  // Without ext_doc_id there is no document to find, so the form has to be made from the ledger
  // line itself.
  const incoming = lines.find((line: { ext_doc_id?: string }) => !line.ext_doc_id);
  const print = async (companyId: string) => (await printForm(bank, companyId, [incoming.id])).body;
  assert.match(`${await print('1001')}`, /^%PDF/);
  await assert.rejects(print('1002'));
  // Months count from 0, so this is 5 March, printed as 05.03.2026.
  const { rows } = orderForm(bank.get(Ledger).line(incoming.id)!, new Date(2026, 2, 5));
  assert.match(rows.join('\n'), /Сумма прописью,.* рублей \d\d копе[^]*ИСПОЛНЕНО 05.03.2026/);
});

test('every format is a real file', async () => {
  const { id, head_account_number } = await askFor('2001');
  // DOCX and XLSX are both ZIP archives, which begin with PK.
  for (const [format, beginning] of [
    ['pdf', '%PDF'],
    ['docx', 'PK'],
    ['xlsx', 'PK'],
  ]) {
    const file: Answer = await ask(`print/stm_${format}`, { doc_ids: id, print_mode: 'with_lines' });
    assert.ok(`${file.body}`.startsWith(beginning), format);
  }
  const file: Answer = await ask('velk/statement/offline/ul_get_stmt_1c/1_02', {
    acc_id_list: '2001',
    ...period,
  });
  const text = new TextDecoder('windows-1251').decode(file.body as Buffer);
  // [^]* also runs over line breaks, so the version, the account and the end mark must come in
  // this order anywhere in the text.
  assert.match(text, new RegExp(`ВерсияФормата=1.02[^]*РасчСчет=${head_account_number}[^]*КонецФайла`));
});

test('a test can have as many operations as it needs', async () => {
  // A new account, so the count below takes in the 1000 transfers and nothing else.
  const account = bank.get(Accounts).open('1001', 'Оживленный', 5_000_000);
  busyMonth({ account: account.number, name: 'ООО "Ромашка"' }, 1000).forEach((transfer) =>
    bank.get(Ledger).transfer(transfer),
  );
  assert.equal((await askFor(account.id)).lines.length, 1000);
});

test('a signed statement is an archive of the table and its signature', async () => {
  const [account] = bank.get(Accounts).accounts;
  const { statementAnswer } = await ask('statement/offline/ul_get_stmt', {
    ...period,
    acc_id_list: account.id,
  });
  const { body } = await ask('print/zip/stm_csv_sign', { doc_ids: statementAnswer.id, format: 'BASE64' });
  const files = unzipSync(body);
  // One more than the lines, for the heading row.
  assert.equal(strFromU8(files['statement.csv']).split('\r\n').length, statementAnswer.lines.length + 1);
  // A SHA-256 digest has 32 bytes, which makes 44 characters of Base64 with a single = at the end.
  assert.match(strFromU8(files['statement.csv.sig']), /^[\w+/]+=$/);
});
