/*
 * Drives a HistoryListModel against a bank whose replies the tests give by hand, and checks the
 * rows, days, counts, messages and selection that follow. Each request lands in `asked` together
 * with a Subject; `answer` turns plain records into documents and emits them there, so a test
 * decides when, in which order and how badly a request ends. Effects run at `TestBed.tick()`, so a
 * changed option or period needs a tick before its request can be looked for. `asked`, `showError`
 * and `options` are shared by the tests and emptied before each one, and the clock begins at noon
 * on 20 November 2026.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { Calendar, SessionLock } from '@/core/session';
import { BuiltInConfig, applySettings, resetSettings } from '@/core/settings';
import { DateUtils } from '@/core/utilities';
import { MoneyDocumentModel } from '@/documents';
import { AccountModel, ProductService } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { DateRange } from '@/ui/forms';
import { DataService } from '@/user';
import { createRequestFilter } from '../filter/history-request-filter';
import { FullHistoryFilterModel } from '../full-filter';
import { HistoryRequest, HistoryService } from '../history-service';
import { TransactionHistoryItem } from '../items/transaction-history-item';
import { DocumentListModel } from '../merge/document-list-model';
import { DocumentsWithStatements } from '../merge/documents-with-statements';
import { HistoryListHooks, HistoryListModel } from './history-list-model';
import { HistoryListOptions } from './history-list-options';

const accounts = ['1', '2'].map((id) => new AccountModel({ id, number: `4070${id}`, currency: 'RUR' }));

/** Questions to the bank, each with the way to answer it. */
const asked: (HistoryRequest & { answer: Subject<DocumentsWithStatements> })[] = [];
/**
 * After emitting here, tests move the clock on by 100 ms before they look for the new request.
 */
const documentsChange = new Subject<void>();
const showError = vi.fn();
/**
 * The list gets the signal itself, not its value, so a test can change the options of a list that
 * is already open.
 */
const options = signal<Partial<HistoryListOptions>>({});

beforeEach(() => {
  // Without an offset this is local time, so "today" is 20 November in whatever time zone the
  // tests run. It has to come before a list opens, or its timers would be real ones.
  vi.useFakeTimers({ now: new Date('2026-11-20T12:00') });
  applySettings(BuiltInConfig);
  // Emptied in place, because the service below pushes into this same array. Index 0 is then again
  // the first request of the test.
  asked.length = 0;
  showError.mockClear();
  options.set({});
  const history = {
    onDocumentListChange: () => documentsChange,
    getDocumentWithStatements: (request: HistoryRequest) => {
      // One Subject for each request lets replies overtake each other. It replays nothing: a reply
      // reaches the list only if the list is still subscribed to that request.
      const answer = new Subject<DocumentsWithStatements>();
      asked.push({ ...request, answer });
      return answer;
    },
  };
  // Replies while being subscribed to, so the accounts are known without a tick. `of()` completes
  // without a value: products don't change here.
  const products = {
    getList: () => of({ AllProducts: accounts, IsComplete: true }),
    onProductChange: () => of(),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: HistoryService, useValue: history },
      { provide: ProductService, useValue: products },
      { provide: ModalService, useValue: { showError } },
    ],
  });
  // Tests that switch companies go from this key to '1002'.
  TestBed.inject(DataService).changePersonalKey('1001');
  TestBed.inject(SessionLock).unlock('login');
});
// Also undoes `setSystemTime`, so that a test that moves to another day leaves no trace in the
// next.
afterEach(() => vi.useRealTimers());

/**
 * The model needs an injection context while it is built. The tick then sends its first request,
 * so after the first `open()` of a test `asked[0]` is there to be answered.
 */
function open(hooks?: HistoryListHooks): HistoryListModel {
  const list = TestBed.runInInjectionContext(() => new HistoryListModel(options, hooks));
  TestBed.tick();
  return list;
}

/**
 * Hides TypeScript's own `Record` in this module. Any field of the document's DTO may be given,
 * and it wins over the defaults that `answer` sets.
 */
interface Record {
  id?: string;
  accId?: string;
  [key: string]: unknown;
}

/**
 * With `true` the whole reply counts as failed, with 'partly' only the document list within it. In
 * both cases the records given still come along.
 */
function answer(index: number, records: readonly Record[], failed: boolean | 'partly' = false): void {
  const documents = records.map((record, position) => {
    const document = new MoneyDocumentModel('qorsaul', 'doc_platpor');
    // Three records to a day: positions 0 to 2 fall on the 20th, 3 to 5 on the 19th, and position
    // 9 on the 17th.
    const day = `2026-11-${20 - Math.floor(position / 3)}`;
    // Ids fall from 900 while amounts rise from 1, so the third record has id 898 and amount 3.
    // The record is spread last to override any of this.
    document.fromDto({ id: `${900 - position}`, accId: '1', amount: position + 1, docDate: day, ...record });
    return document;
  });
  // The identity may be one or a list; the documents are filed under the first. The Subject isn't
  // completed, so a test can answer the same request twice.
  const { answer, dateRange, docIdentity } = asked[index];
  const lists = [new DocumentListModel([docIdentity].flat()[0], dateRange, documents, !!failed)];
  answer.next(new DocumentsWithStatements(dateRange, { lists, productAll: accounts }, failed === true));
  TestBed.tick();
}

/**
 * Ids in the order shown, over all days, closed ones included. An empty string means that no row
 * shows.
 */
const ids = (list: HistoryListModel) => list.FlatTransactions.map(({ Id }) => Id).join();
const ten = Array.from({ length: 10 }, () => ({}));

function choosePeriod(list: HistoryListModel, from: string): void {
  list.FilterModel.period.setValue(new DateRange({ from, to: '2026-11-20' }));
  TestBed.tick();
}

it('shows days, newest first, and opens those on top', () => {
  const list = open();
  expect(list.Loading).toBe(true);
  answer(0, ten);
  expect(list.Loading).toBe(false);
  expect(list.TransactionGroups.map(({ Title, Items, Opened }) => [Title, Items.length, Opened])).toEqual([
    ['Сегодня, 20 ноября', 3, true],
    ['Вчера, 19 ноября', 3, true],
    ['Позавчера, 18 ноября', 3, false],
    ['17 ноября', 1, false],
  ]);
});

it('keeps a day that the user opened while the bank changes a document', () => {
  const list = open();
  answer(0, ten);
  // The 17th, which is closed unless the user opens it, so finding it open later proves that it
  // was remembered.
  list.TransactionGroups[3].Opened = true;
  documentsChange.next();
  vi.advanceTimersByTime(100);
  // A second request has gone out, yet `Loading` stays false: the rows remain while the list is
  // read behind them.
  expect([asked.length, list.Loading]).toEqual([2, false]);
  answer(1, ten);
  expect(list.TransactionGroups[3].Opened).toBe(true);
});

it('leaves days open or closed when operations come above them, and begins anew with another filter or company', () => {
  const list = open();
  const on = (day: number, count = 3) => Array.from({ length: count }, () => ({ docDate: `2026-11-${day}` }));
  const openDays = () =>
    list.TransactionGroups.flatMap(({ Id, Opened }) => (Opened ? Id.slice(-2) : [])).join();
  const known = [...on(19), ...on(18), ...on(17), ...on(16)];
  answer(0, known);
  expect(openDays()).toBe('19,18');
  list.TransactionGroups[0].Opened = false;
  list.TransactionGroups[3].Opened = true;
  list.reload();
  answer(1, [...on(20, 5), ...known]);
  // The 20th is new and opens by itself. The 19th stays closed and the 16th open, as the user left
  // them, and the 18th stays as it was.
  expect(openDays()).toBe('20,18,16');
  list.FilterModel.selectedType('outgoing');
  // All rows are outgoing, so the same days show, but what the user opened is forgotten. The 20th
  // with its 5 rows opens alone, whereas above two days of 3 rows opened together.
  expect(openDays()).toBe('20');
  list.TransactionGroups[4].Opened = true;
  TestBed.inject(DataService).changePersonalKey('1002');
  TestBed.tick();
  answer(asked.length - 1, known);
  expect(openDays()).toBe('19,18');
});

it('shows the period that was chosen last, however slow the others are', () => {
  const list = open();
  choosePeriod(list, '2026-01-01');
  choosePeriod(list, '2026-11-19');
  // Request 0 came from opening, 1 and 2 from the two periods. The newest is answered first, so
  // either late reply would replace its row if it were still listened to.
  answer(2, [{ id: 'right' }]);
  answer(1, [{ id: 'late' }]);
  answer(0, [{ id: 'later' }]);
  expect(ids(list)).toBe('right');
});

it('keeps what it has when a load fails, and says so', () => {
  const list = open();
  answer(0, [{ id: '1' }]);
  choosePeriod(list, '2026-11-19');
  expect(list.Loading).toBe(true);
  answer(1, [], true);
  // `Failed` stays false because there are still rows to show. The user asked for this period, so
  // a message tells of the error.
  expect([ids(list), list.Loading, list.Failed]).toEqual(['1', false, false]);
  expect(showError).toHaveBeenCalledExactlyOnceWith(
    'Во время загрузки произошла ошибка.<br>Попробуйте повторить позже.',
  );
});

it('lets no message cover what the user has just done when the list behind it fails', () => {
  const list = open();
  answer(0, [{ id: '1' }]);
  documentsChange.next();
  vi.advanceTimersByTime(100);
  answer(1, [], true);
  expect([ids(list), list.IsIncomplete]).toEqual(['1', true]);
  expect(showError).not.toHaveBeenCalled();
});

it('keeps the rows of a source that fails, and says that the list is incomplete', () => {
  const list = open();
  answer(0, [{ id: '1' }]);
  list.reload();
  TestBed.tick();
  answer(1, [{ id: '2' }], 'partly');
  // The reply holds just '2'. Row '1' is kept from the earlier load, since its source may merely
  // have been out of reach.
  expect([ids(list), list.IsIncomplete]).toEqual(['2,1', true]);
  list.reload();
  TestBed.tick();
  answer(2, [{ id: '2' }]);
  // A complete reply without '1' means that it is really gone.
  expect([ids(list), list.IsIncomplete]).toEqual(['2', false]);
});

it('tells a failure from an empty history', () => {
  const list = open();
  answer(0, [], true);
  expect(list.Failed).toBe(true);
  // The page says it where the operations would stand.
  expect(showError).not.toHaveBeenCalled();
  list.reload();
  answer(1, []);
  // `IsNoOperations` is false for a history that is itself empty. It becomes true where there are
  // operations but the filter leaves none, as with the 'incoming' tab further down.
  expect([list.Failed, list.IsNoOperations]).toEqual([false, false]);
});

it('shows nothing of a company once another is chosen', () => {
  const list = open();
  answer(0, ten);
  TestBed.inject(DataService).changePersonalKey('1002');
  // Checked before the tick: the old rows must go at once, not when the next request is sent.
  expect([list.FlatTransactions.length, list.Loading]).toEqual([0, true]);
  TestBed.tick();
  // A late reply to the first company's request, which must not show under the second.
  answer(0, ten);
  expect(ids(list)).toBe('');
  answer(asked.length - 1, [{ id: '5' }]);
  expect(ids(list)).toBe('5');
});

it('reads all accounts, so that any choice of them shows at once', () => {
  const list = open();
  answer(0, [
    { id: '9', accId: '1' },
    { id: '8', accId: '2' },
  ]);
  const [, second] = list.FilterModel.products.ListItems;
  list.FilterModel.products.setValue([second]);
  expect(ids(list)).toBe('8');
  documentsChange.next();
  vi.advanceTimersByTime(100);
  answer(1, [
    { id: '7', accId: '1' },
    { id: '6', accId: '2' },
  ]);
  expect(ids(list)).toBe('6');
  list.FilterModel.products.setValue(null);
  // Clearing the choice brings back the row of account '1' without a third request, because the
  // second had read both accounts.
  expect([ids(list), asked.length]).toEqual(['7,6', 2]);
  expect(asked[1].account).toEqual(accounts);
});

it('follows options that come late, and asks the bank only when it has to', () => {
  const list = open();
  answer(0, [
    { id: '9', originTemplateId: '3', corrAccNumber: 'A', corrInn: '7701' },
    { id: '8', corrAccNumber: 'B', corrInn: '7702' },
  ]);
  const shown = (given: Partial<HistoryListOptions>) => {
    options.set(given);
    TestBed.tick();
    return ids(list);
  };
  expect(shown({ templateId: '3' })).toBe('9');
  expect(shown({ inn: '7702' })).toBe('8');
  expect(shown({ tgtAccNumber: 'A' })).toBe('9');
  expect(shown({ tgtAccPotentialNumbers: ['B', 'C'] })).toBe('8');
  // An empty list still restricts: no account is in it, so nothing fits. Leaving the option out is
  // what lifts the restriction.
  expect(shown({ tgtAccPotentialNumbers: [] })).toBe('');
  // The INN is the payee's own, so the account isn't compared: row 8 was paid to 'B' and still
  // fits.
  expect(shown({ inn: '7702', tgtAccPotentialNumbers: ['C'] })).toBe('8');
  // '0' names nobody. Both INNs contain a 0 and pass that test, so the account decides, and 'B'
  // leaves row 8.
  expect(shown({ inn: '0', tgtAccPotentialNumbers: ['B'] })).toBe('8');
  expect(shown({ limit: 1 })).toBe('9');
  expect(asked.length).toBe(1);
  // Rows already read can't answer this one, unlike the options before it, so a second request
  // goes out.
  shown({ statementDisable: true });
  expect([asked.length, asked[1].statementDisable, list.Loading]).toEqual([2, true, true]);
  shown({ dateRange: new DateRange({ from: '2026-10-01', to: '2026-10-31' }) });
  expect(asked.map(({ dateRange }) => `${dateRange}`).at(-1)).toBe('2026100120261031');
});

it('reaches back as far as its page wants, and always to the payments that are planned', () => {
  const list = open();
  options.set({ months: 12 });
  TestBed.tick();
  // Both ranges end 31 days after today, on 21 December. The start moves from one month back to
  // twelve.
  expect(asked.map(({ dateRange }) => `${dateRange}`)).toEqual(['2026102020261221', '2025112020261221']);
  const { Presets } = list.FilterModel.period;
  expect(Presets.map(({ value }) => DateUtils.toIsoDate(value.end))).toEqual(Array(4).fill('2026-12-21'));
  expect(list.FilterModel.period.Bounds.end).toEqual(asked[1].dateRange.To);
});

it('reaches to the planned payments on later days too, back from where the user has chosen', () => {
  const list = open();
  const { start, end } = list.FilterModel.period.Presets[1].value;
  list.FilterModel.period.setValue(new DateRange({ from: start, to: end }));
  TestBed.tick();
  // Months count from 0, so this is 1 December. Setting the time runs no timers; turning the
  // calendar's page is what tells the list of the new day.
  vi.setSystemTime(new Date(2026, 11, 1));
  TestBed.inject(Calendar).turnPage();
  TestBed.tick();
  // The start that the user chose, 20 August, stays. The end moves on with today: 1 December and
  // 31 days make 1 January.
  expect(asked.map(({ dateRange }) => `${dateRange}`).slice(1)).toEqual([
    '2026082020261221',
    '2026082020270101',
  ]);
});

it('lets no message greet who comes back on another day while the bank is in trouble', () => {
  const list = open();
  answer(0, [{ id: '1' }]);
  vi.setSystemTime(new Date(2026, 10, 21));
  TestBed.inject(Calendar).turnPage();
  TestBed.tick();
  answer(1, [], true);
  expect([ids(list), list.IsIncomplete]).toEqual(['1', true]);
  expect(showError).not.toHaveBeenCalled();
});

it('begins with the tab of its options, or with a saved filter', () => {
  const records = [{ id: '9', status: 'decline' }, { id: '8', accId: '2' }, { id: '7' }];
  options.set({ statusType: 'decline' });
  const declined = open();
  answer(0, records);
  expect(ids(declined)).toBe('9');

  const period = new DateRange({ from: '2026-11-01', to: '2026-11-20' });
  const saved = open({
    getFilterState: () => createRequestFilter({ DateRange: period, Accounts: [accounts[1]] }),
  });
  answer(1, records);
  // The options still ask for the 'decline' tab, but the saved filter wins: row 8 isn't declined.
  // Its period is asked for as saved, without being stretched to planned payments.
  expect([ids(saved), `${asked[1].dateRange}`]).toEqual(['8', '2026110120261120']);
});

it('puts a changed filter in force after a second, if asked to, and only the last', () => {
  options.set({ loadingAfterFilterChanged: true });
  const list = open();
  answer(0, [{ id: '9' }, { id: '8' }, { id: '7' }]);
  // The second change comes 600 ms after the first and starts the wait anew. At 1200 ms the old
  // rows still show, though the first change alone would have taken force at 1000 ms.
  for (const least of [3, 2]) {
    list.FilterModel.amountFrom.setValue(least);
    TestBed.tick();
    vi.advanceTimersByTime(600);
    expect([ids(list), list.Filtering]).toEqual(['9,8,7', true]);
  }
  // Now a full second has passed since the last change. The amounts are 1, 2 and 3, so "from 2"
  // leaves rows 8 and 7.
  vi.advanceTimersByTime(400);
  expect([ids(list), list.Filtering]).toEqual(['8,7', false]);
});

it('shows a document under the day of its last change where the settings say so', () => {
  applySettings({ history: { historyList: { sortListOnlyDocDate: false } } });
  options.set({ hasAliasDate: false });
  const list = open();
  answer(0, [{ docDate: '2026-11-02', executeStampClient: '2026-11-20T09:00' }, { docDate: '2026-11-05' }]);
  // The first document is dated 2 November but was carried out on the 20th. With `hasAliasDate`
  // off, the title lacks the word for "today".
  expect(list.TransactionGroups.map(({ Title }) => Title)).toEqual(['20 ноября', '5 ноября']);
});

it('goes by the further fields of a full filter, and counts for it', () => {
  const filterModel = new FullHistoryFilterModel();
  const list = open({ filterModel });
  answer(0, [
    { id: '9', status: 'end', signStatus: 2 },
    { id: '8', status: 'for_send', signStatus: 2, accId: '2' },
    { id: '7', status: 'decline', signStatus: 2 },
    { id: '6', status: 'new', signStatus: 0 },
    { id: '5', status: 'rejected', signStatus: 2 },
    { id: '4', status: 'accepted', signStatus: 2, statusCaption: 'в обработке' },
  ]);
  // Rows 7 and 5 count as declined, as 'rejected' belongs there too. Row 6 is the one that waits
  // for a signature.
  expect(filterModel).toMatchObject({ Incoming: 0, Outgoing: 5, Decline: 2, NoSigned: 1, IsChange: false });
  filterModel.status.setValue('process');
  expect(ids(list)).toBe('8,4');
  filterModel.selectedType('decline');
  // The tab settles the status itself, so the field is locked and the 'process' chosen before no
  // longer narrows the rows.
  expect([ids(list), filterModel.status.Readonly]).toEqual(['7,5', true]);
  filterModel.resetFilter();
  filterModel.product.setValue('2');
  expect(ids(list)).toBe('8');
  filterModel.positive.setValue('incoming');
  expect(ids(list)).toBe('');
});

describe('a full filter with the choices of the settings', () => {
  const choices = {
    selectStatusOperation: [
      { Name: 'Проведено', Value: 'end' },
      { Name: 'Отказано', Value: 'decline' },
    ],
    selectPositiveOperation: [{ Name: 'Списания', Value: 'outgoing' }, { Name: 'Любые' }],
  };
  // The choices would otherwise stay in force for the tests after this group.
  afterEach(() => resetSettings());

  // With `useFirstValueAsDefault` the first choices, 'end' and 'outgoing', apply and even a saved
  // 'decline' gives way, so row 9 shows. Without it a saved status holds, and with none saved both
  // rows show.
  it.each([
    [false, undefined, '9,8'],
    [false, 'decline', '8'],
    [true, undefined, '9'],
    [true, 'decline', '9'],
  ])('with useFirstValueAsDefault %s and the saved status %s shows %s', (useFirst, saved, expected) => {
    applySettings({ history: { historyFilter: { ...choices, useFirstValueAsDefault: useFirst } } });
    const filterModel = new FullHistoryFilterModel();
    const getFilterState = () => (saved ? { ...filterModel.Defaults, StatusOperation: saved } : undefined);
    const list = open({ filterModel, getFilterState });
    answer(0, [
      { id: '9', status: 'end', signStatus: 2 },
      { id: '8', status: 'decline', signStatus: 2 },
    ]);
    expect([ids(list), filterModel.toModel().Positive]).toEqual([
      expected,
      useFirst ? 'outgoing' : undefined,
    ]);
  });
});

it("makes its rows by the page's own factory, and they can still be selected", () => {
  class OwnRow extends TransactionHistoryItem {}
  // The factory must hand the selection on: a row without one ignores being selected.
  const list = open({ factoryHistoryItem: (item, selection) => new OwnRow(item, selection) });
  answer(0, [{}]);
  list.FlatTransactions[0].Selected = true;
  expect(list.TotalGroupModel.SelectedDocs).toEqual([expect.any(OwnRow)]);
});

describe('a selection', () => {
  it('takes a whole day, which opens', () => {
    const list = open();
    answer(0, ten);
    const day = list.TransactionGroups[2];
    day.Selected = true;
    expect([list.TotalGroupModel.CountLength, day.Selected, day.Opened]).toEqual([3, true, true]);
    day.Items[0].Selected = false;
    expect(day.Selected).toBe(false);
  });

  it('offers what every operation in it offers', () => {
    const list = open();
    const actions = [
      ['sign_on_client', 'delete'],
      ['send'],
      ['sign_on_client', 'print'],
      ['delete', 'print'],
    ];
    answer(
      0,
      actions.map((codes) => ({ actions: codes })),
    );
    // Clears first, so that each call judges just the rows named by their positions in the list.
    const common = (...chosen: number[]) => {
      list.TotalGroupModel.clear();
      chosen.forEach((index) => (list.FlatTransactions[index].Selected = true));
      return list.TotalGroupModel.Actions.map(({ Action }) => Action).join();
    };
    expect(common(0, 2)).toBe('sign_and_send');
    expect(common(0, 3)).toBe('delete');
    // 'send' and 'sign_and_send' are different actions, so rows 1 and 0 have nothing in common.
    expect(common(1, 0)).toBe('');
    expect(common(0, 1, 2)).toBe('');
  });

  it('stays when the list is read anew, but for what has changed or was signed, and ends with another filter', () => {
    const list = open();
    const unsigned = { status: 'new', signStatus: 0, corrFullname: 'ООО "Сад"' };
    // Ids run down from 9 by position, so the same position is the same document in every read,
    // and `change` is what the bank has altered since.
    const read = (index: number, ...changes: object[]) =>
      answer(
        index,
        changes.map((change, position) => ({ id: `${9 - position}`, amount: 100, ...unsigned, ...change })),
      );
    const selected = () => list.TotalGroupModel.SelectedDocs.map(({ Id }) => Id).join();
    read(0, {}, {}, {}, {}, {});
    list.AllSelected = true;
    list.FlatTransactions[4].Selected = false;
    list.reload();
    read(1, {}, { amount: 900 }, { corrFullname: 'ООО "Лес"' }, { status: 'for_send', signStatus: 2 }, {});
    // Row 9 is unchanged. Rows 8 and 7 have another amount and payee, row 6 has been signed, and
    // row 5 was taken out by the user.
    expect(selected()).toBe('9');
    list.FilterModel.search.setValue('сад');
    // Row 9 has the searched word in its payee's name, but a new filter ends the selection all the
    // same.
    expect(selected()).toBe('');
  });

  // Each case reads one payment twice, the second time with `now` laid over it. What a user checks
  // before signing must be the same; a number given later, or other quotes and capitals in the
  // name, don't matter.
  it.each<[name: string, now: object, isKept: boolean]>([
    ['the account that pays', { accId: '2' }, false],
    ['the purpose', { description: 'Возврат займа' }, false],
    ['the day', { docDate: '2026-11-19' }, false],
    ['the bank of the payee', { corrBankBik: '044525112' }, false],
    ['only what the bank writes in its own way', { docNumber: '12', corrFullname: 'ООО «САД»' }, true],
  ])('holds for what the user has read, when a colleague changes %s', (_, now, isKept) => {
    const payment = { id: '9', description: 'Аренда', corrFullname: 'ООО "Сад"', corrBankBik: '044525225' };
    const list = open();
    answer(0, [payment]);
    list.AllSelected = true;
    list.reload();
    answer(1, [{ ...payment, ...now }]);
    expect(list.TotalGroupModel.CountLength).toBe(isKept ? 1 : 0);
  });

  it('takes all that shows, in closed days too, and ends when something else shows', () => {
    const list = open();
    answer(0, ten);
    list.FlatTransactions[0].Selected = true;
    // The tenth row lies in a closed day. It offers its checkbox because something is selected
    // elsewhere.
    expect([list.AllSelected, list.FlatTransactions[9].IsShowSelectCheckbox]).toEqual([false, true]);
    list.AllSelected = true;
    expect(list.TotalGroupModel.CountLength).toBe(10);
    list.FilterModel.selectedType('incoming');
    expect([list.TotalGroupModel.CountLength, list.IsNoOperations]).toEqual([0, true]);
  });
});

it('finds and counts what lies behind the operations that it has room for', () => {
  options.set({ numberEntries: 3 });
  const list = open();
  answer(0, [{}, {}, {}, {}, { id: '5', status: 'decline' }, { id: '4', status: 'new', signStatus: 0 }]);
  // The unsigned document is sixth, beyond the three rows shown, yet it is counted: the limit cuts
  // what shows, not what is known.
  expect([ids(list), list.IsCut, list.FilterModel.NoSigned]).toEqual(['900,899,898', true, 1]);
  for (const [tab, expected] of [
    ['decline', '5'],
    ['not_signed', '4'],
  ]) {
    list.FilterModel.selectedType(tab);
    expect([ids(list), list.IsCut]).toEqual([expected, false]);
  }
});

it('shows a thousand operations', () => {
  vi.useRealTimers(); // The other clock stands still.
  const list = open();
  const started = performance.now();
  // 60 operations on each of 20 days, 200 more than the list shows without a `numberEntries` of
  // its own.
  answer(
    0,
    Array.from({ length: 1200 }, (_, index) => ({ docDate: `2026-11-${1 + (index % 20)}` })),
  );
  expect(list.FlatTransactions.length).toBe(1000);
  const [first, second] = list.FlatTransactions;
  const groups = list.TransactionGroups;
  first.Selected = true;
  expect([first.Selected, second.Selected]).toEqual([true, false]);
  // `toBe` compares identity: the groups must be the same array, since a new one would make every
  // day draw itself again.
  expect(list.TransactionGroups, 'a tick draws no day anew').toBe(groups);
  list.FilterModel.search.setValue('нет такого');
  expect(list.IsNoOperations).toBe(true);
  expect(performance.now() - started).toBeLessThan(1000);
});
