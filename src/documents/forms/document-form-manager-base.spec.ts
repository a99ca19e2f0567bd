import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NEVER, Observable, Subject, firstValueFrom, ignoreElements, map, of, throwError, timer } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, OperationResult } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';
import { ModalService } from '@/ui/dialogs';
import { FileDialogModel, TextControlModel } from '@/ui/forms';
import { DataService, UserService } from '@/user';
import { AbstractConfirmationManager, WarnedRequest } from '../abstract/abstract-confirmation-manager';
import { HistoryBaseService } from '../abstract/history-base-service';
import { SignDocumentService, SigningOutcome } from '../abstract/sign-document-service';
import { DocumentReference } from '../kinds/document-identity';
import { DocumentAttachment } from '../models/document-attachment';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentDeclinedError } from '../service/document-declined-error';
import { DocumentService, SavedDocument } from '../service/document-service';
import { DocumentFormManagerBase } from './document-form-manager-base';
import { DocumentFormModelBase } from './document-form-model-base';
import { FormAction } from './form-actions';
import { requestTexts } from './outcome-teller';

class EnquiryForm extends DocumentFormModelBase {
  readonly text = new TextControlModel('Text', 'Прошу справку', { required: true });
  chosen: File[] = [];
  returned?: readonly unknown[];

  constructor() {
    super('enquiry_request', 'qorsaul', () => new DocumentModelBase('qorsaul', 'enquiry_request'));
    this.initialize();
  }

  override onAttachmentError(files: readonly unknown[]): void {
    this.returned = files;
  }

  protected override getControls() {
    return [this.text];
  }

  protected override updateModel(document: DocumentModelBase): void {
    document.Files = this.chosen;
    document.Description = this.text.getValue() ?? '';
  }
}

class LetterForm extends EnquiryForm {
  override readonly files = new FileDialogModel('Files');

  protected override updateModel(): void {}
}

const stored = (id: string) => new DocumentAttachment({ id, fileName: id }, '7');

@Injectable()
class EnquiryManager extends DocumentFormManagerBase<EnquiryForm> {
  override UseDeleteOnCancel = true;
}

/** A draft that was there before. */
const colleague = { id: '6', status: 'new', signStatus: '0' };
/** What the form's first save made, as the bank tells it. */
const lost = { id: '7', status: 'new', signStatus: '0' };

function read(record: object): DocumentModelBase {
  const document = new DocumentModelBase();
  document.fromDto(record);
  return Object.assign(document, { Title: `<b>${document.Id}</b>` });
}

interface SavedBody {
  id?: string;
  ignoreWarnings?: boolean;
}

/** The bank and the user, as far as an action meets them. */
class World {
  readonly done: string[] = [];
  /** What the user does in the signing dialog. */
  signing: Observable<SigningOutcome> = of('signed');
  saving: () => Observable<SavedDocument> = () => of({ id: 7 });
  /** What the bank has of the form's kind, besides what this run knows. */
  listing: () => Observable<object[]> = () => of([]);
  /** Which of the shown documents the user takes for the form's, or "another". */
  choice?: string;
  sending = new OperationResult().success();
  refusedFile = '';
  isSigned = false;
  isDeleted = false;
  shown?: string;

  saveDocument(kind: string, { id, ignoreWarnings }: SavedBody): Observable<SavedDocument> {
    this.done.push(['save', id, ignoreWarnings && 'anyway'].filter(Boolean).join(' '));
    return this.saving();
  }

  getUnknownDocuments(): Observable<DocumentModelBase[]> {
    this.done.push('look');
    return this.listing().pipe(map((records) => records.map(read)));
  }

  /** The user reads the documents that may be the form's. */
  open(_: unknown, { documents }: { documents: DocumentModelBase[] }) {
    this.done.push(`show ${documents.map(({ Id }) => Id).join()}`);
    return Promise.resolve(documents.find(({ Id }) => Id === this.choice) ?? this.choice);
  }

  getAttachFiles(): Observable<DocumentAttachment[]> {
    return of([stored('b.pdf')]);
  }

  deleteAttachFile({ Id }: DocumentAttachment): Observable<void> {
    this.done.push(`detach ${Id}`);
    return Id === this.refusedFile ? throwError(() => ErrorModel.create(`${Id} остаётся`)) : of(undefined);
  }

  getDocumentByIds(
    documents: DocumentReference | DocumentReference[],
    { isQuiet = false } = {},
  ): Observable<DocumentModelBase[]> {
    const [{ Id }] = [documents].flat();
    if (!isQuiet) {
      this.done.push(`look at ${Id}`);
    }
    const document = new DocumentModelBase();
    document.fromDto({ id: Id, status: 'new', signStatus: this.isSigned ? '2' : '0' });
    return of(this.isDeleted ? [] : [document]);
  }

  openSigning({ Id }: DocumentReference): Observable<SigningOutcome> {
    this.done.push(`sign ${Id}`);
    return this.signing;
  }

  sendDocuments([{ Id }]: DocumentReference[]): Observable<OperationResult> {
    this.done.push(`send ${Id}`);
    return of(this.sending);
  }

  deleteDocumentById(id: string): Observable<void> {
    this.done.push(`delete ${id}`);
    return of(undefined);
  }

  addAttachFile({ name }: File, id: string): Observable<unknown> {
    this.done.push(`attach ${name} to ${id}`);
    return name === this.refusedFile ? throwError(() => ErrorModel.create(`Без ${name}`)) : of({});
  }

  /** The user accepts every warning. */
  handleWarnings<Request extends WarnedRequest, Result>(
    operation: (request: Request) => Observable<Result>,
    request: Request,
  ): Observable<Result> {
    return operation(request);
  }
}

describe('an action of a document form', () => {
  let world: World;
  let manager: EnquiryManager;
  let form: EnquiryForm;
  const history = {
    updateDocument: vi.fn(),
    checkStatusChange: vi.fn((): Observable<DocumentModelBase> => NEVER),
    getDocument: vi.fn(() => of(Object.assign(new DocumentModelBase(), { Actions: ['only_save'] }))),
  };
  const dialogs = {
    showAttention: vi.fn(),
    showInTurn: (open: () => void) => open(),
    showError: vi.fn(),
    showSuccess: vi.fn(),
    confirm: vi.fn(() => Promise.resolve(true)),
    open: (...question: Parameters<World['open']>) => world.open(...question),
  };

  beforeEach(() => {
    vi.useFakeTimers();
    vi.resetAllMocks();
    localStorage.clear();
    world = new World();
    TestBed.configureTestingModule({
      providers: [
        EnquiryManager,
        { provide: DocumentService, useValue: world },
        { provide: UserService, useValue: { findCompanyChosenElsewhere: () => of(undefined) } },
        { provide: SignDocumentService, useValue: world },
        { provide: AbstractConfirmationManager, useValue: world },
        { provide: HistoryBaseService, useValue: history },
        { provide: ModalService, useValue: dialogs },
      ],
    });
    manager = TestBed.inject(EnquiryManager);
    form = new EnquiryForm();
  });

  afterEach(() => vi.useRealTimers());

  it('offers only saving once the bank says that the user cannot sign, and does not wait for that', () => {
    DocumentEndpoints.setOptions({ basic: { checkCertificateList: true } });
    const answer = new Subject<boolean>();
    Object.assign(world, { canSign: () => answer });
    form.setButtonModel(['save_and_sign']);
    let opened: EnquiryForm | undefined;
    manager.initialize(form).subscribe((filled) => (opened = filled));
    expect(opened?.MainAction).toBe('save_and_sign');
    answer.next(false);
    expect(opened?.ButtonModels.map(({ Action }) => Action)).toEqual(['only_save']);
    DocumentEndpoints.setOptions({ basic: { checkCertificateList: false } });
  });

  /** As a page does, which lets the form ask what the bank has already. */
  async function open(): Promise<void> {
    const { listing } = world;
    world.listing = () => listing().pipe(map((records) => [colleague, ...records]));
    await firstValueFrom(manager.initialize(form));
    world.listing = listing;
  }

  /** Saves the form without an answer. */
  async function lose(): Promise<void> {
    await open();
    world.saving = () => throwError(() => new ErrorModel());
    await press('only_save');
    world.saving = () => of({ id: 9 });
    world.done.length = 0;
  }

  /** Presses a button and tells what the page hears: actions, errors, or nothing. */
  async function press(action: FormAction, cancelEvent = false, on = form): Promise<string[]> {
    const heard: string[] = [];
    manager.applyAction(on, action, cancelEvent).subscribe({
      next: ({ result }) => heard.push(result),
      error: (error: ErrorModel) => heard.push(`${error.ErrorText}`),
    });
    await vi.advanceTimersByTimeAsync(1000);
    return heard;
  }

  /** All that a form knows is gone, as after a new start of the app. */
  async function restart(): Promise<void> {
    TestBed.inject(GlobalEventService).unauthorizationEvent();
    await vi.advanceTimersByTimeAsync(10);
  }

  it.each<[FormAction, SigningOutcome, string[], string[]]>([
    ['only_save', 'signed', ['save'], ['saved']],
    ['save_and_sign', 'signed', ['save', 'sign 7', 'send 7'], ['sent']],
    ['sign_without_send', 'signed', ['save', 'sign 7'], ['signed']],
    ['save_and_sign', 'cancelled', ['save', 'sign 7', 'delete 7'], []],
    ['save_and_sign', 'unknown', ['save', 'sign 7'], []],
  ])('%s, %s: %j', async (action, outcome, done, heard) => {
    world.signing = of(outcome);
    expect(await press(action)).toEqual(heard);
    expect(world.done).toEqual(done);
    expect(form.ActionRunning).toBe(false);
  });

  it('sends nothing while a field is wrong, and shows it', async () => {
    form.text.setValue('');
    expect([await press('save_and_sign'), world.done]).toEqual([[], []]);
    expect(form.text.Control.touched).toBe(true);
  });

  it('saves once, however often and long the user taps', async () => {
    const answer = new Subject<SavedDocument>();
    world.saving = () => answer;
    const first = press('only_save');
    await vi.advanceTimersByTimeAsync(5000);
    expect(await press('only_save')).toEqual([]);
    answer.next({ id: 7 });
    answer.complete();
    await first;
    await vi.advanceTimersByTimeAsync(0);
    expect([world.done, form.Id]).toEqual([['save'], '7']);
  });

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

  it.each([
    ['is still there', () => undefined, 'второй не появится без Вашего согласия'],
    ['was left', () => form.leave(), 'поищите его в истории'],
    ['went with the session', () => TestBed.inject(GlobalEventService).unauthorizationEvent(), 'в истории'],
    ['is of another company', () => TestBed.inject(DataService).changePersonalKey('2'), 'прежней компании'],
  ])('advises by whether the form of an unanswered save %s', async (_, meanwhile, advice) => {
    await open();
    world.saving = () => {
      meanwhile();
      return timer(50).pipe(ignoreElements());
    };
    expect(await press('only_save')).toEqual([expect.stringContaining(advice)]);
  });

  const inDays = (days: number) => new Date(Date.now() + days * 24 * 60 * 60 * 1000).toISOString();

  it.each<[name: string, records: object[], shown: string[]]>([
    ['nothing new', [colleague], []],
    ['a draft', [colleague, lost], ['show 7']],
    ['two drafts', [lost, { ...lost, id: '8' }], ['show 7,8']],
    ['one that was signed meanwhile', [{ ...lost, signStatus: '2', status: 'for_send' }], ['show 7']],
    ['one that was declined', [{ ...lost, signStatus: '2', status: 'decline' }], []],
    ['one that was there before', [{ ...lost, createstamp: inDays(-7) }], []],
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

  it('never deletes the document that the user found: it could be a colleague’s', async () => {
    await lose();
    world.listing = () => of([colleague, lost]);
    world.choice = '7';
    world.signing = of('cancelled');
    await press('save_and_sign');
    expect(world.done).toEqual(['look', 'show 7', 'save 7', 'sign 9']);
    expect(dialogs.showAttention).toHaveBeenCalledExactlyOnceWith('Документ остался в истории без подписи.');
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

  it('tells of a first save that reaches the bank after the second', async () => {
    await lose();
    await press('only_save');
    world.listing = () => of([colleague, lost]);
    await vi.advanceTimersByTimeAsync(30_000);
    expect(dialogs.showAttention).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('&#60;b&#62;7'));
  });

  it('opens no signing for a form that was left during its save, and keeps the draft', async () => {
    world.saving = () => {
      form.leave();
      return of({ id: 7 });
    };
    expect([await press('save_and_sign'), world.done]).toEqual([['unsigned'], ['save']]);
  });

  it('answers after the clock was set back', async () => {
    await press('only_save');
    vi.setSystemTime(Date.now() - 600_000);
    expect(await press('only_save')).toEqual(['saved']);
  });

  it('signs nothing while the bank keeps a removed file, and deletes no file twice', async () => {
    form.Id = '7';
    form.setAttachments([stored('a.pdf'), stored('b.pdf')]);
    form.Attachments.forEach((attachment) => form.deleteAttach(attachment));
    world.refusedFile = 'b.pdf';
    expect(await press('save_and_sign')).toEqual(['b.pdf остаётся']);
    expect(form.Attachments.map(({ Id }) => Id)).toEqual(['b.pdf']);
    await press('only_save');
    expect(world.done).toEqual(['detach a.pdf', 'detach b.pdf', 'save 7']);
  });

  it.each([
    ['among the stored ones while its document stays', '7', [0, 1]],
    ['in its field when its document is deleted', undefined, [1, 0]],
  ])('shows an uploaded file %s', async (_, id, counts) => {
    const letter = new LetterForm();
    letter.Id = id;
    letter.files.addFiles([new File(['1'], 'b.pdf')]);
    world.signing = of('cancelled');
    await press('save_and_sign', false, letter);
    expect([letter.files.CurrentValue.length, letter.Attachments.length]).toEqual(counts);
  });

  it.each([
    ['sends what turned out to be signed', true, 'Прошу справку', ['look at 7', 'send 7']],
    [
      'signs what turned out not to be',
      false,
      'Прошу справку',
      ['look at 7', 'look at 7', 'save 7', 'sign 7', 'send 7'],
    ],
    ['sends nothing else than what was signed', true, 'Другое', ['look at 7', 'save 7', 'sign 7', 'send 7']],
  ])('after a signing without an answer %s', async (_, isSigned, text, done) => {
    world.signing = of('unknown');
    await press('save_and_sign');
    world.done.length = 0;
    world.signing = of('signed');
    world.isSigned = isSigned;
    form.text.setValue(text);
    expect(await press('save_and_sign')).toEqual(['sent']);
    expect(world.done).toEqual(done);
  });

  it('sends at the next try what was signed but not sent', async () => {
    world.sending = new OperationResult().error(new ErrorModel());
    await press('save_and_sign');
    world.sending = new OperationResult().success();
    world.isSigned = true;
    expect(await press('save_and_sign')).toEqual(['sent']);
    expect(world.done).toEqual(['save', 'sign 7', 'send 7', 'look at 7', 'send 7']);
  });

  it('does not say that a document stayed which a colleague has deleted', async () => {
    world.signing = of('cancelled');
    world.deleteDocumentById = () => throwError(() => ErrorModel.create('Документ не найден'));
    history.getDocument.mockReturnValueOnce(throwError(() => ErrorModel.create('Документ не найден')));
    await press('save_and_sign');
    expect(dialogs.showAttention).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('не остался ли'));
  });

  it.each<[name: string, error: ErrorModel, text: string, next: string[]]>([
    ['gets no answer', new ErrorModel(), 'Банк не ответил, удалён ли', ['look', 'show 7', 'save 7']],
    [
      'is refused',
      ErrorModel.create('Нет'),
      'Документ остался в истории без подписи.',
      ['look at 7', 'save 7'],
    ],
  ])(
    'tells when the deletion of what is not signed %s, and makes no second',
    async (_, error, text, next) => {
      await open();
      world.signing = of('cancelled');
      world.deleteDocumentById = () => throwError(() => error);
      await press('save_and_sign');
      expect(dialogs.showAttention).toHaveBeenCalledExactlyOnceWith(expect.stringContaining(text));
      world.done.length = 0;
      world.listing = () => of([colleague, lost]);
      world.choice = '7';
      await press('only_save');
      expect(world.done).toEqual(next);
    },
  );

  it('loses none of two files named alike when the upload of one gets no answer', async () => {
    const letter = new LetterForm();
    const files = ['one', 'two'].map((text) => new File([text], 'image.jpg'));
    letter.files.setFiles(files);
    letter.Id = '7';
    const kept: string[] = [];
    world.getAttachFiles = () =>
      of(kept.map((id) => new DocumentAttachment({ id, fileName: 'image.jpg' }, '7')));
    world.deleteAttachFile = ({ Id }) => of(void kept.splice(kept.indexOf(Id), 1));
    let isLost = true;
    world.addAttachFile = (file) => {
      if (isLost && file === files[1]) {
        return throwError(() => new ErrorModel());
      }
      kept.push(`${kept.length}${file.size}${files.indexOf(file)}`);
      return of({});
    };
    await press('only_save', false, letter);
    isLost = false;
    expect(await press('only_save', false, letter)).toEqual(['saved']);
    expect(kept.map((id) => id.at(-1)).sort()).toEqual(['0', '1']);
    expect([letter.files.CurrentValue.length, letter.Attachments.length]).toEqual([0, 2]);
  });

  it('puts its files in the place of those that the found document has already', async () => {
    await lose();
    form.chosen = [new File(['1'], 'b.pdf')];
    world.listing = () => of([lost]);
    world.choice = '7';
    world.saving = () => of({ id: 7 });
    await press('only_save');
    expect(world.done).toEqual(['look', 'show 7', 'detach b.pdf', 'save 7', 'attach b.pdf to 7']);
  });

  it('saves nothing without a file that was changed since it was chosen, and asks for it again', async () => {
    const letter = new LetterForm();
    const changed = new File(['1'], 'a.pdf');
    changed.slice = () => ({ text: () => Promise.reject(new DOMException('', 'NotReadableError')) }) as never;
    letter.files.setFiles([new File(['2'], 'b.pdf'), changed]);
    await press('only_save', false, letter);
    expect(world.done).toEqual([]);
    expect(letter.files.CurrentValue.map((file) => letter.files.errorOf(file))).toEqual([
      '',
      expect.stringContaining('Выберите его ещё раз'),
    ]);
  });

  it('hands the bank each file once', async () => {
    form.chosen = [new File(['1'], 'a.pdf')];
    await press('only_save');
    await press('only_save');
    expect(world.done).toEqual(['save', 'attach a.pdf to 7', 'look at 7', 'save 7']);
  });

  it('takes the id of the document that the bank keeps, whatever it answers first', async () => {
    world.saving = () => of({ id: 7, ownerId: 9 });
    await press('only_save');
    expect(form.Id).toBe('9');
  });

  it('deletes what the user does not sign only if this action has saved it', async () => {
    await press('only_save');
    world.signing = of('cancelled');
    expect(await press('save_and_sign', true)).toEqual(['cancelled']);
    expect(world.done).toEqual(['save', 'look at 7', 'save 7', 'sign 7']);
    expect(form.Id).toBe('7');
  });

  it('deletes what the user gives up only after a signing that failed', async () => {
    world.signing = of('unknown');
    await press('save_and_sign');
    world.signing = of('cancelled');
    await press('save_and_sign');
    expect(world.done.slice(-3)).toEqual(['save 7', 'sign 7', 'delete 7']);
  });

  it('goes on when its page is left, and apart from other forms', async () => {
    const decision = new Subject<SigningOutcome>();
    world.signing = decision;
    const told = manager.applyAndTell(form, 'save_and_sign');
    await vi.advanceTimersByTimeAsync(1000);

    const other = new EnquiryForm();
    manager.initialize(other, { docId: '3', editMode: true }).subscribe();
    world.saving = () => of({ id: 8 });
    world.signing = NEVER;
    await press('save_and_sign', false, other);
    decision.next('signed');
    await vi.advanceTimersByTimeAsync(0);
    expect(world.done.slice(-1)).toEqual(['send 7']);
    expect(await told).toEqual({ action: 'save_and_sign', result: 'sent' });
  });

  it.each([
    [true, ['saved'], ['look at 7', 'save 7', 'look at 7', 'save']],
    [false, ['Нет такого'], ['look at 7', 'save 7', 'look at 7']],
  ])(
    'makes a new document in place of a deleted one if the user wants it: %s',
    async (isWanted, heard, done) => {
      await press('only_save');
      world.done.length = 0;
      world.saving = () => {
        world.isDeleted = true;
        return form.Id ? throwError(() => ErrorModel.create('Нет такого', 3014)) : of({ id: 8 });
      };
      dialogs.confirm.mockResolvedValueOnce(isWanted);
      expect(await press('only_save')).toEqual(heard);
      expect(world.done.filter((step) => step !== 'look')).toEqual(done);
    },
  );

  it('takes no file along from a deleted document, and says so', async () => {
    history.getDocument.mockReturnValueOnce(of(Object.assign(read(lost), { Actions: [] })));
    await firstValueFrom(manager.initialize(form, { docId: '7', editMode: true }));
    form.setAttachments([stored('a.pdf'), stored('b.pdf')]);
    form.deleteAttach(form.Attachments[0]);
    world.isDeleted = true;
    world.deleteAttachFile = () => throwError(() => ErrorModel.create('Нет такого'));
    expect(await press('only_save')).toEqual(['saved']);
    expect(form.Attachments).toEqual([]);
    expect(dialogs.confirm).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ message: expect.stringContaining('прежних вложений') as string }),
    );
  });

  it('tells of a failure itself when no page hears it', async () => {
    world.saving = () => throwError(() => ErrorModel.create('Нет денег'));
    manager.applyAction(form, 'only_save').subscribe().unsubscribe();
    await vi.advanceTimersByTimeAsync(1000);
    expect(dialogs.showError).toHaveBeenCalledWith(expect.objectContaining({ ErrorText: 'Нет денег' }));
    expect(await press('only_save')).toEqual(['Нет денег']);
  });

  it.each([
    [ErrorModel.create('Нет', 3004), requestTexts.unsent, requestTexts.forbidden],
    [ErrorModel.create('Лимит превышен', 500), requestTexts.unsent, 'Лимит превышен'],
    [new ErrorModel(), 'Банк не ответил', 'Документ подписан. Отправлен ли он, покажет его статус.'],
    [new DocumentDeclinedError(read(lost)), 'Документ отклонен банком', '<b>7</b>. Банк не назвал причину.'],
  ])('tells a failed sending as a failure, with its reason: %#', async (refusal, ErrorTitle, ErrorText) => {
    world.sending = new OperationResult().error(refusal);
    const outcome = await manager.applyAndTell(form, 'save_and_sign', {
      ...requestTexts,
      save_and_sign: 'Ушло',
    });
    expect(outcome).toMatchObject({ result: 'unsent', refusal });
    expect(dialogs.showError).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ ErrorTitle, ErrorText }),
    );
    expect(dialogs.showSuccess).not.toHaveBeenCalled();
  });

  it.each<[string, FormAction, string[]]>([
    ['decline', 'save_and_sign', ['Счет закрыт']],
    ['end', 'save_and_sign', []],
    ['decline', 'only_save', []],
  ])('tells later how the bank has ended what it took: %s after %s', async (status, action, told) => {
    const ended = { ...lost, status, declineInfo: 'Счет закрыт' };
    history.checkStatusChange.mockReturnValue(timer(10_000).pipe(map(() => read(ended))));
    await press(action);
    expect(dialogs.showError).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(10_000);
    expect(dialogs.showError.mock.calls.map(([error]) => error)).toMatchObject(
      told.map((reason) => ({ ErrorText: `<b>7</b>. ${reason}` })),
    );
  });

  it('is a success even when the new buttons do not come', async () => {
    form.NeedRefreshButtons = true;
    form.setButtonModel(['save_and_sign']);
    history.getDocument.mockReturnValueOnce(NEVER);
    const heard = await press('save_and_sign');
    await vi.advanceTimersByTimeAsync(3000);
    expect(heard).toEqual(['sent']);
    expect(form.ButtonModels.map(({ Action }) => Action)).toEqual(['save_and_sign']);
    await press('only_save');
    expect(form.ButtonModels.map(({ Action }) => Action)).toEqual(['only_save']);
  });

  it.each([
    [true, undefined, ['a.pdf', 'b.pdf']],
    [false, '7', ['b.pdf']],
  ])('with deletion %s, a refused file leaves document %s and gives back %j', async (deletes, id, files) => {
    manager.UseDeleteOnCancel = deletes;
    form.chosen = ['a.pdf', 'b.pdf'].map((name) => new File(['1'], name));
    world.refusedFile = 'b.pdf';
    expect(await press('only_save')).toEqual(['Без b.pdf']);
    expect(form.Id).toBe(id);
    expect((form.returned as File[]).map(({ name }) => name)).toEqual(files);
  });

  it('says in the second request that the warnings were read', async () => {
    world.handleWarnings = (operation, request) => {
      operation(request);
      request.IgnoreWarnings = true;
      return operation(request);
    };
    await press('only_save');
    expect(world.done).toEqual(['save', 'save anyway']);
  });
});
