import { TestBed } from '@angular/core/testing';
import { NEVER, Observable, of, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, OperationResult } from '@/core/http';
import { UserCredentialsService } from '@/core/session';
import { WebStorage } from '@/core/storage';
import { provideTestPresence } from '@/testing';
import {
  EnquiryForm,
  colleague,
  dialogs,
  lose,
  lost,
  open,
  press,
  restart,
  setUpForm,
  world,
} from '@/testing/document-form';
import { ModalService } from '@/ui/dialogs';
import { DataService } from '@/user';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentService, SavedDocument } from '../service/document-service';
import { DocumentAttacher } from './document-attacher';
import { LostDocuments } from './lost-documents';

const day = 24 * 60 * 60 * 1000;

/** What the bank lists, once the document is saved. */
let listed: object[];
let login: string;
let isPresent: boolean;
const bank = {
  getUnknownDocuments: vi.fn(() => of(listed.map(read))),
  deleteDocumentById: vi.fn(() => of(undefined)),
};
const messages = {
  open: vi.fn((): Promise<unknown> => Promise.resolve('another')),
  showAttention: vi.fn(),
  showInTurn: (open: () => void) => open(),
};

function read(record: object): DocumentModelBase {
  const document = new DocumentModelBase('qorsaul', 'enquiry_request');
  document.fromDto(record);
  return document;
}

/** The app as it starts: only what the phone keeps is left of earlier runs. */
function start(): LostDocuments {
  TestBed.resetTestingModule();
  TestBed.configureTestingModule({
    providers: [
      { provide: DocumentService, useValue: bank },
      { provide: DocumentAttacher, useValue: { deleteCopies: () => Promise.resolve([]) } },
      { provide: ModalService, useValue: messages },
      { provide: UserCredentialsService, useValue: { get: () => of({ login }) } },
      provideTestPresence(() => isPresent),
    ],
  });
  TestBed.inject(DataService).changePersonalKey('1001');
  return TestBed.inject(LostDocuments);
}

/** Saves a new form's document, up to its signing. */
async function save(lostDocuments: LostDocuments, form = new EnquiryForm()): Promise<EnquiryForm> {
  const document = form.toModel()!;
  expect(await lostDocuments.askBeforeSave(form, document)).toBe(true);
  await lostDocuments.awaitAnswer(form, document, of({ id: 7 }));
  form.Id = '7';
  return form;
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  localStorage.clear();
  listed = [{ id: '7', status: 'new', signStatus: '0' }];
  login = 'ivanova';
  isPresent = true;
});
afterEach(() => vi.useRealTimers());

it.each([
  ['waits unsigned', 'new', '0', 0],
  ['the bank has taken meanwhile', 'for_send', '2', 0],
  ['the bank carried out weeks ago', 'end', '2', 20 * day],
])(
  'asks after a restart about the document that %s, once and by name',
  async (_, status, signStatus, time) => {
    await save(start());
    vi.advanceTimersByTime(time);
    expect(JSON.stringify(localStorage)).not.toContain('ivanova');
    listed = [
      { id: '7', status, signStatus },
      { id: '8', status: 'new', signStatus: '0' },
    ];
    await save(start());
    expect(messages.open).toHaveBeenCalledExactlyOnceWith(
      expect.anything(),
      expect.objectContaining({ documents: [expect.objectContaining({ Id: '7' })], ownIds: ['7'] }),
      expect.anything(),
    );
  },
);

it('asks again whoever gave up at the question, until they decide', async () => {
  const press = async () => {
    const form = new EnquiryForm();
    return start().askBeforeSave(form, form.toModel()!);
  };
  await save(start());
  listed = [{ id: '7', status: 'end', signStatus: '2' }];
  messages.open.mockResolvedValueOnce(undefined);
  expect([await press(), await press(), await press()]).toEqual([false, true, true]);
  expect(messages.open).toHaveBeenCalledTimes(2);
});

it('asks about a document whose user was away when it came to its end', async () => {
  const lostDocuments = start();
  const form = await save(lostDocuments);
  isPresent = false;
  lostDocuments.settle(form);
  expect(form.saves.haveMade('7')).toBe(false);
  await save(start());
  expect(messages.open).toHaveBeenCalledOnce();
});

it('asks about a document of a file as about any other, and leaves no second one', async () => {
  const importFile = async (id: string) => {
    const form = new EnquiryForm();
    form.Id = id;
    form.saves.isImported = true;
    const document = form.toModel()!;
    const lostDocuments = start();
    await lostDocuments.askBeforeSave(form, document);
    await lostDocuments.awaitAnswer(form, document, of({ id: form.Id }));
    // It was there before the user pressed anything, so who gives up keeps it.
    expect(form.saves.haveMade(form.Id)).toBe(false);
    return form.Id;
  };
  await importFile('7');
  listed.push({ id: '8', status: 'new', signStatus: '0' });
  messages.open.mockResolvedValueOnce(read(listed[0]));
  expect(await importFile('8')).toBe('7');
  expect(messages.open).toHaveBeenCalledExactlyOnceWith(
    expect.anything(),
    expect.objectContaining({ documents: [expect.objectContaining({ Id: '7' })] }),
    expect.anything(),
  );
  expect(bank.deleteDocumentById).toHaveBeenCalledExactlyOnceWith('8');
});

it.each([
  ['refused', ErrorModel.create('Нет'), 'остался в истории без подписи'],
  ['not answered', new ErrorModel(), 'не ответил, удалён ли документ из файла'],
])('says what is known of the second document of a file, whose deletion was %s', async (_, error, text) => {
  await save(start());
  const form = new EnquiryForm();
  form.Id = '8';
  form.saves.isImported = true;
  messages.open.mockResolvedValueOnce(read(listed[0]));
  bank.deleteDocumentById.mockReturnValueOnce(throwError(() => error));
  expect(await start().askBeforeSave(form, form.toModel()!)).toBe(true);
  expect(messages.showAttention).toHaveBeenCalledExactlyOnceWith(expect.stringContaining(text));
});

it.each([{ saves: [] }, [null], 'текст', [{ time: 9e12 }]])(
  'saves beside notes that another version of the app has written: %j',
  async (notes) => {
    new WebStorage().setValue('open_saves', notes);
    await save(start());
    await save(start());
    expect(messages.open).toHaveBeenCalledOnce();
  },
);

it('asks again when the app has ended a second time while the same document was signed', async () => {
  await save(start());
  vi.advanceTimersByTime(60_000);
  messages.open.mockResolvedValueOnce(read(listed[0]));
  await save(start());
  await save(start());
  expect(messages.open).toHaveBeenCalledTimes(2);
});

it.each<[name: string, meanwhile: (lostDocuments: LostDocuments, form: EnquiryForm) => unknown]>([
  ['came to its end', (lostDocuments, form) => lostDocuments.settle(form)],
  ['is another user’s', () => (login = 'petrov')],
  ['was signed from the history after a restart', () => start().settle({ Id: '7' })],
  ['was recalled', () => (listed = [{ id: '7', status: 'cancel', signStatus: '2' }])],
  ['was deleted', () => (listed = [])],
])('asks nothing about a document that %s', async (_, meanwhile) => {
  const lostDocuments = start();
  const form = await save(lostDocuments);
  meanwhile(lostDocuments, form);
  await save(start());
  expect(messages.open).not.toHaveBeenCalled();
});

it('asks also who was logged out while signing', async () => {
  const lostDocuments = start();
  const form = await save(lostDocuments);
  TestBed.inject(DataService).changePersonalKey(undefined);
  lostDocuments.settle(form);
  TestBed.inject(DataService).changePersonalKey('1001');
  await save(lostDocuments);
  expect(messages.open).toHaveBeenCalledOnce();
});

it.each<[end: string, leave: (events: GlobalEventService) => void, count: number]>([
  ['is still there', () => undefined, 1],
  ['has locked the app', (events) => events.endSessionEvent(), 0],
  ['has logged out', (events) => events.unauthorizationEvent(), 0],
  ['acts for another company', (events) => events.setCompany('1002'), 0],
])('tells of a late second document only a user who %s', async (_, leave, count) => {
  const lostDocuments = start();
  const form = new EnquiryForm();
  form.saves.known = [];
  listed = [];
  const document = form.toModel()!;
  await lostDocuments.askBeforeSave(form, document);
  const unanswered = lostDocuments.awaitAnswer(
    form,
    document,
    throwError(() => new ErrorModel()),
  );
  await expect(unanswered).rejects.toThrow();
  await save(lostDocuments, form);
  leave(TestBed.inject(GlobalEventService));
  listed = [{ id: '8', status: 'new', signStatus: '0' }];
  await vi.advanceTimersByTimeAsync(30_000);
  expect(messages.showAttention).toHaveBeenCalledTimes(count);
});

describe('a form', () => {
  setUpForm();

  const inDays = (days: number) => new Date(Date.now() + days * day).toISOString();

  it('goes on in the document that the user finds after a lost answer, and asks once', async () => {
    await lose();
    world.listing = () => of([colleague, lost]);
    world.choice = '7';
    world.saving = () => throwError(() => ErrorModel.create('Нет'));
    await press('only_save');
    world.saving = () => of({ id: 7 });
    expect(await press('only_save')).toEqual(['saved']);
    expect(world.done).toEqual(['look', 'show 7', 'save 7', 'save 7']);
  });

  it.each<[name: string, records: object[], shown: string[]]>([
    ['nothing new', [colleague], []],
    ['a draft', [colleague, lost], ['show 7']],
    ['two drafts', [lost, { ...lost, id: '8' }], ['show 7,8']],
    ['one that was signed meanwhile', [{ ...lost, signStatus: '2', status: 'for_send' }], ['show 7']],
    ['one that was declined', [{ ...lost, signStatus: '2', status: 'decline' }], []],
    ['one that was there before', [{ ...lost, createstamp: inDays(-7) }], []],
    ['one that came when the phone was a day behind', [{ ...lost, createstamp: inDays(1.3) }], ['show 7']],
    ['one that came days later', [{ ...lost, createstamp: inDays(2) }], []],
  ])('writes over nothing by itself when the bank has %s', async (_, records, shown) => {
    await lose();
    world.listing = () => of(records);
    world.choice = 'another';
    expect(await press('only_save')).toEqual(['saved']);
    expect(world.done).toEqual(['look', ...shown, 'save']);
  });

  it.each([true, false])('asks when the bank does not tell what it has: %s', async (isAgreed) => {
    await lose();
    world.listing = () => throwError(() => new ErrorModel());
    dialogs.confirm.mockResolvedValueOnce(isAgreed);
    expect(await press('only_save')).toEqual(isAgreed ? ['saved'] : []);
    expect(world.done).toEqual(['look', ...(isAgreed ? ['save'] : [])]);
  });

  it('shows other forms a lost document once, and its own form until it is settled', async () => {
    const company = vi.spyOn(TestBed.inject(DataService), 'getPersonalKey').mockReturnValue('1001');
    await lose();
    world.listing = () => of([lost]);
    company.mockReturnValue('1002');
    await press('only_save', false, new EnquiryForm());
    company.mockReturnValue('1001');
    expect(await press('only_save', false, new EnquiryForm())).toEqual([]);
    world.choice = 'another';
    await press('only_save', false, new EnquiryForm());
    await press('only_save', false, new EnquiryForm());
    const showing = ['look', 'show 7'];
    expect(world.done).toEqual(['save', ...showing, ...showing, 'save', 'save']);

    world.choice = '7';
    await press('only_save');
    expect(world.done.slice(-3)).toEqual([...showing, 'save 7']);
  });

  it.each<[name: string, saving: () => Observable<SavedDocument>, done: string[]]>([
    ['got no answer', () => throwError(() => new ErrorModel()), ['look', 'show 7']],
    ['was still on its way', () => NEVER, ['look', 'show 7']],
    ['was refused', () => throwError(() => ErrorModel.create('Нет')), ['save']],
    ['was answered', () => of({ id: 7 }), ['save']],
  ])('asks after a restart only about a save that %s', async (_, saving, done) => {
    await open();
    world.saving = saving;
    await press('only_save');
    expect(JSON.stringify(localStorage)).not.toContain('справку');
    await restart();
    world.done.length = 0;
    world.listing = () => of([colleague, lost]);
    await press('only_save', false, new EnquiryForm());
    expect(world.done).toEqual(done);
  });

  it.each([
    ['got no answer', new ErrorModel(), ['look', 'show 7']],
    ['was refused', ErrorModel.create('Нет'), []],
  ])('asks after a restart about a document whose sending %s', async (_, refusal, asked) => {
    world.sending = new OperationResult().error(refusal);
    await press('save_and_sign');
    await restart();
    world.done.length = 0;
    world.listing = () => of([{ ...lost, signStatus: '2', status: 'for_send' }]);
    await press('only_save', false, new EnquiryForm());
    expect(world.done).toEqual([...asked, ...(asked.length > 0 ? [] : ['save'])]);
  });

  it('shows both documents of two lost saves, each to its own form', async () => {
    await lose();
    const other = new EnquiryForm();
    world.saving = () => throwError(() => new ErrorModel());
    await press('only_save', false, other);
    await restart();
    world.done.length = 0;
    world.listing = () =>
      of([lost, { ...lost, id: '8' }].filter(({ id }) => !world.done.includes(`save ${id}`)));
    for (const id of ['7', '8']) {
      world.choice = id;
      world.saving = () => of({ id });
      await press('only_save', false, new EnquiryForm());
    }
    await press('only_save', false, new EnquiryForm());
    expect(world.done).toEqual(['look', 'show 7,8', 'save 7', 'look', 'show 8', 'save 8', 'save']);
  });

  it.each([
    ['', () => undefined],
    [' of another form', () => new EnquiryForm()],
  ])('tells of a first save that reaches the bank after the second%s', async (_, create) => {
    await lose();
    await press('only_save', false, create());
    world.listing = () => of([colleague, lost]);
    await vi.advanceTimersByTimeAsync(30_000);
    expect(dialogs.showAttention).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('&#60;b&#62;7'));
  });
});
