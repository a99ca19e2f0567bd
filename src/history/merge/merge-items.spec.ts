import { BuiltInConfig, applySettings } from '@/core/settings';
import { MoneyDocumentModel } from '@/documents';
import { AccountModel, CreditModel } from '@/products';
import { TransactionHistoryItem } from '../items/transaction-history-item';
import { StatementLine } from '../statements/statement-line';
import { mergeItems } from './merge-items';

const [main, taxes] = ['1', '2'].map((id) => new AccountModel({ id, number: `4070${id}`, currency: 'RUR' }));

function document(record: object): MoneyDocumentModel {
  const model = new MoneyDocumentModel('qorsaul', 'doc_platpor');
  model.fromDto({ id: '7', docNumber: '12', amount: 500, accId: '1', accNumber: '40701', ...record });
  return model;
}

const debit = { id: 'd', amount: '500.00', line_is_debet: '1', doc_number: '12', acc_number: '40701' };
const credit = { ...debit, id: 'c', line_is_debet: '0' };

/** What the history shows of these: each operation with its document's id, its account and its amount. */
function merge(documents: MoneyDocumentModel[], lines: object[], byId = true): string[] {
  applySettings(BuiltInConfig);
  applySettings({ history: { historyList: { onMergeItemsUseId: byId } } });
  const read = lines.map((line) => {
    const isIncoming = (line as typeof debit).line_is_debet === '0';
    return new StatementLine(
      { corr_acc_number: isIncoming ? '40702' : '40555', ...line },
      isIncoming ? taxes : main,
    );
  });
  return mergeItems(documents, read, [main, taxes]).map((merged) => {
    const { Model, AccNumber, Amount } = new TransactionHistoryItem(merged);
    return `${Model?.Id} ${AccNumber} ${Amount}`;
  });
}

it.each([
  [
    'a line with the document that it names',
    [document({})],
    [{ ...debit, ext_doc_id: '7' }],
    ['7 40701 -500'],
  ],
  [
    'a line that names the document of another system',
    [document({ extRef: 'x1' })],
    [{ ...debit, ext_doc_id: 'x1' }],
    ['7 40701 -500'],
  ],
  [
    'both sides of a transfer between own accounts, each on its account',
    [document({ corrAccId: '2' })],
    [
      { ...debit, corr_acc_number: '40702', ext_doc_id: '7' },
      { ...credit, ext_doc_id: '7' },
    ],
    ['7 40701 -500', '7 40702 500'],
  ],
  [
    'what has no counterpart by itself',
    [document({})],
    [debit, { ...debit, id: 'e', ext_doc_id: '8' }],
    ['undefined 40701 -500', 'undefined 40701 -500', '7 40701 -500'],
  ],
  [
    'of two documents with the same id the one with the number of the line',
    [document({ docNumber: '3', amount: 90 }), document({})],
    [{ ...debit, ext_doc_id: '7' }],
    ['7 40701 -500', '7 40701 -90'],
  ],
  [
    'a line with no document that still waits for a signature, though it has the same id',
    [document({ status: 'new', signStatus: 0, amount: 90 })],
    [{ ...debit, ext_doc_id: '7' }],
    ['undefined 40701 -500', '7 40701 -90'],
  ],
  [
    'what has been paid once, though an older list has it waiting for a signature',
    [document({ status: 'new', signStatus: 0 })],
    [{ ...debit, ext_doc_id: '7' }],
    ['undefined 40701 -500'],
  ],
  [
    'a line that was numbered anew with the one that was signed, of two documents with the same id',
    [document({ status: 'new', signStatus: 0 }), document({ docNumber: '3', amount: 90, status: 'end' })],
    [{ ...debit, amount: '90.00', doc_number: '777', ext_doc_id: '7' }],
    ['7 40701 -90', '7 40701 -500'],
  ],
])('shows %s', (_, documents, lines, expected) => {
  expect(merge(documents, lines)).toEqual(expected);
});

it.each([
  ['the same payment', {}, ['7 40701 -500']],
  ['another amount', { amount: 501 }, ['undefined 40701 -501', '7 40701 -500']],
  ['another number', { doc_number: '13' }, ['undefined 40701 -500', '7 40701 -500']],
  ['money that came in', credit, ['undefined 40702 500', '7 40701 -500']],
])('recognises without ids: %s', (_, line, expected) => {
  expect(merge([document({})], [{ ...debit, ...line }], false)).toEqual(expected);
});

it('unites a document with one of two equal lines only', () => {
  expect(merge([document({})], [debit, { ...debit, id: 'e' }], false)).toEqual([
    '7 40701 -500',
    'undefined 40701 -500',
  ]);
});

it('knows the credit that pays by its contract', () => {
  applySettings(BuiltInConfig);
  const creditInformation = { openDate: '2026-01-15', contractNum: 'КД-1' };
  const loan = new CreditModel({ id: '5', number: '45207', creditInformation });
  const paid = Object.assign(document({}), { CreditContractNum: 'КД-1' });
  expect(mergeItems([paid], [], [main, loan])).toMatchObject([{ Product: loan }]);
});
