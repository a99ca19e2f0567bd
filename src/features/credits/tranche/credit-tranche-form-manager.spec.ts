import { TestBed } from '@angular/core/testing';
import { addDays } from 'date-fns';
import { Subject, firstValueFrom, of } from 'rxjs';
import { DateUtils } from '@/core/utilities';
import {
  AbstractConfirmationManager,
  DocumentAttachment,
  DocumentDetailRow,
  HistoryBaseService,
  SignDocumentService,
} from '@/documents';
import { HistoryService } from '@/history';
import { PaymentOrderModelBase } from '@/payments/orders';
import { AccountModel, CreditLineModel, ProductService } from '@/products';
import { TestRequests } from '@/testing';
import { creditPurposesByCodes } from './credit-purposes';
import { CreditTrancheClaimModel } from './credit-tranche-claim-model';
import { CreditTrancheFormManager } from './credit-tranche-form-manager';
import { CreditTrancheFormModel } from './credit-tranche-form-model';

const inDays = (days: number) => DateUtils.toIsoDate(addDays(new Date(), days));
const line = new CreditLineModel({ id: '6', contractNumber: 'КЛ-1', paymentAccNumber: 'closed' });
const accounts = ['1', '2'].map(
  (id) => new AccountModel({ id, number: `407${id}`, bankingInformation: { bic: `04${id}` } }),
);

let verdicts: Subject<object>[];

function claim(id: string | undefined, docNumber: string): CreditTrancheClaimModel {
  const model = new CreditTrancheClaimModel();
  model.fromDto({ id, docNumber, amount: '500', account: '4072', creditLineNumber: 'КЛ-1' });
  return model;
}

/** A new claim, or a repeat of the claim "70" for which the bank answers with `copy`. */
function open(copy?: object): Promise<CreditTrancheFormModel> {
  verdicts = [];
  const requests = new TestRequests(({ url, params }) => {
    if (params['date']) {
      verdicts.push(new Subject());
      return verdicts.at(-1);
    }
    return url.includes('copy/document') ? copy : { code: 'TAXES', caption: 'Налоги' };
  });
  const history = {
    updateDocument: () => undefined,
    getDocumentList: () => of({ Documents: [claim('70', '7')] }),
    getDocument: ({ Id }: { Id?: string }) => of(claim(Id, Id === '70' ? '7' : '15')),
  };
  TestBed.configureTestingModule({
    providers: [
      requests.providers,
      {
        provide: SignDocumentService,
        useValue: { canSign: () => of(true), openSigning: () => of('cancelled') },
      },
      { provide: AbstractConfirmationManager, useValue: {} },
      { provide: HistoryBaseService, useValue: history },
      { provide: HistoryService, useValue: history },
      {
        provide: ProductService,
        useValue: { getCreditLines: () => of([line]), getAccountList: () => of(accounts) },
      },
    ],
  });
  const form = new CreditTrancheFormModel(copy ? undefined : line.Id);
  return firstValueFrom(TestBed.inject(CreditTrancheFormManager).initialize(form, { docId: copy && '70' }));
}

it('takes only the verdict on the day that was chosen last', async () => {
  const { providingDate } = await open();
  providingDate.setValue(addDays(new Date(), 5));
  providingDate.setValue(addDays(new Date(), 20));
  verdicts[1].next({ correct: false, correctDates: DateUtils.toShortDate(addDays(new Date(), 22)) });
  verdicts[0].next({ correct: 'false', correctDates: inDays(7) });
  expect(DateUtils.toIsoDate(providingDate.getValue())).toBe(inDays(22));
});

it.each([
  [{ id: 71 }, '71', '15'],
  [{}, undefined, '8'],
])('repeats a claim whose copy is %j as the document %s, number %s', async (copy, id, docNumber) => {
  const body = (await open(copy)).toModel()?.toDto();
  expect(body?.['id']).toBe(id);
  expect(body).toMatchObject({ docNumber, amount: '500', account: '4072', accountBIK: '042' });
});

it.each([
  ['keeps', [new DocumentAttachment({ id: '1', fileName: 'Договор.pdf' }, '71')], '71'],
  ['deletes', [], undefined],
])('%s the copy of a claim that nobody signs, with its files: %j', async (_, files, id) => {
  const form = await open({ id: 71 });
  form.setAttachments(files);
  await firstValueFrom(TestBed.inject(CreditTrancheFormManager).applyAction(form, 'only_sign', true));
  expect(form.Id).toBe(id);
});

it('claims money only for the orders whose list shows, also when the bank has others from a save before', () => {
  const form = new CreditTrancheFormModel(line.Id);
  const order = Object.assign(new PaymentOrderModelBase(), { Id: '5' });
  form.offer({ lines: [line], accounts, purposes: [], orders: [order] });
  const named = () => form.toModel()?.toDto()['payDocs'];
  form.addOrders.setValue(true);
  form.selectAll.setValue(true);
  expect(named()).toEqual([{ payDocId: '5' }]);
  form.addOrders.setValue(false);
  expect(named()).toBeUndefined();
  form.Id = '70';
  expect(named()).toEqual([]);
});

it('calls the purposes of a filed claim by their names', async () => {
  await open();
  const filed = new CreditTrancheClaimModel();
  filed.fromDto({ tranchePurpose: 'TAXES;UNKNOWN' });
  const [{ Body: rows }] = filed.createDetailsTable();
  const options = (rows as readonly DocumentDetailRow[]).find(({ Title }) => Title === 'Назначение');
  const { creditPurposesByCodes: codes = '' } = options?.LoadExtraOptions ?? {};
  const names = TestBed.runInInjectionContext(() => creditPurposesByCodes(codes));
  expect(await firstValueFrom(names)).toBe('Налоги, UNKNOWN');
});
