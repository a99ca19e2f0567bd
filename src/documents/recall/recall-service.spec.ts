import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { OperationResult } from '@/core/http';
import { ModalService } from '@/ui/dialogs';
import { HistoryBaseService } from '../abstract/history-base-service';
import { SignDocumentService, SigningOutcome } from '../abstract/sign-document-service';
import { DocumentIdentity } from '../kinds/document-identity';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentRevokeRequest } from '../models/document-revoke-request';
import { DocumentService } from '../service/document-service';
import { RecallService } from './recall-service';

const payment = new DocumentIdentity('qorsaul', 'doc_platpor', '7');

/** Recalls the payment, which the bank has in this state; the user then does this in the signing dialog. */
async function recall(status: string, outcome: SigningOutcome): Promise<[done: string[], result: unknown]> {
  const done: string[] = [];
  const document = new DocumentModelBase();
  document.fromDto({ status });
  const submit = new Subject<DocumentRevokeRequest>();
  const dialog = {
    instance: { initialize: () => undefined, submit },
    onDestroy: new Subject<void>(),
    isOpen: true,
    close: () => undefined,
  };
  const log = <Result>(step: string, result: Result) => {
    done.push(step);
    return of(result);
  };
  const provided: [unknown, object][] = [
    [ModalService, { show: () => dialog }],
    [
      HistoryBaseService,
      { getDocument: () => of(document), toDocumentListChange: () => done.push('announce') },
    ],
    [SignDocumentService, { openSigning: ({ Id }: DocumentIdentity) => log(`sign ${Id}`, outcome) }],
    [
      DocumentService,
      {
        getUnknownDocuments: () => of([]),
        cancelDocument: () => log('create', new DocumentIdentity('qorsaul', 'request_cancel', '8')),
        sendDocuments: ({ Id }: DocumentIdentity) => log(`send ${Id}`, new OperationResult().success()),
      },
    ],
  ];
  TestBed.configureTestingModule({
    providers: provided.map(([provide, useValue]) => ({ provide, useValue })),
  });
  const result = TestBed.inject(RecallService)
    .recall(payment)
    .then((request) => request?.Id)
    .catch(({ ErrorText }) => ErrorText);
  submit.next(new DocumentRevokeRequest());
  return [done, await result];
}

it.each<[string, SigningOutcome, string[], unknown]>([
  ['for_send', 'signed', ['create', 'sign 8', 'send 8'], '8'],
  ['for_send', 'cancelled', ['create', 'sign 8'], undefined],
  ['for_send', 'unknown', ['create', 'sign 8'], undefined],
  ['end', 'signed', ['announce'], 'Документ нельзя отменить, так как он уже обработан банком'],
])('a payment that is "%s", with a request %s: %j', async (status, outcome, done, result) => {
  expect(await recall(status, outcome)).toEqual([done, result]);
});
