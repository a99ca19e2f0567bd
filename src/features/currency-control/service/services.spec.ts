import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { AmountValue } from '@/core/utilities';
import { DocumentKinds, describeDocument } from '@/documents';
import { HistoryService } from '@/history';
import { CurrencyContractService } from '@/payments/contracts';
import { TestRequests, logInFor } from '@/testing';
import { DataService } from '@/user';
import { joinCabinet } from '../cabinet';
import { CurrencyReceiptNoticeModel } from '../notices/currency-receipt-notice-model';
import { ContractDocumentsService } from './contract-documents-service';
import { CurrencyContractContainer } from './currency-contract-container';
import { CurrencyControlService } from './currency-control-service';

const answers: Record<string, object | undefined> = {
  cur_rko_dealpass: {
    dealPass: [
      { id: 1, contractId: 7, dpnum: '25040012088100001199', contractIso: 840, corrName: 'A' },
      { id: 2, corrName: 'B' },
    ],
  },
  'payment/1': {
    currControlPayment: [
      { paymentType: '1', paymentAmount: 5, docDate: '2025-01-02' },
      { paymentType: '9', paymentAmount: '1 000,5', docDate: '2025-03-04' },
    ],
  },
  cur_rko_gtd_conf_doc: {
    gtdConfDoc: [{ contractId: '7', amount: 0.1 }, { contractId: '7', amount: '0,2' }, { amount: 9 }],
  },
  dealPassCloseGroundList: { dealPassCloseGroundList: { code: '6.1.1' } },
  'dic/support_docs': { supportDocs: [] },
  'curr/transit': { debitAccounts: [] },
  cur_rko_entitled_person: { entitledPersonElement: { fio: 'Иванова' } },
};

let requests: TestRequests;
const count = (path: string) => requests.sent.filter(({ url }) => url.endsWith(path)).length;

beforeEach(() => {
  requests = new TestRequests(({ url }) => {
    const [, answer] = Object.entries(answers).find(([path]) => url.endsWith(path)) ?? [];
    return answer ?? { errorCode: '1', errorText: 'Нет' };
  });
  TestBed.configureTestingModule({
    providers: [requests.providers, CurrencyContractContainer, { provide: HistoryService, useValue: {} }],
  });
  logInFor('1');
});

it('reads contracts with their payments, newest first, and keeps them until it is told to sync', async () => {
  const service = TestBed.inject(CurrencyContractService);
  const [first, second] = await firstValueFrom(service.getContractList());
  expect(first.DpNumWithMask).toBe('25040012/0881/0000/1/1');
  expect(first.PaymentDealPass).toMatchObject([
    { PaymentAmount: -1000.5, ShowPlus: false, CurrencyContract: 'USD' },
    { PaymentAmount: 5, ShowPlus: true },
  ]);
  expect(second.PaymentDealPass).toBeUndefined();
  expect(await firstValueFrom(service.getContractById('1'))).toBe(first);
  await firstValueFrom(service.getContractList(true));
  expect(count('cur_rko_dealpass')).toBe(2);
});

it('reads the contracts anew when the bank has registered one', async () => {
  const service = TestBed.inject(CurrencyContractService);
  await firstValueFrom(service.getContractList());
  TestBed.inject(DataService).dataChangeTag('dealpass_contr_181');
  await firstValueFrom(service.getContractList());
  expect(count('cur_rko_dealpass')).toBe(2);
});

it('joins contracts and documents by the ids that they have, and leaves the kept lists alone', async () => {
  const service = TestBed.inject(ContractDocumentsService);
  const contracts = await firstValueFrom(service.getContractListWithDocuments());
  const documents = await firstValueFrom(service.getConfDocListWithContract());
  expect(contracts.map(({ DocumentsAmount }) => DocumentsAmount)).toEqual([0.3, 0]);
  expect(documents.map(({ CorrName }) => CorrName)).toEqual(['A', 'A', undefined]);
  expect(await firstValueFrom(TestBed.inject(CurrencyContractService).getContractById(1))).not.toHaveProperty(
    'Documents',
  );
});

it('doesn’t take the persons of one name for all of them', async () => {
  const service = TestBed.inject(CurrencyControlService);
  for (const name of ['А&Б', undefined, undefined]) {
    await firstValueFrom(service.getEntitledPerson(name));
  }
  expect(requests.sent.map(({ params }) => params)).toEqual([{ fio: 'А&Б' }, {}]);
});

it('keeps the grounds and the support documents, and asks for the transit options each time', async () => {
  const service = TestBed.inject(CurrencyControlService);
  const lists = [
    service.getDealPassCloseGroundList(),
    service.getSupportDocuments(),
    service.getCurrTransitOptions(),
  ];
  const read = () => Promise.all(lists.map((list) => firstValueFrom(list)));
  await read();
  expect(await read()).toEqual([[{ code: '6.1.1' }], { supportDocs: [] }, { debitAccounts: [] }]);
  expect(requests.sent.map(({ method }) => method)).toEqual(['GET', 'GET', 'POST', 'POST']);
});

it.each([
  ['with its sum', { debitAccounts: { id: 7, currency: 'USD' } }, new AmountValue(-8400, 'USD')],
  ['without one while the bank doesn’t name the accounts', { errorCode: '1' }, undefined],
])('reads a transit order %s', async (_, setup, money) => {
  requests.answer = () => setup;
  TestBed.runInInjectionContext(joinCabinet);
  const registry = TestBed.inject(DocumentKinds);
  const record = { docType: 'doc_transit_pay_doc', transAccId: '7', amountCredit: '8400' };
  const read = () => firstValueFrom(of(record).pipe(registry.loadFactories()));
  const order = registry.createDocumentFromDto(await read());
  expect(describeDocument(order).money).toEqual(money);
});

it('tells that the contracts have changed when the company has, and reads those of the new one', async () => {
  const service = TestBed.inject(CurrencyContractService);
  const find = () => firstValueFrom(service.getContractByDpNum('25040012088100001199'));
  expect((await find())?.CorrName).toBe('A');
  const changed = firstValueFrom(service.onContractListChange());
  requests.answer = () => null;
  logInFor('2');
  await changed;
  expect(await find()).toBeUndefined();
});

it('passes a failed load on from the container, and holds the contract at the next try', async () => {
  const container = TestBed.inject(CurrencyContractContainer);
  const { answer } = requests;
  requests.answer = () => ({ errorCode: '1' });
  await expect(firstValueFrom(container.init('2'))).rejects.toBeInstanceOf(ErrorModel);
  requests.answer = answer;
  await firstValueFrom(container.init('2'));
  expect((await firstValueFrom(container.getContract()))?.CorrName).toBe('B');
});

it.each([
  [1.2, '1 день'],
  [11.5, '11 дней'],
  [22.5, '22 дня'],
  [0.5, '0 дней'],
  [-0.01, 'Истек срок'],
])('a notice whose deadline is %s days away says "%s"', (days, text) => {
  const notice = new CurrencyReceiptNoticeModel('transfer_to_transit');
  notice.fromDto({
    accNumber: '40702840900002901',
    amount: '8400',
    currCode: '840',
    docsuntil: new Date(Date.now() + days * 86_400_000).toISOString(),
  });
  expect([notice.LeftDayString, notice.IsExpired]).toEqual([text, days < 0]);
  const { money, title } = describeDocument(notice);
  expect(title).toMatch(/выручки на счет \*2901$/);
  expect(money).toEqual(new AmountValue(8400, 'USD'));
});
