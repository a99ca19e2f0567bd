import { TestBed } from '@angular/core/testing';
import { Observable, firstValueFrom, of, throwError } from 'rxjs';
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

/** What the user hears when they sign what they see, while the bank has this. */
async function check(
  shown: DocumentReference | DocumentReference[],
  now: Observable<DocumentModelBase[]>,
): Promise<string> {
  const getDocumentByIds = () => now;
  TestBed.configureTestingModule({
    providers: [{ provide: DocumentService, useValue: { getDocumentByIds } }],
  });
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
    'the sum',
    { amount: 480_600 },
    /Теперь это: ООО "Северный лес", 480\s600,00 ₽, счёт \*4821, «на подписи»/,
  ],
  ['the payee', { corrFullname: 'ООО "Чужой берег"' }, /Чужой берег/],
  ["the payee's account", { corrAccNumber: '40702810600000009999' }, /счёт \*9999/],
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

it('lets nothing pass that could not be read', async () => {
  const now = throwError(() => new ErrorModel());
  expect(await check(read(payment), now)).toMatch(/ничего не подписано и не отправлено/);
  TestBed.resetTestingModule();
  expect(await check(new DocumentIdentity('qorsaul', 'request_cancel', '8'), now)).toBe('as read');
});
