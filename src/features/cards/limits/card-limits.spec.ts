import { TestBed } from '@angular/core/testing';
import { Observable, firstValueFrom, of, throwError } from 'rxjs';
import { ErrorModel } from '@/core/http';
import {
  AbstractConfirmationManager,
  DocumentModelBase,
  DocumentService,
  DocumentSettings,
  HistoryBaseService,
  SignDocumentService,
} from '@/documents';
import { DateRange } from '@/ui/forms';
import { CardLimitDictionaryItem, CardLimitInfo, CardLimitModel } from './card-limit-models';
import { DocumentCardLimitService } from './card-limit-service';
import { CardLimitsFormModel } from './card-limits-form';
import { DocumentCardsService } from './card-limits-manager';

const amount = { limitAmount: '50000.00' };
const count = { maxOperationCount: 10, remainingOperationCount: 4 };

function formOf(limit: object, needsConsent = false) {
  const form = new CardLimitsFormModel('7').fill({
    kinds: [new CardLimitModel({ id: 1, limitType: 'CASH', limitPeriod: 'DAY', maxLimit: '100000' })],
    limits: [new CardLimitInfo({ limitTypeCode: 'CASH', limitPeriodCode: 'DAY', ...limit })],
    types: [new CardLimitDictionaryItem({ id: 11, code: 'CASH' })],
    periods: [new CardLimitDictionaryItem({ id: 21, code: 'DAY' })],
    settings: new DocumentSettings({ name: 'AGREE_RULES/ENABLED', value: `${needsConsent}` }),
  });
  return { form, row: form.rows[0] };
}

it.each([
  [amount, false, { limitAmount: '50000' }],
  [{ limitAmount: '100000.00' }, true, { limitAmount: '100000' }],
  [count, false, { maxOperationCount: 10 }],
  [{ ...count, remainingOperationCount: 0 }, false, { maxOperationCount: 10 }],
  [{ ...count, remainingOperationCount: '10' }, true, { maxOperationCount: 10 }],
])('the limit %j starts as the default: %s; its default is sent as %j', (limit, isDefault, value) => {
  const { form, row } = formOf(limit);
  expect(row.isDefault.getValue()).toBe(isDefault);
  row.isDefault.setValue(true);
  expect(form.toModel()?.toDto()).toEqual({
    accId: '7',
    cardLimits: [{ limitType: '11', limitPeriod: '21', limitReset: 'true', ...value }],
  });
});

it('sends the period and the consent, but not those of a change that was given up', () => {
  const { form, row } = formOf(amount, true);
  row.slider.setValue(70_000);
  expect(form.checkValid()).toBe(false);
  form.agreeRules.setValue(true);
  form.range.setValue(new DateRange({ from: new Date(), to: new Date() }));
  expect(form.toModel()?.toDto()).toMatchObject({
    agreeRules: 'true',
    periodLimitTo: expect.stringMatching(/T23:59:59$/),
  });

  form.discard();
  expect(row.slider.getValue()).toBe(50_000);
  row.slider.setValue(60_000);
  expect([form.checkValid(), form.toModel()?.PeriodLimitTo]).toEqual([false, undefined]);
});

it('leaves one request at the bank however often its signing fails, and none when the user gives up', async () => {
  const atBank = new Set<string>();
  let [lastId, clock] = [0, 0];
  let signing: Observable<string> = throwError(() => ErrorModel.create('Сбой подписи'));
  vi.spyOn(performance, 'now').mockImplementation(() => (clock += 2000));
  const documents = {
    saveDocument: () => (atBank.add(`${++lastId}`), of({ id: lastId })),
    deleteDocumentById: (id: string) => of(atBank.delete(id)),
  };
  const handleWarnings = (save: (request: DocumentModelBase) => unknown, request: DocumentModelBase) =>
    save(request);
  TestBed.configureTestingModule({
    providers: [
      { provide: DocumentService, useValue: documents },
      { provide: DocumentCardLimitService, useValue: {} },
      { provide: SignDocumentService, useValue: { openSigning: () => signing } },
      { provide: HistoryBaseService, useValue: { updateDocument: () => {} } },
      { provide: AbstractConfirmationManager, useValue: { handleWarnings } },
    ],
  });
  const { form, row } = formOf(amount);
  row.slider.setValue(70_000);
  const send = () =>
    firstValueFrom(TestBed.inject(DocumentCardsService).applyAction(form, 'save_and_sign', true));

  await expect(send()).rejects.toMatchObject({ ErrorText: 'Сбой подписи' });
  await expect(send()).rejects.toMatchObject({ ErrorText: 'Сбой подписи' });
  expect([...atBank]).toEqual(['2']);
  signing = of('cancelled');
  await send();
  expect([...atBank]).toEqual([]);
});
