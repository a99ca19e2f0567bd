import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, requestService } from '@/core/http';
import { AppEnvironment, AppType, AuthType, BuiltInConfig, ClientType, applySettings } from '@/core/settings';
import { DocumentIdentity } from '@/documents';
import { AccountModel } from '@/products';
import { DateRange } from '@/ui/forms';
import { logInFor } from '@/testing';
import { DataService } from '@/user';
import { DocumentListMultiQuery } from './document-queries';
import { createRequestFilter } from './filter/history-request-filter';
import { HistoryService } from './history-service';

type Params = Record<string, string>;

/** What the bank answers, by the end of the address; an `Error` is a lost connection. */
let answers: Record<string, (params: Params) => unknown>;
let asked: string[];
let history: HistoryService;

const documents = 'document/visual/fordates';
const statement = 'statement/offline/ul_get_stmt';
const payments = new DocumentIdentity('qorsaul', 'doc_platpor');
const accounts = ['1', '2'].map((id) => new AccountModel({ id, number: `4070${id}`, currency: 'RUR' }));
const november = new DateRange({ from: '2026-11-01', to: '2026-11-30' });

const request = (url: string, { params = {} }: { params?: Params } = {}) => {
  const path = url.split('/corp/')[1];
  asked.push(path);
  const Data = answers[path]?.(params) ?? {};
  return Data instanceof Error ? throwError(() => new ErrorModel({ errorText: Data.message })) : of({ Data });
};

const statementsOf = ({ acc_id_list, begin_date }: Params, more = {}) => ({
  statementAnswer: acc_id_list.split(';').map((id) => ({
    id: `${id} from ${begin_date}`,
    head_account_number: `4070${id}`,
    lines: { id: `line ${id} ${begin_date}`, amount: 5, line_is_debet: '0' },
    ...more,
  })),
});

beforeEach(() => {
  AppEnvironment.init({ appType: AppType.Mobile, clientType: ClientType.Ul, authType: AuthType.Digest });
  applySettings(BuiltInConfig);
  applySettings({ apiEndpoint: '/api/' });
  asked = [];
  answers = {
    [documents]: () => ({
      document: { id: '7', docType: 'doc_platpor', docModule: 'qorsaul', status: 'new' },
    }),
    [statement]: statementsOf,
  };
  const post = (url: string, _body: object, options?: object) => request(url, options);
  const requests = { post, get: request, getLocked: request, deleteLocked: request };
  TestBed.configureTestingModule({ providers: [{ provide: requestService, useValue: requests }] });
  logInFor('1001');
  history = TestBed.inject(HistoryService);
});

const read = (dateRange = november, refresh = false) =>
  firstValueFrom(
    history.getDocumentWithStatements({
      account: accounts,
      productAll: accounts,
      docIdentity: payments,
      dateRange,
      refresh,
    }),
  );

const refusedText = { errorText: 'Позже' };
const refused = () => ({ errorCode: '1', ...refusedText });
const lost = () => new Error('offline');

describe('the history of a period', () => {
  it('is read once, and again after something has changed', async () => {
    expect((await read()).Items.length).toBe(3);
    await read();
    expect(asked).toEqual([documents, statement]);
    history.toDocumentListChange();
    TestBed.inject(DataService).dataChangeTag(DataService.BALANCE_TAG);
    await read();
    expect(asked.length).toBe(4);
  });

  it.each([
    ['documents are lost', { [documents]: lost }, 2, false],
    ['documents are refused', { [documents]: refused }, 2, false],
    ['statements are lost', { [statement]: lost }, 1, false],
    ['statements are refused', { [statement]: refused }, 1, false],
    ['documents are only a reason', { [documents]: () => ({ errorText: 'Позже' }) }, 2, false],
    ['statements are only a reason', { [statement]: () => ({ errorText: 'Позже' }) }, 1, false],
    ['nothing comes', { [documents]: lost, [statement]: refused }, 0, true],
  ])('shows what has come when %s, and asks for the rest again', async (_, failures, count, failed) => {
    const sound = answers;
    answers = { ...sound, ...failures };
    const history = await read();
    expect([history.Items.length, history.Failed, history.IsIncomplete]).toEqual([count, failed, true]);
    answers = sound;
    expect((await read()).Items.length).toBe(3);
  });

  it('reads the documents anew when it is told to', async () => {
    await read();
    await read(november, true);
    expect(asked).toEqual([documents, statement, documents]);
  });

  it('keeps the lines that were known when the statements fail', async () => {
    const known = await read();
    TestBed.inject(DataService).dataChangeTag(DataService.BALANCE_TAG);
    answers[statement] = lost;
    const { Items, IsIncomplete } = (await read()).completeFrom(known);
    expect([Items.length, IsIncomplete]).toEqual([3, true]);
  });

  it('asks for documents alone in one piece', async () => {
    const year = {
      dateRange: new DateRange({ from: '2025-11-20', to: '2026-12-21' }),
      docIdentity: payments,
    };
    await firstValueFrom(
      history.getDocumentWithStatements({ ...year, account: accounts, statementDisable: true }),
    );
    expect(asked).toEqual([documents]);
  });

  it('is incomplete without the statement of one account, which is asked for again', async () => {
    const known = await read();
    TestBed.inject(DataService).dataChangeTag(DataService.BALANCE_TAG);
    const sound = answers[statement];
    answers[statement] = (params) => ({ ...statementsOf({ ...params, acc_id_list: '1' }), ...refusedText });
    const half = await read();
    expect([half.Items.length, half.Failed, half.IsIncomplete]).toEqual([2, false, true]);
    const completed = half.completeFrom(known);
    expect([completed.Items.length, completed.IsIncomplete]).toEqual([3, true]);
    answers[statement] = sound;
    expect(await read()).toMatchObject({ Items: { length: 3 }, IsIncomplete: false });
  });

  it('keeps a statement that is read anew when the bank keeps the new one back', async () => {
    await read();
    TestBed.inject(DataService).renewOld();
    answers[statement] = (params) => ({ ...statementsOf({ ...params, acc_id_list: '1' }), ...refusedText });
    expect(await read()).toMatchObject({ Items: { length: 3 }, IsIncomplete: false });
  });

  it('is incomplete when one piece of a long period fails', async () => {
    const sound = answers[documents];
    answers[documents] = (params) => (params['date_from'] === '20260901' ? lost() : sound(params));
    const { Failed, IsIncomplete } = await read(new DateRange({ from: '2026-09-01', to: '2026-11-09' }));
    expect([Failed, IsIncomplete]).toEqual([false, true]);
  });

  it('comes in pieces when it is long, with every line of each, whatever their ids', async () => {
    const year = new DateRange({ from: '2026-09-01', to: '2026-11-09' });
    answers[statement] = (params) => {
      const month = Number(params['begin_date'].slice(5, 7));
      const head = { head_opening_balance: month, head_closing_balance: month + 1, head_credit_turnover: 5 };
      return statementsOf(params, { ...head, lines: [{ id: '1', amount: 5 }, { amount: 6 }, { amount: 7 }] });
    };
    const first = await read(year);
    const second = await read(year);
    for (const { Statements, Items } of [first, second]) {
      expect(Statements[0]).toMatchObject({ OpeningBalance: 9, ClosingBalance: 12, CreditTurnover: 15 });
      expect(Statements[0].Transactions.length).toBe(9);
      expect(Items.filter(({ Document }) => Document).length).toBe(1);
    }
    expect(asked.length).toBe(6);
  });
});

describe('lists of documents', () => {
  const [visual, multi] = ['document/visual/list', 'last_documents/doc_types/visual'];
  const filter = createRequestFilter({ DateRange: november, DocParams: [payments] });
  const record = (id: string, more = {}) => ({ id, docType: 'doc_platpor', docModule: 'qorsaul', ...more });

  it.each([
    [documents, () => history.getLastDocumentsWhithParams(filter)],
    [visual, () => history.getDocumentVisualList(payments)],
  ])('of %s belong to one company, and their failure is told and not kept', async (path, load) => {
    const ids = async () => (await firstValueFrom(load())).map(({ Id }) => Id);
    answers[path] = refused;
    await expect(ids()).rejects.toMatchObject({ ErrorText: 'Позже' });
    answers[path] = () => ({ document: record('1') });
    expect(await ids()).toEqual(['1']);
    answers[path] = () => ({ document: record('2') });
    expect(await ids()).toEqual(['1']);
    TestBed.inject(DataService).changePersonalKey('1002');
    expect(await ids()).toEqual(['2']);
  });

  it('take what a page learns of a document, and no page asks for them anew', async () => {
    const ranges = [november, new DateRange({ from: '2026-10-01', to: '2026-11-30' })];
    const states = async () => {
      const lists = await Promise.all(
        ranges.map((range) => firstValueFrom(history.getDocumentList(payments, range))),
      );
      return lists.map(({ Documents }) => Documents.map(({ Status }) => Status?.Status).join());
    };
    const [told, balances] = [vi.fn(), vi.fn()];
    history.onDocumentListChange().subscribe(told);
    history.onBalanceChange().subscribe(balances);
    answers[documents] = () => ({
      document: [record('7', { status: 'new' }), record('8', { status: 'new' })],
    });
    answers['document/visual/byid'] = () => ({ document: record('7', { status: 'end' }) });
    expect(await states()).toEqual(['new,new', 'new,new']);
    // The second time it is no news.
    for (let reads = 0; reads < 2; reads++) {
      const document = Object.assign(new DocumentIdentity('qorsaul', 'doc_platpor'), { Id: '7' });
      await firstValueFrom(history.getDocument(document, false));
      await new Promise((resolve) => setTimeout(resolve, 150));
      expect([told.mock.calls.length, balances.mock.calls.length]).toEqual([1, 1]);
    }
    expect(await states()).toEqual(['end,new', 'end,new']);
    expect(asked.filter((path) => path === documents)).toHaveLength(2);
  });

  it('of several kinds come in one answer, and are told apart', async () => {
    answers[multi] = () => ({
      document: [
        record('1', { docDate: '05.11.2026' }),
        record('2', { docType: 'doc_currbuy' }),
        record('3'),
      ],
    });
    const lists = await firstValueFrom(
      history.getDocumentListMulti(new DocumentListMultiQuery([], november)),
    );
    expect(lists.map(({ Documents }) => Documents.map(({ Id }) => Id))).toEqual([['1', '3'], ['2']]);
    expect(lists[0].Documents[0].DocDate).toEqual(new Date(2026, 10, 5));
  });
});

it.each([
  ['deleted', () => ({}), 1],
  ['not deleted', refused, 0],
])('tells the lists of documents that were %s', async (_, answer, told) => {
  vi.useFakeTimers();
  const heard = vi.fn();
  history.onDocumentListChange().subscribe(heard);
  void firstValueFrom(history.getDocumentList(payments, november));
  answers['delete/document'] = answer;
  history.deleteDocuments(['7', '8']).subscribe({ error: () => undefined });
  vi.advanceTimersByTime(100);
  expect(heard).toHaveBeenCalledTimes(told);
  vi.useRealTimers();
});

describe('a document that was sent', () => {
  const byId = 'document/visual/byid';
  let status: string;
  const seen = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    seen.mockClear();
    status = 'for_send';
    answers[byId] = () => ({ document: { id: '7', docType: 'doc_platpor', docModule: 'qorsaul', status } });
    const docIdentity = new DocumentIdentity('qorsaul', 'doc_platpor');
    docIdentity.Id = '7';
    history.checkStatusChange({ docIdentity }).subscribe({ next: seen, complete: () => seen('end') });
  });
  afterEach(() => vi.useRealTimers());

  it('is followed until the bank has finished with it', () => {
    vi.advanceTimersByTime(25_000);
    expect(seen).not.toHaveBeenCalled();
    status = 'end';
    vi.advanceTimersByTime(5_000);
    expect(seen.mock.calls).toMatchObject([[{ Id: '7' }], ['end']]);
    vi.advanceTimersByTime(60_000);
    expect(asked).toEqual([byId, byId, byId]);
  });

  it.each([
    ['the user leaves', (events: GlobalEventService) => events.unauthorizationEvent()],
    ['the session ends', (events: GlobalEventService) => events.endSessionEvent()],
    ['another company is chosen', (events: GlobalEventService) => events.setCompany('1002')],
    ['two minutes have passed', () => vi.advanceTimersByTime(120_000)],
  ])('is followed no longer once %s', async (_, happen) => {
    happen(TestBed.inject(GlobalEventService));
    await vi.advanceTimersByTimeAsync(1000);
    const before = asked.length;
    vi.advanceTimersByTime(60_000);
    expect(asked.length).toBe(before);
    expect(seen.mock.calls).toEqual([['end']]);
  });
});

describe('a watch', () => {
  const byId = 'document/visual/byid';
  const watched = ['7', '8'].map((Id) => ({ DocModule: 'qorsaul', DocType: 'doc_platpor', Id }) as const);
  const answerWith = (...statuses: string[]) =>
    (answers[byId] = () => ({
      document: statuses.map((status, index) => ({
        id: `${7 + index}`,
        docType: 'doc_platpor',
        docModule: 'qorsaul',
        status,
      })),
    }));

  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('of several documents ends with the last of them, at its own pace', () => {
    const [seen, balances, kind] = [vi.fn(), vi.fn(), vi.fn()];
    history.onBalanceChange().subscribe(balances);
    history.onDocumentListChangeForTag('doc_platpor').subscribe(kind);
    history.checkStatusChange({ docIdentity: watched, checkBalance: true, interval: 1000 }).subscribe(seen);
    answerWith('decline', 'for_send');
    vi.advanceTimersByTime(2000);
    expect(seen).not.toHaveBeenCalled();
    answerWith('decline', 'end');
    vi.advanceTimersByTime(1100);
    expect(seen.mock.calls).toMatchObject([[{ Id: '7' }]]);
    // A page that shows the document learns it too.
    history.getDocument(watched[1]).subscribe((document) => history.noticeExecuted([document!]));
    vi.advanceTimersByTime(200);
    expect(balances).toHaveBeenCalledOnce();
    expect(kind).toHaveBeenCalled();
  });

  it('asks no longer than it was told to', () => {
    answerWith('for_send');
    history.checkStatusChange({ docIdentity: watched[0], timeout: 25_000 });
    vi.advanceTimersByTime(120_000);
    expect(asked).toEqual([byId, byId]);
  });

  it('fails with its question, and asks no more', () => {
    const error = vi.fn();
    answers[byId] = lost;
    history.checkStatusChange({ docIdentity: watched[0] }).subscribe({ error });
    vi.advanceTimersByTime(60_000);
    expect([error.mock.calls, asked]).toMatchObject([[[{ ErrorText: 'offline' }]], [byId]]);
  });

  it('needs something to wait for', () => {
    expect(() => history.observeDocStatus(watched)).toThrow('Необходимо задать один из параметров');
  });

  it.each([
    [true, 'end', 1],
    [false, 'new', 2],
  ])(
    'with DocumentChangeInCache %s leaves "%s" in the list',
    async (documentChangeInCache, status, questions) => {
      applySettings({ history: { basic: { documentChangeInCache } } });
      onTestFinished(() => applySettings({ history: { basic: { documentChangeInCache: false } } }));
      const list = () => firstValueFrom(history.getDocumentList(payments, november));
      await list();
      answerWith('end');
      history.checkStatusChange({ docIdentity: watched[0] });
      vi.advanceTimersByTime(10_000);
      expect((await list()).Documents[0].Status?.Status).toBe(status);
      expect(asked.filter((path) => path === documents).length).toBe(questions);
    },
  );
});
