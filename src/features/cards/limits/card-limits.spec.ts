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
import { UserService } from '@/user';
import { CardLimitDictionaryItem, CardLimitInfo, CardLimitModel } from './card-limit-models';
import { DocumentCardLimitService } from './card-limit-service';
import { CardLimitsFormModel } from './card-limits-form';
import { DocumentCardsService } from './document-cards-service';

const amount = { limitAmount: '50000.00' };
const count = { maxOperationCount: 10, remainingOperationCount: 4 };

function formOf(limit: object, needsConsent = false, maxLimit?: string) {
  const form = new CardLimitsFormModel('7').fill({
    kinds: [new CardLimitModel({ id: 1, limitType: 'CASH', limitPeriod: 'DAY', maxLimit })],
    limits: [new CardLimitInfo({ limitTypeCode: 'CASH', limitPeriodCode: 'DAY', ...limit })],
    types: [new CardLimitDictionaryItem({ id: 11, code: 'CASH' })],
    periods: [new CardLimitDictionaryItem({ id: 21, code: 'DAY' })],
    settings: new DocumentSettings({ name: 'AGREE_RULES/ENABLED', value: `${needsConsent}` }),
  });
  return { form, row: form.rows[0] };
}

const request = (value: object) => ({
  accId: '7',
  cardLimits: [{ limitType: '11', limitPeriod: '21', limitReset: 'true', ...value }],
});

it.each([
  [amount, '100000', { limitAmount: '100000' }],
  [{ limitAmount: '150000' }, '100000.50', { limitAmount: '100000.5' }],
  [count, '20', { maxOperationCount: 20 }],
  [{ maxOperationCount: 0, remainingOperationCount: 0 }, '20', { maxOperationCount: 20 }],
])('sets the limit %j to its default, the maximum %s', (limit, maximum, value) => {
  const { form, row } = formOf(limit, false, maximum);
  expect(row.isDefault.getValue()).toBe(false);
  row.isDefault.setValue(true);
  expect(form.toModel()?.toDto()).toEqual(request(value));
  row.isDefault.setValue(false);
  expect([form.selected(), row.slider.getValue()]).toEqual([undefined, row.current]);
});

it('has nothing to send while a limit is at its default', () => {
  const { form, row } = formOf({ limitAmount: '100000.00' }, false, '100000');
  expect(row.isDefault.getValue()).toBe(true);
  row.isDefault.setValue(false);
  row.isDefault.setValue(true);
  expect(form.selected()).toBeUndefined();
});

it.each([
  [{ limitAmount: '150000.40' }, '100000', '150 000', 120_000, { limitAmount: '150000.4' }],
  [{ limitAmount: '50000.40' }, undefined, '50 000', 900_000, { limitAmount: '50000.4' }],
  [{ maxOperationCount: 1, remainingOperationCount: 0 }, '20', '1', 20, { maxOperationCount: 1 }],
  [{ maxOperationCount: 0, remainingOperationCount: 0 }, undefined, '0', 50, { maxOperationCount: 0 }],
])(
  'shows the limit %j with the maximum %s, changes it, and puts it back',
  (limit, maximum, text, to, value) => {
    const { form, row } = formOf(limit, false, maximum);
    expect(row.slider.Text).toBe(text);
    row.slider.setValue(to);
    expect(row.slider.getValue()).toBe(to);
    row.slider.setValue(row.slider.read(text));
    expect(form.toModel()?.toDto()).toEqual(request(value));
  },
);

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
      { provide: UserService, useValue: { findCompanyChosenElsewhere: () => of(undefined) } },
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
