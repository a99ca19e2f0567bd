import { TestBed } from '@angular/core/testing';
import { EMPTY, NEVER, Observable, defer, delay, of, throwError } from 'rxjs';
import { ErrorModel, OperationResult } from '@/core/http';
import { ModalService } from '@/ui/dialogs';
import { HistoryBaseService } from '../abstract/history-base-service';
import { SignDocumentService, SigningOutcome } from '../abstract/sign-document-service';
import { DocumentIdentity } from '../kinds/document-identity';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentRevokeRequest } from '../models/document-revoke-request';
import { DocumentService } from '../service/document-service';
import { CancelDocumentModal } from './cancel-document-modal';
import { RecallService } from './recall-service';

const payment = new DocumentIdentity('qorsaul', 'doc_platpor', '7');
const newRequest = of(new DocumentIdentity('qorsaul', 'request_cancel', '8'));

/** What the bank answers when it is asked for earlier requests, and for a new one. */
let earlier: Observable<DocumentModelBase[]>;
let created: Observable<DocumentIdentity>;
/** What it shows of the payment. */
let now: Observable<DocumentModelBase>;
let outcome: SigningOutcome;
let sending: OperationResult;
let done: string[];

beforeEach(() => {
  earlier = of([]);
  created = newRequest;
  [now, outcome] = [paymentThatIs('for_send'), 'signed'];
  sending = new OperationResult().success();
  const log = <Result>(step: string, result: Observable<Result>) => {
    done.push(step);
    return result;
  };
  const provided: [unknown, object][] = [
    [HistoryBaseService, { getDocument: () => now, toDocumentListChange: () => done.push('announce') }],
    [SignDocumentService, { openSigning: ({ Id }: DocumentIdentity) => log(`sign ${Id}`, of(outcome)) }],
    [
      DocumentService,
      {
        getUnknownDocuments: () => earlier,
        cancelDocument: () => log('create', created),
        sendDocuments: ({ Id }: DocumentIdentity) => log(`send ${Id}`, of(sending)),
      },
    ],
  ];
  TestBed.configureTestingModule({
    providers: provided.map(([provide, useValue]) => ({ provide, useValue })),
  });
});

function paymentThatIs(status: string): Observable<DocumentModelBase> {
  const document = new DocumentModelBase();
  document.fromDto({ status });
  return of(document);
}

/** Recalls the payment. */
async function recall(): Promise<[done: string[], result: unknown]> {
  done = [];
  const result = TestBed.inject(RecallService)
    .recall(payment)
    .then((request) => request?.Id)
    .catch(({ ErrorText }) => ErrorText);
  const { submit } = TestBed.inject(ModalService).pageDialog!.instance as CancelDocumentModal;
  submit.next(Object.assign(new DocumentRevokeRequest(), { CancelDocId: payment.Id }));
  return [done, await result];
}

it.each<[string, SigningOutcome, string[], unknown]>([
  ['for_send', 'signed', ['create', 'sign 8', 'send 8'], '8'],
  ['for_send', 'cancelled', ['create', 'sign 8'], undefined],
  ['for_send', 'unknown', ['create', 'sign 8'], undefined],
  ['end', 'signed', ['announce'], 'Документ нельзя отменить, так как он уже обработан банком'],
])('a payment that is "%s", with a request %s: %j', async (state, signing, steps, result) => {
  [now, outcome] = [paymentThatIs(state), signing];
  expect(await recall()).toEqual([steps, result]);
});

const close = (dialogs: ModalService) => dialogs.pageDialog!.innerClose();

it.each<[string, (dialogs: ModalService) => void, Observable<DocumentIdentity>, string[], unknown]>([
  ['the app is locked', (dialogs) => dialogs.closeAll(), newRequest, ['create', 'sign 8', 'send 8'], '8'],
  ['the user closes the dialog', close, newRequest, ['create'], undefined],
  ['the company is changed', close, EMPTY, ['create', 'announce'], expect.stringContaining('не отозван')],
])('when %s while the request is under way', async (_, leave, answer, steps, result) => {
  created = defer(() => {
    leave(TestBed.inject(ModalService));
    return answer;
  });
  expect(await recall()).toEqual([steps, result]);
});

it('says that only another recall helps when the bank does not answer the sending', async () => {
  sending = new OperationResult().error(new ErrorModel());
  const [, failure] = await recall();
  expect(failure).toContain('отмените её ещё раз');
});

it.each([
  [{ signStatus: '0' }, ['sign 6', 'send 6'], '6'],
  [{ signStatus: '1' }, ['sign 6', 'send 6'], '6'],
  [{ signStatus: '2' }, ['send 6'], '6'],
  [{ signStatus: '2', status: 'end' }, ['create', 'sign 8', 'send 8'], '8'],
  [{ cancelDocId: '5' }, ['create', 'sign 8', 'send 8'], '8'],
])('when there is the request %j: %j', async (record, steps, result) => {
  const request = new DocumentRevokeRequest();
  request.fromDto({ id: '6', status: 'new', cancelDocId: payment.Id, ...record });
  earlier = of([request]);
  expect(await recall()).toEqual([steps, result]);
});

/** Requests for the payment, each with its sign status. */
function requests(...signStatuses: string[]): Observable<DocumentRevokeRequest[]> {
  return of(
    signStatuses.map((signStatus, index) => {
      const request = new DocumentRevokeRequest();
      request.fromDto({ id: `${index + 5}`, status: 'new', signStatus, cancelDocId: payment.Id });
      return request;
    }),
  );
}

it.each([
  ['Срок действия подписи истёк', 0, ['2'], ['send 5', 'create', 'sign 8', 'send 8', 'announce']],
  ['Срок действия подписи истёк', 0, ['1', '2'], ['send 6', 'sign 5', 'send 5', 'announce']],
  ['Недостаточно прав', 3004, ['1', '2'], ['send 6', 'announce']],
])(
  'when the bank refuses a signed request with "%s" (%i), of %j: %j',
  async (reason, code, states, steps) => {
    earlier = requests(...states);
    sending = new OperationResult().error(ErrorModel.create(reason, code));
    expect((await recall())[0]).toEqual(steps);
  },
);

it('sends no signed request once its user has closed the dialog', async () => {
  earlier = defer(() => {
    close(TestBed.inject(ModalService));
    return requests('2');
  });
  expect(await recall()).toEqual([[], undefined]);
});

it('waits for the list of earlier requests on a slow line', async () => {
  const request = new DocumentRevokeRequest();
  request.fromDto({ id: '6', status: 'new', signStatus: '1', cancelDocId: payment.Id });
  vi.useFakeTimers();
  earlier = of([request]).pipe(delay(12_000));
  const result = recall();
  await vi.advanceTimersByTimeAsync(12_000);
  vi.useRealTimers();
  expect(await result).toEqual([['sign 6', 'send 6'], '6']);
});

it('goes on with the one of two requests that the user has not signed yet', async () => {
  const requests = [
    { id: '5', actions: ['view'] },
    { id: '6', actions: ['view', 'sign_on_client'] },
  ];
  earlier = of(
    requests.map((record) => {
      const request = new DocumentRevokeRequest();
      request.fromDto({ ...record, status: 'new', signStatus: '1', cancelDocId: payment.Id });
      return request;
    }),
  );
  expect(await recall()).toEqual([['sign 6', 'send 6'], '6']);
});

it.each([
  ['refuses', throwError(() => ErrorModel.create('Сервис занят'))],
  ['does not soon answer', NEVER],
])('leaves the decision to a bank that %s when it is asked for the payment', async (_, answer) => {
  vi.useFakeTimers();
  now = earlier = answer;
  const result = recall();
  await vi.advanceTimersByTimeAsync(15_000);
  vi.useRealTimers();
  expect(await result).toEqual([['create', 'sign 8', 'send 8'], '8']);
});

it('goes on without the list of earlier requests, unless one of its own may be there', async () => {
  earlier = throwError(() => ErrorModel.create('Сервис занят'));
  expect(await recall()).toEqual([['create', 'sign 8', 'send 8'], '8']);

  created = throwError(() => new ErrorModel());
  expect(await recall()).toEqual([
    ['create', 'announce'],
    expect.stringContaining('второго запроса не будет'),
  ]);
  expect(await recall()).toEqual([['announce'], 'Сервис занят']);
});
