import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NEVER, Observable, firstValueFrom, map, of, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, OperationResult } from '@/core/http';
import {
  AbstractConfirmationManager,
  DocumentAttachment,
  DocumentFormManagerBase,
  DocumentFormModelBase,
  DocumentModelBase,
  DocumentReference,
  DocumentService,
  FormAction,
  HistoryBaseService,
  SavedDocument,
  SignDocumentService,
  SigningOutcome,
  WarnedRequest,
} from '@/documents';
import { ModalService } from '@/ui/dialogs';
import { FileDialogModel, TextControlModel } from '@/ui/forms';
import { UserService } from '@/user';
import { provideTestPresence } from './test-presence';

export class EnquiryForm extends DocumentFormModelBase {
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

export class LetterForm extends EnquiryForm {
  override readonly files = new FileDialogModel('Files');

  protected override updateModel(): void {}
}

export const stored = (id: string) => new DocumentAttachment({ id, fileName: id }, '7');

@Injectable()
export class EnquiryManager extends DocumentFormManagerBase<EnquiryForm> {
  override UseDeleteOnCancel = true;
}

/** A draft that was there before. */
export const colleague = { id: '6', status: 'new', signStatus: '0' };
/** What the form's first save made, as the bank tells it. */
export const lost = { id: '7', status: 'new', signStatus: '0' };

export function read(record: object): DocumentModelBase {
  const document = new DocumentModelBase();
  document.fromDto(record);
  return Object.assign(document, { Title: `<b>${document.Id}</b>` });
}

interface SavedBody {
  id?: string;
  ignoreWarnings?: boolean;
}

/** The bank and the user, as far as an action meets them. */
export class World {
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

// What `setUpForm` makes anew for each test.

export let world: World;
export let manager: EnquiryManager;
export let form: EnquiryForm;
export const history = {
  updateDocument: vi.fn(),
  checkStatusChange: vi.fn((): Observable<DocumentModelBase> => NEVER),
  getDocument: vi.fn(() => of(Object.assign(new DocumentModelBase(), { Actions: ['only_save'] }))),
};
export const dialogs = {
  showAttention: vi.fn(),
  showInTurn: (open: () => void) => open(),
  showError: vi.fn(),
  showSuccess: vi.fn(),
  confirm: vi.fn(() => Promise.resolve(true)),
  open: (...question: Parameters<World['open']>) => world.open(...question),
};

/** Gives each test of the file a new bank and a new form. */
export function setUpForm(): void {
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
        provideTestPresence(),
      ],
    });
    manager = TestBed.inject(EnquiryManager);
    form = new EnquiryForm();
  });
  afterEach(() => vi.useRealTimers());
}

/** As a page does, which lets the form ask what the bank has already. */
export async function open(): Promise<void> {
  const { listing } = world;
  world.listing = () => listing().pipe(map((records) => [colleague, ...records]));
  await firstValueFrom(manager.initialize(form));
  world.listing = listing;
}

/** Saves the form without an answer. */
export async function lose(): Promise<void> {
  await open();
  world.saving = () => throwError(() => new ErrorModel());
  await press('only_save');
  world.saving = () => of({ id: 9 });
  world.done.length = 0;
}

/** Presses a button and tells what the page hears: actions, errors, or nothing. */
export async function press(action: FormAction, cancelEvent = false, on = form): Promise<string[]> {
  const heard: string[] = [];
  manager.applyAction(on, action, cancelEvent).subscribe({
    next: ({ result }) => heard.push(result),
    error: (error: ErrorModel) => heard.push(`${error.ErrorText}`),
  });
  await vi.advanceTimersByTimeAsync(1000);
  return heard;
}

/** All that a form knows is gone, as after a new start of the app. */
export async function restart(): Promise<void> {
  TestBed.inject(GlobalEventService).unauthorizationEvent();
  await vi.advanceTimersByTimeAsync(10);
}
