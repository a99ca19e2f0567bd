import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { UserCredentialsService } from '@/core/session';
import { ModalService } from '@/ui/dialogs';
import { DataService } from '@/user';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentService } from '../service/document-service';
import { DocumentAttacher } from './document-attacher';
import { DocumentFormModelBase } from './document-form-model-base';
import { LostDocuments } from './lost-documents';

class EnquiryForm extends DocumentFormModelBase {
  constructor() {
    super('enquiry_request', 'qorsaul', () => new DocumentModelBase('qorsaul', 'enquiry_request'));
    this.initialize();
  }

  protected override getControls() {
    return [];
  }

  protected override updateModel(): void {}
}

/** What the bank lists, once the document is saved. */
let listed: object[];
let login: string;
const bank = { getUnknownDocuments: vi.fn(() => of(listed.map(read))) };
const dialogs = {
  open: vi.fn(() => Promise.resolve('another')),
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
      { provide: DocumentAttacher, useValue: {} },
      { provide: ModalService, useValue: dialogs },
      { provide: UserCredentialsService, useValue: { get: () => of({ login }) } },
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
});
afterEach(() => vi.useRealTimers());

it('asks after a restart about the document that waits unsigned, once and by name', async () => {
  await save(start());
  expect(JSON.stringify(localStorage)).not.toContain('ivanova');
  listed = [...listed, { id: '8', status: 'new', signStatus: '0' }];
  await save(start());
  expect(dialogs.open).toHaveBeenCalledExactlyOnceWith(
    expect.anything(),
    expect.objectContaining({ documents: [expect.objectContaining({ Id: '7' })], ownIds: ['7'] }),
    expect.anything(),
  );
});

it.each<[name: string, meanwhile: (lostDocuments: LostDocuments, form: EnquiryForm) => unknown]>([
  ['came to its end', (lostDocuments, form) => lostDocuments.settle(form)],
  ['is another user’s', () => (login = 'petrov')],
  ['was sent from the history', () => (listed = [{ id: '7', status: 'send', signStatus: '2' }])],
  ['was deleted', () => (listed = [])],
])('asks nothing about a document that %s', async (_, meanwhile) => {
  const lostDocuments = start();
  const form = await save(lostDocuments);
  meanwhile(lostDocuments, form);
  await save(start());
  expect(dialogs.open).not.toHaveBeenCalled();
});

it('asks also who was logged out while signing', async () => {
  const lostDocuments = start();
  const form = await save(lostDocuments);
  TestBed.inject(DataService).changePersonalKey(undefined);
  lostDocuments.settle(form);
  TestBed.inject(DataService).changePersonalKey('1001');
  await save(lostDocuments);
  expect(dialogs.open).toHaveBeenCalledOnce();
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
  expect(dialogs.showAttention).toHaveBeenCalledTimes(count);
});
