import { TestBed } from '@angular/core/testing';
import { Observable, Subject, of, throwError } from 'rxjs';
import { SessionLock } from '@/core/session';
import { BuiltInConfig, applySettings } from '@/core/settings';
import { DocumentIdentity, DocumentModelBase, OrderDocumentModel } from '@/documents';
import { DataService } from '@/user';
import { HistoryService } from '../../history-service';
import { HistoryOrderSuccessComponent, OrderSuccessOptions } from './history-order-success';

const order = new DocumentIdentity('qorsaul_req', 'client_request');
const changes = new Subject<void>();
let getDocument: () => Observable<DocumentModelBase | undefined>;

function request(statusCaption: string, status = 'send'): DocumentModelBase {
  const document = new OrderDocumentModel('client_request');
  const described = { amount: 1500.5, description: 'Ответим завтра', signStatus: 2 };
  document.fromDto({ id: '7', docDate: '2026-11-05', status, statusCaption, ...described });
  return document;
}

async function open(options: Partial<OrderSuccessOptions> = {}) {
  const fixture = TestBed.createComponent(HistoryOrderSuccessComponent);
  fixture.componentRef.setInput('options', { order, ...options });
  await fixture.whenStable();
  return { fixture, text: () => (fixture.nativeElement as HTMLElement).textContent };
}

beforeEach(() => {
  applySettings(BuiltInConfig);
  const history = { onDocumentListChange: () => changes, getDocument: () => getDocument() };
  TestBed.configureTestingModule({ providers: [{ provide: HistoryService, useValue: history }] });
  TestBed.inject(DataService).changePersonalKey('1001');
  TestBed.inject(SessionLock).unlock('login');
});

it('shows what became of a request, and follows what the bank does with it', async () => {
  getDocument = () => of(request('принят'));
  const { fixture, text } = await open({ title: 'Заявка создана' });
  expect(text()).toMatch(/Принят.*Заявка создана.*Ответим завтра/s);

  getDocument = () => of(request('исполнен'));
  changes.next();
  await fixture.whenStable();
  expect(text()).toContain('Исполнен');
});

it('shows no tick any more once the bank has declined the request', async () => {
  getDocument = () => of(request('принят'));
  const { fixture } = await open();
  const marks = () => (fixture.nativeElement as HTMLElement).querySelectorAll('vn-icon.bad, .tag_bad').length;
  expect(marks()).toBe(0);

  getDocument = () => of(request('отклонен', 'decline'));
  changes.next();
  await fixture.whenStable();
  expect(marks()).toBe(2);
});

it('asks the bank for nothing that the page has', async () => {
  getDocument = () => throwError(() => 'asked');
  const { text } = await open({ documentModel: request('принят') });
  expect(text()).toContain('Принят');
});

it.each([
  ['new', 'Ответим завтра'],
  ['send', 'Мы вам позвоним'],
  ['decline', 'Ответим завтра'],
])('promises what follows only while the bank has the request: %s', async (status, said) => {
  getDocument = () => of(request('', status));
  const { fixture } = await open({ nextStep: 'Мы вам позвоним' });
  expect((fixture.nativeElement as HTMLElement).querySelector('header p')?.textContent).toBe(said);
});

it('says that the request was made even if it cannot be shown, and tries again', async () => {
  getDocument = () => throwError(() => 'offline');
  const { fixture, text } = await open();
  expect(text()).toContain('Заявка создана, но');
  getDocument = () => of(request('принят'));
  (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('vn-ui-button button')?.click();
  await fixture.whenStable();
  expect(text()).toContain('Принят');
});
