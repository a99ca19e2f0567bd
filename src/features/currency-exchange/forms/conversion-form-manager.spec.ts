import { TestBed } from '@angular/core/testing';
import { Subject, firstValueFrom, of } from 'rxjs';
import { firstValueIfAny } from '@/core/utilities';
import { AbstractConfirmationManager, HistoryBaseService, SignDocumentService } from '@/documents';
import { TestRequests } from '@/testing';
import { ModalService } from '@/ui/dialogs';
import { joinCabinet } from '../cabinet';
import { ConversionFormManager } from './conversion-form-manager';
import { ConversionFormModel, SellConversionFormModel } from './conversion-form-model';
import { ConversionFormModelBase } from './conversion-form-model-base';

const rubles = { id: '1', currency: 'RUR' };
const foreign = [
  { id: '2', currency: 'USD' },
  { id: '3', currency: 'USD' },
  { id: '4', currency: 'EUR' },
];

/** The user looks at the sheet, and leaves it. */
const openSigning = vi.fn((_form: ConversionFormModelBase) => of('unknown'));

let answers: Subject<object>[];
let requests: TestRequests;

async function open(form: ConversionFormModelBase): Promise<ConversionFormModelBase> {
  localStorage.clear();
  openSigning.mockClear();
  answers = [];
  requests = new TestRequests(({ url }) => {
    if (url.endsWith('conversion')) {
      answers.push(new Subject());
      return answers.at(-1);
    }
    return url.endsWith('buy')
      ? { debitAccounts: rubles, creditAccounts: foreign }
      : { debitAccounts: foreign, creditAccounts: rubles };
  });
  TestBed.configureTestingModule({
    providers: [
      requests.providers,
      { provide: SignDocumentService, useValue: { canSign: () => of(true), openSigning } },
      { provide: HistoryBaseService, useValue: { updateDocument: () => undefined } },
      {
        provide: AbstractConfirmationManager,
        useValue: { handleWarnings: (save: (order: unknown) => unknown, order: unknown) => save(order) },
      },
    ],
  });
  await firstValueFrom(TestBed.inject(ConversionFormManager).initialize(form));
  form.currency.setValue('USD');
  form.foreign.account.setValue('3');
  form.rubles.account.setValue('1');
  form.employee.setValue('Иванова Анна');
  form.employeePhone.setValue('79161234567');
  form.foreign.amount.setValue(10);
  return form;
}

/** Presses the button; `order` is what the bank makes of the saved one. */
async function saveAndSign(form: ConversionFormModelBase, order: object): Promise<void> {
  const saved = { id: '7', docModule: 'qorsaul_curr', ...order };
  requests.answer = ({ method }) => (method === 'GET' ? { documents: [saved] } : { id: '7' });
  TestBed.runInInjectionContext(joinCabinet);
  const outcome = TestBed.inject(ConversionFormManager).applyAction(form, 'save_and_sign');
  await firstValueIfAny(outcome).catch(() => undefined);
}

it.each([
  [
    ConversionFormModel,
    ['810', '840'],
    { debitAccId: '1', amountDebit: 925, creditAccId: '3', amountCredit: 10 },
  ],
  [
    SellConversionFormModel,
    ['840', '810'],
    { debitAccId: '3', amountDebit: 10, creditAccId: '1', amountCredit: 925 },
  ],
])('asks for the rate of its direction and writes both sides: %#', async (Form, [debit, credit], sides) => {
  const form = await open(new Form());
  answers[0].next({ amount: '925.00', rate: '92.5' });
  expect(requests.sent.at(-1)?.params).toEqual({
    debit_currency: debit,
    credit_currency: credit,
    amount: 10,
    currency: '840',
  });
  expect(form.checkValid()).toBe(true);
  expect(form.toModel()?.toDto()).toEqual({
    ...sides,
    dealType: 'FromBank',
    requestRateType: '0',
    transferType: '0',
    creditType: '0',
    transferDocDate: '',
    employee: 'Иванова Анна',
    employeePhone: '79161234567',
    notifyReceiverEnabled: 'false',
    notifyReceiverPhone: '',
    notifyReceiverEmail: '',
  });
});

it('takes the rubles only from the answer to the latest amount', async () => {
  const form = await open(new ConversionFormModel());
  form.foreign.amount.setValue(100);
  answers[0].next({ amount: 925, rate: 92.5 });
  expect([form.checkValid(), form.SubmitButtonEnabled]).toEqual([false, false]);
  answers[1].next({ amount: 9250, rate: 92.5 });
  answers[0].next({ amount: 925, rate: 92.5 });
  form.foreign.amount.setValue(100);
  expect([form.rubles.amount.CurrentValue, form.checkValid(), answers.length]).toEqual([9250, true, 2]);
});

it.each([
  ['what the bank has worked out while it saved', 10, 930, 93],
  ['what the form says, where a colleague has made it another purchase', 20, 1850, 92.5],
])('has a purchase signed for %s', async (_, amountCredit, amountDebit, rate) => {
  const form = await open(new ConversionFormModel());
  answers[0].next({ amount: '925.00', rate: '92.5' });
  await saveAndSign(form, { docType: 'doc_currbuy', amountDebit, amountCredit });
  expect(openSigning).toHaveBeenCalledOnce();
  expect([form.rubles.amount.CurrentValue, form.Quote.rate]).toEqual([rate * 10, rate]);
});

it.each([true, false])(
  'has a sale that brings less than was shown signed if the user agrees: %s',
  async (agrees) => {
    const form = await open(new SellConversionFormModel());
    answers[0].next({ amount: '925.00', rate: '92.5' });
    const ask = vi.spyOn(TestBed.inject(ModalService), 'confirm').mockResolvedValue(agrees);
    await saveAndSign(form, { docType: 'doc_currsell', amountDebit: 10, amountCredit: 900 });
    expect(ask.mock.calls[0][0].message).toBe('Теперь Вы получите 900,00\u00a0₽ вместо 925,00\u00a0₽.');
    expect(openSigning).toHaveBeenCalledTimes(agrees ? 1 : 0);
    expect(form.Id).toBe(agrees ? '7' : undefined);
  },
);

it.each([{}, { rate: '92.5' }, { errorCode: '5201', errorText: 'Нет курса' }])(
  'holds the order back and says why after the answer %j',
  async (answer) => {
    const form = await open(new ConversionFormModel());
    answers[0].next(answer);
    expect([form.checkValid(), !!form.Quote.errorText]).toEqual([false, true]);
  },
);

it('offers only the accounts in the chosen currency', async () => {
  const { currency, foreign } = await open(new ConversionFormModel());
  currency.setValue('EUR');
  expect(currency.ListItems.map(({ Value }) => Value)).toEqual(['USD', 'EUR']);
  expect([foreign.account.CurrentValue, foreign.account.ListItems.map(({ Id }) => Id)]).toEqual([
    null,
    ['4'],
  ]);
});
