import { TestBed } from '@angular/core/testing';
import { Observable, firstValueFrom, of, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { DocumentIdentity, DocumentReference } from '../kinds/document-identity';
import { DocumentModelBase } from '../models/document-model-base';
import { MoneyDocumentModel } from '../models/money-document-model';
import { DocumentService } from './document-service';
import { StaleDocuments } from './stale-documents';

const payment = {
  id: '7',
  accId: '11',
  amount: 48_600,
  corrAccNumber: '40702810600000004821',
  corrFullname: 'ООО "Северный лес"',
  description: 'Оплата по счету № 17',
  status: 'new',
  signStatus: '0',
};

function read(record: object): MoneyDocumentModel {
  const document = new MoneyDocumentModel('qorsaul', 'doc_platpor');
  document.fromDto(record);
  return document;
}

const getDocumentByIds = vi.fn<() => Observable<DocumentModelBase[]>>();

beforeEach(() => {
  TestBed.configureTestingModule({
    providers: [{ provide: DocumentService, useValue: { getDocumentByIds } }],
  });
});

/** What the user hears when they sign what they see, while the bank has this. */
async function check(
  shown: DocumentReference | DocumentReference[],
  now: Observable<DocumentModelBase[]>,
): Promise<string> {
  getDocumentByIds.mockReturnValue(now);
  const reading = firstValueFrom(TestBed.inject(StaleDocuments).read(shown));
  return reading.then(
    () => 'as read',
    ({ ErrorText }: ErrorModel) => ErrorText ?? '',
  );
}

it.each<[name: string, now: object, expected: string | RegExp]>([
  ['nothing', {}, 'as read'],
  ['the way in which a number is written', { amount: '48600.00' }, 'as read'],
  [
    'the way in which words are written',
    { corrFullname: 'ООО «СЕВЕРНЫЙ ЛЕС»', description: ' Оплата по  счету №17' },
    'as read',
  ],
  [
    'the sum',
    { amount: 480_600 },
    /Теперь это: ООО "Северный лес", 480\s600,00 ₽, счёт \*4821, «на подписи»/,
  ],
  ['the payee', { corrFullname: 'ООО "Чужой берег"' }, /Чужой берег/],
  ["the payee's account", { corrAccNumber: '40702810600000009999' }, /счёт \*9999/],
  ['the purpose', { description: 'Оплата по счету № 71' }, /назначение «Оплата по счету № 71», «на подписи»/],
  ['the account that pays', { accId: '12' }, /изменился/],
  ['a signature', { signStatus: '2' }, /«Подписан»/],
])('hears what a colleague has changed: %s', async (_, change, expected) => {
  const now = of([read({ ...payment, ...change })]);
  const row = Object.assign(new DocumentIdentity('qorsaul', 'doc_platpor', '7'), { Model: read(payment) });
  expect(await check(row, now)).toMatch(expected);
});

it('names those of several that have changed', async () => {
  const shown = ['7', '8', '9'].map((id) => read({ ...payment, id }));
  const now = [read({ ...payment, amount: 5 }), read({ ...payment, id: '8' })];
  const text = await check(shown, of(now));
  expect(text).toMatch(/изменились: ООО "Северный лес", 5,00 ₽[^;]*; один удалён\./);
});

it('tells but once that a bank lists a document otherwise than it is, and again of a page that is out of date', async () => {
  const now = of([read(payment)]);
  const list = (change: object) => read({ ...payment, ...change });
  const [first, second] = [list({ amount: 1 }), list({ amount: 1 })];
  expect(await check(first, now)).toMatch(/изменился/);
  expect(await check(first, now)).toMatch(/изменился/);
  expect(await check(second, now)).toBe('as read');
  expect(await check(list({ amount: 0 }), now)).toBe('as read');
});

it('keeps nothing of what it told when the user goes to another company', async () => {
  const list = () => read({ ...payment, amount: 1 });
  const now = of([read(payment)]);
  expect(await check(list(), now)).toMatch(/изменился/);
  TestBed.inject(GlobalEventService).setCompany('2');
  expect(await check(list(), now)).toMatch(/изменился/);
});

it('takes the lines of a payroll for the same in any order, with any ids', async () => {
  const sheet = (...payrollLines: object[]) =>
    Object.assign(new DocumentModelBase('qorsaul_zp', 'payroll'), {
      Id: '7',
      toDto: () => ({ payrollLines }),
    });
  const [orlov, lebedev] = [
    { id: '1', fullName: 'Орлов', amount: '100' },
    { id: '2', fullName: 'Лебедев', amount: '200' },
  ];
  const shown = sheet(orlov, lebedev);
  const compare = (...lines: object[]) => check(shown, of([sheet(...lines)]));
  expect(await compare({ ...lebedev, id: '8' }, { ...orlov, id: '9' })).toBe('as read');
  expect(await compare(lebedev, { ...orlov, amount: '300' })).toMatch(/изменился/);
});

it('lets nothing pass that could not be read', async () => {
  const now = throwError(() => new ErrorModel());
  expect(await check(read(payment), now)).toMatch(/ничего не подписано и не отправлено/);
  expect(await check(new DocumentIdentity('qorsaul', 'request_cancel', '8'), now)).toBe('as read');
});
