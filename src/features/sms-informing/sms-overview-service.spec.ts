import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { HistoryService } from '@/history';
import { AccountModel, ProductService } from '@/products';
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
