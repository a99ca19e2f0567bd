/*
 * Checks the history filter from its form down to the operations and documents that it lets
 * through, together with the bar that names what is in force. Before each test a new model is
 * built under the built-in settings and a fixed clock, with November as its period and two
 * accounts to choose from. Some tests act on the controls and pass the result of toModel on,
 * others build the request filter directly. The samples of getOperations are then narrowed, and
 * the ids that remain are compared in their original order.
 */
import { BuiltInConfig, applySettings, resetSettings } from '@/core/settings';
import { ContragentType, MoneyDocumentModel, OrderDocumentModel } from '@/documents';
import { AccountModel, CardModel, CreditModel, ProductListModel } from '@/products';
import type { ProductBaseModel } from '@/products';
import { DateRange } from '@/ui/forms';
import { TransactionHistoryItem } from '../items/transaction-history-item';
import { HistoryMergeItem } from '../merge/history-merge-item';
import { StatementLine } from '../statements/statement-line';
import { FilterBarModel } from './filter-bar-model';
import { HistoryFilterModel } from './history-filter-model';
import { HistoryRequestFilter, createRequestFilter, filterDocuments } from './history-request-filter';
import { createOperationFilter } from './operation-filter';
import { filterFromJson, filterToJson } from '../full-filter';

/**
 * The accounts differ in currency, and only the first has an alias, which the search by an
 * account's name relies on.
 */
const [main, dollars] = [
  new AccountModel({
    id: '1',
    number: '4070281234',
    currency: 'RUR',
    currencyCode: '810',
    alias: 'Основной',
  }),
  new AccountModel({ id: '2', number: '4070285678', currency: 'USD', currencyCode: '840' }),
];
const month = new DateRange({ from: '2026-11-01', to: '2026-11-30' });

let filter: HistoryFilterModel;
let bar: FilterBarModel;

beforeEach(() => {
  // The clock stands inside the month, so the planned payment of the 25th is still ahead.
  vi.useFakeTimers({ now: new Date('2026-11-20T12:00') });
  applySettings(BuiltInConfig);
  filter = new HistoryFilterModel();
  filter.initialize({ dateRange: month });
  filter.setProducts([main, dollars]);
  bar = new FilterBarModel(filter);
});
afterEach(() => vi.useRealTimers());

const chips = () => bar.Items.map(({ Caption }) => Caption);
/**
 * The control holds the list's own items, not accounts, so they are looked up by id. Choosing both
 * accounts would narrow nothing: the model reads a choice of everything offered as no choice.
 */
const choose = (...accounts: AccountModel[]) =>
  filter.products.setValue(
    filter.products.ListItems.filter(({ Id }) => accounts.some((one) => one.Id === Id)),
  );

/** One of each kind that a filter tells apart. */
function getOperations(): TransactionHistoryItem[] {
  // Default parameters are evaluated at each call, so operations don't share a document. An
  // undefined account falls back to the first one, which is how the request comes to stand under
  // it.
  const make = (
    record: object,
    account = main,
    document = new MoneyDocumentModel('qorsaul', 'doc_platpor'),
  ) => {
    // The record is spread last, so a sample states only what sets it apart.
    document.fromDto({ docDate: '2026-11-10', status: 'end', signStatus: 2, ...record });
    return new TransactionHistoryItem(new HistoryMergeItem(document, undefined, account));
  };
  return [
    make({
      id: 'paid',
      amount: 100,
      corrFullname: 'Общество с ограниченной ответственностью "Сад"',
      corrInn: '7701',
      corrAccNumber: '408',
      description: 'Лейки',
      docInfo: 'По договору 15',
      fullname: 'ООО "Мы"',
      inn: '5024',
    }),
    make({ id: 'unsigned', amount: 200, status: 'new', signStatus: 0 }),
    make({ id: 'declined', amount: 300, status: 'decline' }),
    make({ id: 'planned', amount: 400, status: 'for_send', docDate: '2026-11-25' }),
    make({ id: 'dollars', amount: 50 }, dollars, new MoneyDocumentModel('qorsaul_curr', 'doc_platpor_curr')),
    make(
      { id: 'received', amount: 600 },
      main,
      new MoneyDocumentModel('qorsaul', 'doc_payment_request_outgoing'),
    ),
    make({ id: 'request' }, undefined, new OrderDocumentModel('client_request')),
  ];
}

// The changes are functions because the table is built before beforeEach has assigned the filter.
// The request has no amount of its own: it stays in under bounds and under the other account, but
// the tabs and a kind drop it.
it.each<[string, () => void, string]>([
  ['the tab "На подпись"', () => filter.selectedType('not_signed'), 'unsigned'],
  ['the tab "Входящие"', () => filter.selectedType('incoming'), 'received'],
  ['the tab "Исходящие"', () => filter.selectedType('outgoing'), 'paid declined dollars'],
  ['the tab "Отклоненные"', () => filter.selectedType('decline'), 'declined'],
  ['a kind', () => filter.kind.setValue('doc_platpor_curr'), 'dollars'],
  ['an account', () => choose(dollars), 'dollars request'],
  ['the least amount', () => filter.amountFrom.setValue(300), 'declined planned received request'],
  ['the greatest amount', () => filter.amountTo.setValue(100), 'paid dollars request'],
  [
    'amounts in the wrong order',
    () => {
      // Bounds of 300 and 200 are expected to work as 200 to 300, both ends included, so the
      // payments of exactly 200 and 300 remain.
      filter.amountFrom.setValue(300);
      filter.amountTo.setValue(200);
    },
    'unsigned declined request',
  ],
  [
    'any amount in spite of the bounds',
    () => {
      // No payment reaches 1000, so this bound alone would leave just the request.
      filter.amountFrom.setValue(1000);
      filter.ignoreAmounts.setValue(true);
    },
    'paid unsigned declined planned dollars received request',
  ],
  ['a payee, in any letters', () => filter.search.setValue(' сАД '), 'paid'],
  ['a payee as its row has it', () => filter.search.setValue('ооо сад'), 'paid'],
  ['a payee as the bank has it', () => filter.search.setValue('ответственностью сад'), 'paid'],
  ['a tax number', () => filter.search.setValue('7701'), 'paid'],
  ['what the bank adds', () => filter.search.setValue('договору 15'), 'paid'],
  ['a purpose', () => filter.search.setValue('лейки'), 'paid'],
  [
    'an account’s name',
    () => filter.search.setValue('основной'),
    'paid unsigned declined planned received request',
  ],
])('narrows the history to %s', (_, narrow, expected) => {
  narrow();
  const shown = getOperations().filter(createOperationFilter(filter.toModel()));
  expect(shown.map(({ Id }) => Id).join(' ')).toBe(expected);
});

it('finds what a card paid and what repaid a credit, though they stand under an account', () => {
  // Both cards share the account's number, so only their last four digits can tell their
  // operations apart.
  const { Number: number } = main;
  const [card, otherCard] = ['4417', '8026'].map(
    (digits) => new CardModel({ id: `card ${digits}`, number, cardNumber: `220070******${digits}` }),
  );
  const credit = new CreditModel({ id: 'credit', number: '45207' });
  const products = new ProductListModel({ Accounts: [main], Cards: [card, otherCard], Credits: [credit] });
  const operations = [
    { id: 'by card', line_description: 'Оплата картой *4417' },
    { id: 'fee', line_description: 'Комиссия' },
    { id: 'repaid', line_is_debet: '1', line_description: 'Погашение *0118', corr_acc_number: '45207' },
  ].map((line) => new TransactionHistoryItem(new HistoryMergeItem(undefined, new StatementLine(line), main)));
  const shown = (product: ProductBaseModel) =>
    operations
      .filter(createOperationFilter(createRequestFilter({ DateRange: month, Accounts: [product] })))
      .map(({ Id }) => Id);
  // The rows stand for the account, card 4417, card 8026 and the credit. The fee names no card, so
  // it shows under both. The repayment names *0118, which is neither card, and reaches the credit
  // through its corr_acc_number, 45207.
  expect(products.AllProducts.map(shown)).toEqual([
    ['by card', 'fee', 'repaid'],
    ['by card', 'fee'],
    ['fee'],
    ['repaid'],
  ]);
});

it.each([
  ['fullName', 'ООО "Мы"'],
  ['inn', '5024'],
])("searches the payer's %s only where the settings ask for it", (field, text) => {
  filter.search.setValue(text);
  // Builds the operation filter anew at each call, so the second count is taken under the changed
  // settings.
  const found = () => getOperations().filter(createOperationFilter(filter.toModel())).length;
  expect(found()).toBe(0);
  applySettings({ history: { historyFilter: { filterItemName: { [field]: true } } } });
  expect(found()).toBe(1);
  resetSettings();
});

// These fields have no control in the form, or are given here without it. The outgoing direction
// keeps the unsigned and the planned payment, which the tab "Исходящие" drops. None of the samples
// has the contragent type of the last row.
it.each<[Partial<HistoryRequestFilter>, string]>([
  [{ StatusType: 'for_send' }, 'planned'],
  [{ Positive: 'outgoing' }, 'paid unsigned declined planned dollars'],
  [{ TgtAccNumber: '408' }, 'paid'],
  [{ DocStatus: 'decline' }, 'declined'],
  [{ CurrCode: '840' }, 'dollars'],
  [{ CorrType: ContragentType.NALOG }, ''],
])('lets a page narrow it by %o', (given, expected) => {
  const shown = getOperations().filter(
    createOperationFilter(createRequestFilter({ DateRange: month, ...given })),
  );
  expect(shown.map(({ Id }) => Id).join(' ')).toBe(expected);
});

it('narrows documents to accounts and amounts, bounds included, also after it was stored', () => {
  // The documents are compared by AccId, which is copied here from the operation that holds each
  // of them.
  const documents = getOperations().map(({ Model, AccId }) => Object.assign(Model!, { AccId }));
  const stored = JSON.stringify(
    filterToJson(createRequestFilter({ DateRange: month, AmountFrom: 50, AmountTo: 200 })),
  );
  const restored = filterFromJson({ Accounts: [main] }, JSON.parse(stored));
  expect(restored.DateRange).toEqual(month);
  // The payments of 100 and 200 pass, the latter on the upper bound. The one of 50 meets the lower
  // bound but belongs to the dollar account, and the restored filter was given only the main one.
  expect(filterDocuments(restored, documents).map(({ Id }) => Id)).toEqual(['paid', 'unsigned']);
});

it('names what is in force, and takes it back piece by piece', () => {
  expect([chips(), filter.IsChange]).toEqual([[], false]);
  // One changed end is a change.
  filter.period.setValue(new DateRange({ from: '2026-10-01', to: '2026-11-30' }));
  choose(dollars);
  filter.kind.setValue('doc_currbuy');
  filter.search.setValue('сад');
  filter.amountFrom.setValue(1500);
  // The captions come in the order in which the bar describes the parts, whatever order they were
  // set in.
  expect(chips()).toEqual([
    'за 1 октября - 30 ноября',
    'Со счета *0285678',
    'Покупка валюты',
    'сад',
    '1 500,00 - ...',
  ]);
  // The amounts come last, and their currency follows from the one chosen account.
  expect(bar.Items.at(-1)?.Currency).toBe('USD');
  // Five items are there at first, so 4 to 0 remain. The list is read again on every turn, because
  // a Rest from an earlier list would restore the parts already taken back.
  for (let left = 4; left >= 0; left--) {
    bar.resetItem(bar.Items[0]);
    expect(chips().length).toBe(left);
  }
  expect(filter.IsChange).toBe(false);
});

it('gives back everything as it was when the user cancels', () => {
  choose(dollars);
  filter.amountFrom.setValue(10);
  filter.ignoreAmounts.setValue(true);
  filter.selectedType('incoming');
  const before = filter.toModel();
  filter.resetFilter();
  expect(filter.toModel()).toMatchObject({ Accounts: [], IgnoreAmounts: false, StatusType: 'all' });
  filter.fromModel(before);
  expect(filter.toModel()).toEqual(before);
  // Neither value is part of the model. Putting back the flag locks the amounts again, and putting
  // back the account sets their currency, both through the subscriptions to value changes.
  expect([filter.amountFrom.Readonly, filter.amountFrom.Currency]).toEqual([true, 'USD']);
});

// The model has one DocType for two controls, so fromModel writes it silently into both.
it.each(['kind', 'claimKind'] as const)('takes back a %s that a former filter had', (field) => {
  const [operation] = getOperations();
  // Only operations with a title become choices of claimKind, so the sample needs one.
  Object.assign(operation.Model!, { Title: 'Платёжное поручение' });
  filter.setItems([operation]);
  // The null has to come second. After the first turn both controls hold the kind, and clearing
  // one must clear the other too, or toModel would still find the old kind there.
  for (const kind of ['doc_platpor', null] as const) {
    filter[field].setValue(kind);
    filter.fromModel(filter.toModel());
    expect([filter[field].getValue(), filter.toModel().DocType]).toEqual([kind, kind ?? undefined]);
  }
});

it('keeps the chosen accounts when the products are read anew', () => {
  choose(dollars);
  // New list items replace the old ones, and the choice is found again by id.
  filter.setProducts([main, dollars]);
  expect(chips()).toEqual(['Со счета *0285678']);
  // The chosen account is no longer offered, so the choice falls back to none and its caption
  // goes.
  filter.setProducts([main]);
  expect(chips()).toEqual([]);
});
