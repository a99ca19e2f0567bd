/*
 * Runs RkoService against canned request answers, a fixed list of accounts and one bank in zone 2.
 * Each test opens a fresh service with its own answer and looks at the first value it delivers.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { AccountModel, ProductService } from '@/products';
import { TestRequests } from '@/testing';
import { BankService, UserService } from '@/user';
import { RkoService } from './rko-service';

/**
 * Account 1 has an office, 2 has none, 3 is not in rubles, and 4 is of a type that can't have a
 * package.
 */
const accounts = [
  { id: '1', number: 'A', currency: 'RUR', operDepCode: '0120' },
  { id: '2', number: 'B', currency: 'RUR' },
  { id: '3', number: 'C', currency: 'USD' },
  { id: '4', number: 'D', currency: 'RUR', type: '19' },
].map((record) => new AccountModel(record));

function open(answer: (params: Record<string, unknown>) => object): RkoService {
  const requests = new TestRequests(({ params }) => answer(params));
  TestBed.configureTestingModule({
    providers: [
      requests.providers,
      { provide: ProductService, useValue: { getAccountList: () => of(accounts) } },
      { provide: BankService, useValue: { getBanks: () => of([{ TariffZone: '2' }]) } },
      { provide: UserService, useValue: {} },
    ],
  });
  return TestBed.inject(RkoService);
}

// The answer sends the request's own parameters back as the one tariff, so ZoneNumber shows which
// zone was asked for. Without a number the first account counts; B has no office code and gets no
// tariffs.
it.each([
  [undefined, ['2']],
  ['B', []],
])('finds the tariffs of account %s by the zone of its office', async (number, zones) => {
  const service = open((params) => ({ tariffsAndZonesDicElement: params }));
  const tariffs = await firstValueFrom(service.getTariffsByAcc(number));
  expect(tariffs.map(({ ZoneNumber }) => ZoneNumber)).toEqual(zones);
});

// The record's numeric id 7 is found by the text '7'.
it('names a package with its period', async () => {
  const service = open(() => ({
    servicePackageDicElement: { id: 7, name: 'Старт', period: '12,0', periodType: 'мес.' },
  }));
  expect((await firstValueFrom(service.getPackageById('7')))?.Caption).toBe('Старт (12 мес.)');
});

// Account 1 is connected and so comes last.
it.each([
  [false, '2 3 1+'],
  [true, '2 1+'],
])('lists the accounts that could have a package first (only in rubles: %s)', async (onlyRubles, listed) => {
  const service = open(() => ({ packageRkoKalvorDicElement: { accId: 1 } }));
  const list = await firstValueFrom(service.getAccountPackages(onlyRubles));
  expect(list.map(({ AccId, IsConnected }) => AccId + (IsConnected ? '+' : '')).join(' ')).toBe(listed);
});
