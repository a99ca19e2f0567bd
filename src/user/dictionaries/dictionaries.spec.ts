import { TestBed } from '@angular/core/testing';
import { Observable, firstValueFrom, of, throwError } from 'rxjs';
import { AnonymousRequestService, requestService } from '@/core/http';
import { AppEnvironment, AppType, AuthType, ClientType, applySettings } from '@/core/settings';
import { BankService } from './bank-service';
import { DictionaryItem } from './dictionary-items';
import { DictionaryService } from './dictionary-service';
import { DictionaryType } from './dictionary-type';

const item = { id: 3, code: '643', caption: 'Россия' };
const asked: string[] = [];
let answer: () => Observable<unknown>;

beforeEach(() => {
  AppEnvironment.init({ appType: AppType.Mobile, clientType: ClientType.Ul, authType: AuthType.Digest });
  applySettings({ apiEndpoint: '/api/' });
  asked.length = 0;
  answer = () => of({ Data: item });
  const get = (url: string, options?: { params?: object }) => {
    asked.push([url, ...Object.entries(options?.params ?? {}).flat()].join(' '));
    return answer();
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: requestService, useValue: { get } },
      { provide: AnonymousRequestService, useValue: { get, getLocked: get } },
    ],
  });
});

const dictionary = (type: string, custom?: boolean) =>
  firstValueFrom(TestBed.inject(DictionaryService).getDictionary(type, custom));

it.each([
  ['lost', () => throwError(() => 'offline')],
  ['refused', () => of({ Data: { errorCode: '1' } })],
])('gives no entries when a dictionary is %s, and asks again', async (_, failure) => {
  answer = failure;
  expect(await dictionary(DictionaryType.country)).toEqual([]);
  answer = () => of({ Data: item });
  expect(await dictionary(DictionaryType.country)).toMatchObject([{ Value: '643', Name: '643. Россия' }]);
  await dictionary(DictionaryType.country);
  expect(asked).toHaveLength(2);
});

it('finds each dictionary in its place', async () => {
  await dictionary(DictionaryType.pay_kbk_nalog);
  await dictionary(DictionaryType.request_type);
  await dictionary('codes', true);
  await dictionary('codes');
  expect(asked).toEqual([
    '/api/public/json?service=pay_kbk&kbk_type=NALOG',
    '/api/rest/corp/dic/request_type',
    '/api/rest/public/cust/dictionary/codes',
    '/api/public/json?service=codes',
  ]);
});

it.each([
  [{ code: 'ТП', caption: 'ТП' }, 'ТП'],
  [{ code: '1', caption: 'Прочие\u00a0платежи' }, '1. Прочие платежи'],
  [{ code: '1', caption: 'x', name: 'Имя' }, 'Имя'],
  [{ caption: 'Без кода' }, 'Без кода'],
])('names the entry %o', (record, name) => expect(new DictionaryItem(record).Name).toBe(name));

it('reads kinds of VAT by their id', async () => {
  const vat = await firstValueFrom(
    TestBed.inject(DictionaryService).getDictionary(DictionaryType.ru_rko_nds_type),
  );
  expect(vat).toMatchObject([{ Value: '3', Name: 'Россия' }]);
});

it('keeps the directory of branches, and no search in it', async () => {
  const banks = TestBed.inject(BankService);
  await firstValueFrom(banks.getBanks({ abs_code: '0120' }));
  await firstValueFrom(banks.getBanks());
  await firstValueFrom(banks.getBanks());
  expect(asked).toEqual(['/api/public/json service banks abs_code 0120', '/api/public/json service banks']);
});

it('fails without the directory of all banks, so that no form calls a right BIK wrong', async () => {
  answer = () => throwError(() => 'offline');
  await expect(firstValueFrom(TestBed.inject(BankService).getBanksRu())).rejects.toBeDefined();
});
