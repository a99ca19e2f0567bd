import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular';
import { EMPTY, Observable, Subject, lastValueFrom, of, throwError } from 'rxjs';
import { FileShareService } from '@/core/files';
import { ErrorModel, OperationResult } from '@/core/http';
import { RoutingStateService } from '@/core/navigation';
import { ModalService } from '@/ui/dialogs';
import { DataService } from '@/user';
import { HistoryBaseService, StatusWatch } from '../abstract/history-base-service';
import { SignDocumentService, SigningOutcome } from '../abstract/sign-document-service';
import { LostDocuments } from '../forms/lost-documents';
import { DocumentIdentity, DocumentReference } from '../kinds/document-identity';
import { DocumentModelBase } from '../models/document-model-base';
import { MoneyDocumentModel } from '../models/money-document-model';
import { ContragentType } from '../payees/contragent-type';
import { RecallService } from '../recall/recall-service';
import { DocumentService } from '../service/document-service';
import { DocumentActionRouter } from './document-action-router';
import { DocumentActionService } from './document-action-service';

const orders = ['1', '2'].map((id) => new DocumentIdentity('qorsaul', 'doc_platpor', id));
const transfer = new DocumentIdentity('qorsaul_curr', 'doc_platpor_curr', '1');
const recallRequest = new DocumentIdentity('qorsaul', 'request_cancel', '8');

/** What the user reads, what is asked of the bank, and where the app goes. */
let done: string[];
let outcomes: SigningOutcome[];
let refused: string | undefined;
let actions: DocumentActionService;
const history = {
  toDocumentListChange: vi.fn(),
  checkStatusChange: vi.fn<(watch: StatusWatch) => Observable<DocumentModelBase>>(),
  getDocument: vi.fn((): Observable<DocumentModelBase | undefined> => of(undefined)),
  deleteDocument: vi.fn((): Observable<void> => of(undefined)),
};

const nameAll = (documents: DocumentReference | readonly DocumentReference[]) =>
  [documents]
    .flat()
    .map(({ DocType, Id }) => `${DocType} ${Id}`)
    .join(', ');

beforeEach(() => {
  vi.clearAllMocks();
  history.checkStatusChange.mockReturnValue(EMPTY);
  done = [];
  outcomes = [];
  refused = undefined;
  const say = (text: string) => void done.push(text);
  const signing = {
    openSigning: (documents: DocumentReference | readonly DocumentReference[]) => {
      done.push(`sign ${nameAll(documents)}`);
      return of(outcomes.shift() ?? 'signed');
    },
  };
  const service = {
    sendDocuments: (documents: DocumentReference[]) => {
      done.push(`send ${nameAll(documents)}`);
      const isRefused = documents.some(({ DocType }) => DocType === refused);
      const result = new OperationResult();
      return of(isRefused ? result.error(ErrorModel.create('<b>Нет</b>')) : result.success());
    },
  };
  const dialogs = {
    showInTurn: (open: () => void) => open(),
    showSuccess: say,
    showAttention: say,
    showError: (error: ErrorModel) => say(`${error.ErrorText}`),
    confirm: ({ message }: { message: string }) => {
      say(message);
      return Promise.resolve(true);
    },
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: SignDocumentService, useValue: signing },
      { provide: DocumentService, useValue: service },
      { provide: HistoryBaseService, useValue: history },
      { provide: ModalService, useValue: dialogs },
      { provide: RecallService, useValue: { recall: async () => recallRequest } },
      { provide: FileShareService, useValue: {} },
      { provide: NavController, useValue: { navigateForward: (route: string[]) => say(route.join('/')) } },
    ],
  });
  actions = TestBed.inject(DocumentActionService);
});

const end = (action: Observable<void>) => lastValueFrom(action, { defaultValue: undefined });

it('signs and sends documents under their own kinds, and then asks about none of them', async () => {
  const settle = vi.spyOn(TestBed.inject(LostDocuments), 'settle');
  await end(actions.signAndSendDocument([orders[0], transfer, orders[1]]));
  expect(done).toEqual([
    'sign doc_platpor 1, doc_platpor 2',
    'send doc_platpor 1, doc_platpor 2',
    'sign doc_platpor_curr 1',
    'send doc_platpor_curr 1',
    'Документы успешно подписаны и отправлены в банк.',
  ]);
  expect(history.checkStatusChange).toHaveBeenCalledTimes(3);
  expect(settle.mock.calls.flat()).toEqual([orders[0], orders[1], transfer]);
});

it.each<[string, SigningOutcome[], string | undefined, string]>([
  [
    'one kind is refused',
    [],
    'doc_platpor',
    'Отправлено в банк: 1 из 3.<br>Подписано, но не отправлено: 2.<br>&#60;b&#62;Нет&#60;/b&#62;',
  ],
  [
    'the user stops halfway',
    ['signed', 'cancelled'],
    undefined,
    'Отправлено в банк: 2 из 3.<br>Не подписано: 1.',
  ],
  ['the user leaves before signing', ['left'], undefined, 'Вы ушли со страницы, не подписав документы.'],
])('tells the truth when %s', async (_, signings, kind, message) => {
  outcomes = signings;
  refused = kind;
  await end(actions.signAndSendDocument([...orders, transfer]));
  expect(done.at(-1)).toBe(message);
});

it('asks nobody to sign the rest who acts for another company by now', async () => {
  const sending = TestBed.inject(DocumentService).sendDocuments([]);
  vi.spyOn(TestBed.inject(DocumentService), 'sendDocuments').mockImplementation(() => {
    TestBed.inject(DataService).changePersonalKey('1002');
    return sending;
  });
  done = [];
  await end(actions.signAndSendDocument([...orders, transfer]));
  expect(done).toEqual([
    'sign doc_platpor 1, doc_platpor 2',
    'Отправлено в банк: 2 из 3.<br>Не подписано: 1.',
  ]);
});

it.each<[SigningOutcome, number]>([
  ['unknown', 1],
  ['cancelled', 0],
])('reads the history anew when a signing may have left signatures: %s', async (outcome, readings) => {
  outcomes = [outcome];
  await end(actions.signAndSendDocument(orders));
  expect(history.toDocumentListChange).toHaveBeenCalledTimes(readings);
  expect(done).toEqual(['sign doc_platpor 1, doc_platpor 2']);
});

it('shows names as they are, and says "deleted" only when it is so', async () => {
  await end(actions.deleteDocument('1', ' <i>Счет</i> '));
  expect(done).toEqual([
    'Вы действительно хотите удалить документ "&#60;i&#62;Счет&#60;/i&#62;"?',
    'Документ &#60;i&#62;Счет&#60;/i&#62; удален.',
  ]);
  history.deleteDocument.mockReturnValueOnce(throwError(() => ErrorModel.create('Нельзя')));
  await end(actions.deleteDocument('1'));
  expect(done.slice(-2)).toEqual(['Вы действительно хотите удалить документ?', 'Нельзя']);
  expect(history.toDocumentListChange).toHaveBeenCalledOnce();
  history.deleteDocument.mockReturnValueOnce(EMPTY);
  await end(actions.deleteDocument('1'));
  expect(done.at(-1)).toBe('Неизвестно, удалено ли выбранное. Если оно осталось, удалите его ещё раз.');
});

it.each([
  [ContragentType.SELF, 'my-accounts'],
  [ContragentType.TAMOZH, 'payment-order-budget/tamozh'],
  [ContragentType.GIS_GMP, 'payment-order-budget/nalog'],
  [ContragentType.FL, 'payment-order-rub'],
  [undefined, 'payment-order-rub'],
])('makes a template of an order to payee kind %s in the form %s', async (CorrType, page) => {
  const order = Object.assign(new DocumentModelBase('qorsaul', 'doc_platpor'), { Id: '1', CorrType });
  history.getDocument.mockReturnValueOnce(of(order));
  await end(actions.createTemplateByDocId(order));
  expect(done).toEqual([`/cabinet/template/create/${page}/1`]);
});

describe('the end of a sent document', () => {
  function endedAs(status: string, statusCaption: string): Observable<DocumentModelBase> {
    const document = new MoneyDocumentModel('qorsaul', 'doc_platpor');
    const payment = { corrFullname: 'Рога & Копыта', amount: 1250.5 };
    document.fromDto({ ...payment, status, statusCaption, declineInfo: 'Счет закрыт' });
    return of(document);
  }

  it.each([
    ['end', 'Исполнен', 'Документ Исполнен: Рога &#38; Копыта, 1\u00a0250,50\u00a0₽'],
    ['decline', 'Отклонен', 'Рога & Копыта, 1\u00a0250,50\u00a0₽. Счет закрыт'],
  ])('is told by its status "%s"', async (status, caption, message) => {
    history.checkStatusChange.mockReturnValue(endedAs(status, caption));
    await end(actions.signAndSendDocument(orders[0]));
    expect(done.filter((text) => text.includes(caption) || text === message)).toEqual([message]);
  });

  it('is told when the bank declines its recall', async () => {
    history.checkStatusChange.mockImplementation(({ docIdentity }) =>
      docIdentity === recallRequest ? endedAs('decline', 'Отклонен') : EMPTY,
    );
    await end(actions.cancelDocument(orders[0]));
    expect(done).toEqual(['Запрос успешно отправлен', 'Рога & Копыта, 1\u00a0250,50\u00a0₽. Счет закрыт']);
  });
});

it.each([
  ['/', 1],
  ['/another-document', 0],
])('after a late deletion goes back only from the page where it began: %s', async (url, steps) => {
  const answer = new Subject<void>();
  history.deleteDocument.mockReturnValueOnce(answer);
  const toBack = vi.spyOn(TestBed.inject(RoutingStateService), 'toBack').mockResolvedValue();
  TestBed.inject(DocumentActionRouter).toAction(orders[0], 'delete');
  await vi.waitUntil(() => answer.observed);
  vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url);
  answer.next();
  await vi.waitUntil(() => done.includes('Документ удален.'));
  await new Promise((resolve) => setTimeout(resolve));
  expect(toBack).toHaveBeenCalledTimes(steps);
});
