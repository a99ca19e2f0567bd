import { TestBed } from '@angular/core/testing';
import { Observable, firstValueFrom, of, throwError } from 'rxjs';
import { ErrorModel, requestService } from '@/core/http';
import { ApiPaths } from '@/core/settings';
import { DocumentIdentity } from '../kinds/document-identity';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentService } from './document-service';
import { DocumentSettings } from './document-settings';
import { MissingSignaturesError } from './missing-signatures-error';

/** The bank as a table of answers; what was asked stands in `asked`. */
class FakeBank {
  readonly asked: string[] = [];
  answer: (question: string) => unknown = () => ({});

  readonly get = this.ask.bind(this);
  readonly getLocked = this.ask.bind(this);
  readonly post = (url: string) => this.ask(url);
  readonly putLocked = (url: string, _body: unknown, options: object) => this.ask(url, options);

  private ask(url: string, { params = {} }: { params?: object } = {}): Observable<unknown> {
    const question = `${url.split('/').slice(-1)} ${Object.values(params).join(' ')}`;
    this.asked.push(question);
    const Data = this.answer(question);
    return Data instanceof ErrorModel ? throwError(() => Data) : of({ StatusCode: 200, Data });
  }
}

let bank: FakeBank;
let service: DocumentService;

beforeEach(() => {
  bank = new FakeBank();
  TestBed.configureTestingModule({ providers: [{ provide: requestService, useValue: bank }] });
  service = TestBed.inject(DocumentService);
});

function valueOf<T>(stream: Observable<T>): T | undefined {
  let value: T | undefined;
  stream.subscribe((next) => (value = next));
  return value;
}

describe('sending documents', () => {
  const orders = ['10', '9'].map((id) => new DocumentIdentity('qorsaul', 'doc_platpor', id));
  const transfer = new DocumentIdentity('qorsaul_curr', 'doc_platpor_curr', '9');
  const refusal = { errorCode: '3004', errorText: 'Нельзя' };

  it('names each kind and module by itself', () => {
    expect(valueOf(service.sendDocuments([orders[0], transfer, orders[1]]))?.IsSuccess).toBe(true);
    expect(bank.asked).toEqual(['send 10;9 qorsaul doc_platpor', 'send 9 qorsaul_curr doc_platpor_curr']);
  });

  it('fails when any kind is refused', () => {
    bank.answer = (question) => (question.includes('curr') ? refusal : {});
    const result = valueOf(service.sendDocuments([...orders, transfer]));
    expect([result?.IsSuccess, result?.ErrorModel?.ErrorText]).toEqual([false, 'Нельзя']);
  });

  it.each([
    ['for_send', true],
    ['end', true],
    ['new', false],
    ['imported', false],
    ['draft', false],
    ['delete', false],
    ['decline', false],
    [undefined, false],
  ])('looks at the document when no answer came, or a refusal: %s means sent %s', (status, isSent) => {
    const document = { docType: 'doc_platpor', id: '9', status, signStatus: '2' };
    for (const answer of [new ErrorModel(), { errorCode: '3015', errorText: 'Документ уже отправлен' }]) {
      bank.answer = (question) => (question.startsWith('send') ? answer : { document });
      expect(valueOf(service.sendDocuments(orders[1]))?.IsSuccess).toBe(isSent);
    }
  });

  it('tells why the bank has declined a document whose answer was lost', () => {
    const document = { id: '9', docNumber: '31', status: 'decline', declineInfo: 'Недостаточно средств' };
    bank.answer = (question) => (question.startsWith('send') ? new ErrorModel() : { document });
    expect(valueOf(service.sendDocuments(orders[1]))?.ErrorModel).toMatchObject({
      ErrorTitle: 'Документ отклонен банком',
      ErrorText: '№ 31. Недостаточно средств',
    });
  });

  it('counts several as sent only when each came back', () => {
    const document = { id: '9', status: 'for_send' };
    bank.answer = (question) => (question.startsWith('send') ? new ErrorModel() : { document });
    expect(valueOf(service.sendDocuments(orders))?.IsSuccess).toBe(false);
  });

  it('sends by themselves those that others have signed as well, and names the rest', () => {
    const signStatuses: Record<string, string> = { 9: '1', 10: '2' };
    bank.answer = (question) => {
      if (question.startsWith('send')) {
        return question.includes('9') ? { errorCode: '3009', errorText: 'Не хватает подписи' } : {};
      }
      const document = Object.entries(signStatuses).map(([id, signStatus]) => ({
        id,
        status: 'new',
        signStatus,
      }));
      return { document };
    };
    const refusal = valueOf(service.sendDocuments(orders))?.ErrorModel as MissingSignaturesError;
    expect(refusal.documents).toMatchObject([{ Id: '9' }]);
    expect(bank.asked.at(-1)).toMatch(/^send 10 /);
  });

  it.each([[{ errorText: 'Отказано' }], ['<html>Вход в сеть</html>'], [null]])(
    'is not proved by %j',
    (answer) => {
      bank.answer = (question) =>
        question.startsWith('send') ? answer : { document: { id: '9', status: 'new' } };
      expect(valueOf(service.sendDocuments(orders[1]))?.IsSuccess).toBe(false);
    },
  );
});

it.each<[unknown, object]>([
  [{}, { IsUnanswered: true }],
  [null, { IsUnanswered: true }],
  ['<html>Вход в сеть</html>', { IsUnanswered: true }],
  [{ errorText: 'Отказано' }, { IsUnanswered: false, ErrorText: 'Отказано' }],
])('takes %j for no saved document', async (answer, failure) => {
  bank.answer = () => answer;
  await expect(firstValueFrom(service.saveDocument('doc_platpor', {}))).rejects.toMatchObject(failure);
});

it.each([
  [{ 1: '2', 2: '2' }, true],
  [{ 1: '2', 2: '0' }, false],
  [{ 1: '2' }, false],
])('calls two documents signed only when the bank says so of both: %j', (signStatuses, areSigned) => {
  const document = Object.entries(signStatuses).map(([id, signStatus]) => ({
    id,
    status: 'new',
    signStatus,
  }));
  bank.answer = () => ({ document });
  const both = ['1', '2'].map((id) => new DocumentIdentity('qorsaul', 'doc_platpor', id));
  expect(valueOf(service.areSigned(both))).toBe(areSigned);
});

it.each([
  [`${ApiPaths.ClientRestPath}velk/own`, true],
  [`${ApiPaths.ClientRestPath}../../../elsewhere`, false],
  ['https://evil.test/rest/corp/velk/own', false],
  ['//evil.test/rest/corp/velk/own', false],
])('saves at %s: %s', async (url, isSaved) => {
  bank.answer = () => ({ id: 1 });
  await firstValueFrom(service.saveDocumentWithFullUrl({}, url)).catch(() => undefined);
  expect(bank.asked.length > 0).toBe(isSaved);
});

it('asks for a commission without the id, which would name a document to save over', () => {
  const postLocked = vi.fn(() => of({ Data: { amount: '29,50', success: true } }));
  Object.assign(bank, { postLocked });
  const order = Object.assign(new DocumentModelBase('qorsaul', 'doc_platpor'), { Id: '7' });
  expect(valueOf(service.getCommission(order))).toMatchObject({ Amount: 29.5, Success: true });
  expect(postLocked).toHaveBeenCalledWith(
    expect.any(String),
    { docModule: 'qorsaul', docType: 'doc_platpor' },
    { params: { mode: 'commission' } },
  );
});

it('finds invoices under their own name in the answer, and gives them their model', () => {
  bank.answer = () => ({
    count: '1',
    invoiceDoc: { id: 3, docType: 'doc_invoice', amountOriginal: '1 234,5' },
  });
  const found = valueOf(service.getDocumentByIds(new DocumentIdentity('qorsafl', 'doc_invoice', '3')));
  expect(found).toMatchObject([{ Id: '3', AmountOriginal: 1234.5 }]);
});

it('lists what the bank has of a kind, also of its own day, without what was saved in this run', () => {
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 3) });
  const asked = vi.fn((question: string) =>
    question.startsWith('mail2bank') ? { id: 5 } : { document: [{ id: 5 }, { id: 6 }] },
  );
  bank.answer = asked;
  valueOf(service.saveDocument('mail2bank', {}));
  const found = valueOf(service.getUnknownDocuments(new DocumentIdentity('qorsaul', 'mail2bank')));
  expect(found).toMatchObject([{ Id: '6' }]);
  expect(asked.mock.lastCall).toEqual(['fordates qorsaul mail2bank 20260304 20260405']);
  vi.useRealTimers();
});

it('takes an empty answer for no list of what the bank has', async () => {
  bank.answer = () => null;
  const looking = service.getUnknownDocuments(new DocumentIdentity('qorsaul', 'mail2bank'));
  await expect(firstValueFrom(looking)).rejects.toBeInstanceOf(ErrorModel);
});

it.each([
  ['40101, 40302,', ['40101', '40302']],
  ['', []],
])('reads the accounts "%s" as %j', (value, accounts) => {
  const settings = new DocumentSettings({ name: 'Setting_Conto/Conto_Curr_Oper_Code', value });
  expect(settings.ContoCurrOperCode).toEqual(accounts);
});
