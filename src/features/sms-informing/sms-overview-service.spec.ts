import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import { HistoryService } from '@/history';
import { AccountModel, ProductService } from '@/products';
import { ClientRequestDocument } from '@/requests';
import { SmsOverviewService } from './sms-overview-service';

it('knows the phones that a colleague has added, since whoever adds another sends all of them', async () => {
  const claims: object[] = [];
  let atBank = ['79161111111'];
  let known = atBank;
  TestBed.configureTestingModule({
    providers: [
      { provide: HistoryService, useValue: { getDocuments: () => of([...claims]) } },
      {
        provide: ProductService,
        useValue: {
          getAccountList: () => of([new AccountModel({ smsInformCheck: '1', smsInformPhones: known })]),
          updateProduct: () => (known = atBank),
        },
      },
    ],
  });
  const overview = TestBed.inject(SmsOverviewService);
  for (const phone of ['79162222222', '79163333333']) {
    atBank = [...atBank, phone];
    claims.push({ Id: phone, TypeCode: 'reqACCsms', Status: { IsEnd: true } });
    const { accounts } = await firstValueFrom(overview.load());
    expect(accounts[0].SmsInformPhones).toEqual(atBank);
  }
});

const claim = (account: string, status: string, typeCode = 'reqACCsms', signStatus = 0) => [
  new ClientRequestDocument({
    id: 1,
    typeCode,
    status,
    signStatus,
    paramValues: [{ key: 'Account', value: account }],
  }),
];

it.each<[string, boolean | undefined, object[] | undefined, object[]?]>([
  ['was sent since', true, [], claim('main', 'send')],
  ['is still considered', true, claim('main', 'send'), claim('main', 'send')],
  ['was carried out since', true, claim('main', 'send'), claim('main', 'end')],
  ['had been carried out', false, claim('main', 'end'), claim('main', 'end')],
  ['was declined since', false, claim('main', 'send'), claim('main', 'decline')],
  ['nobody has signed', false, [], claim('main', 'new')],
  ['lacks the signature of a second person', true, [], claim('main', 'new', 'reqACCsms', 1)],
  ['is about another account', false, [], claim('second', 'send')],
  ['asks for something else', false, [], claim('main', 'send', 'reqAQR')],
  ['had ended before anybody looked', false, undefined, claim('main', 'end')],
  ["can't be looked up", undefined, []],
])('a claim that %s is another one: %s', async (_case, expected, before, now) => {
  const getDocuments = vi.fn(() => (now ? of(now) : throwError(() => 'offline')));
  TestBed.configureTestingModule({
    providers: [
      { provide: HistoryService, useValue: { getDocuments } },
      { provide: ProductService, useValue: { getAccountList: () => of([]), updateProduct: () => {} } },
    ],
  });
  const overview = TestBed.inject(SmsOverviewService);
  if (before) {
    getDocuments.mockReturnValueOnce(of(before));
    await firstValueFrom(overview.load());
  }
  expect(await firstValueFrom(overview.hasOtherClaim('main'))).toBe(expected);
  expect(await firstValueFrom(overview.hasOtherClaim('main', '1'))).toBe(now && false);
});
