import { TestBed } from '@angular/core/testing';
import { Subject, firstValueFrom, lastValueFrom, of, throwError } from 'rxjs';
import {
  AbstractConfirmationManager,
  Contragent,
  ContragentType,
  DocumentProductsSetup,
  DocumentService,
  HistoryBaseService,
  SignDocumentService,
  TemplateServiceBase,
} from '@/documents';
import { HistoryService } from '@/history';
import { ProductService } from '@/products';
import { SmsSubscriptionRecords } from '@/products/sms-subscriptions';
import { ModalService } from '@/ui/dialogs';
import { BankService, DictionaryService, OrganizationModel, RussianBankItem, UserService } from '@/user';
import { changeFormType } from '../classic/switch';
import { PaymentOrderModelBase } from '../orders';
import { ContragentService } from '../payees';
import { isFormClassic } from './form-classic';
import type { FormKind } from './form-kinds';
import { TransferPaymentOrderFormManagerService } from './transfer-payment-order-form-manager-service';
import type { PaymentOrderParams } from './transfer-payment-order-form-manager-service';
import { TransferPaymentOrderFormModel } from './transfer-payment-order-form-model';

const { UL, IP, NALOG, TAMOZH } = ContragentType;

const stored = new PaymentOrderModelBase();
stored.fromDto({
  id: '5',
  docNumber: '17',
  docDate: '2026-01-15',
  corrType: 'IP',
  corrFullname: 'ИП Котов Павел',
  corrInn: '771943021892',
  corrAccNumber: '40802810332000001109',
  amount: '100',
  description: 'Доставка',
});

const payee = new Contragent({
  id: '9',
  fullname: 'ООО "Лес"',
  inn: '7802540116',
  accList: [
    { id: 'a', corrAccNumber: '40702810332000001107', corrBankBik: '044030702' },
    { id: 'b', corrAccNumber: '40702810332000001108', corrBankBik: '044030702' },
  ],
});

/** The dialog that offers another form, as the manager and the user hold it. */
const dialog = {
  instance: { submit: new Subject<FormKind>(), cancel: new Subject<void>() },
  onClose: new Subject<void>(),
  close: vi.fn(),
  innerClose: () => dialog.onClose.next(),
};

const show = vi.fn(() => dialog);

const documents = {
  getAffordableProducts: () => of(new DocumentProductsSetup({})),
  getUnknownDocuments: () => of([]),
  saveDocument: vi.fn((_kind: string, _body: object) => of({ id: 8 })),
};
const templates = { getById: () => of({ Id: '3', DocumentDetail: stored }), templateListChange: vi.fn() };
let found: PaymentOrderModelBase | undefined;
const history = {
  getDocument: () => of(found),
  getStatementDocumentById: () => of(found),
  updateDocument: vi.fn(),
};

beforeEach(() => {
  found = stored;
  vi.clearAllMocks();
  const lists = {
    findCompanyChosenElsewhere: () => of(undefined),
    getDictionary: () => of([]),
    requireDictionary: () => of([]),
    getBanksRu: () => of([new RussianBankItem({ bik: '017003983', typeCode: '52' })]),
    getAccountList: () => of([]),
    getCreditList: () => of([]),
    getCreditLines: () => of([]),
    getOrganization: () => of(new OrganizationModel({ INN: '7702001884' })),
    getCorrespondentList: () => of([payee]),
    getById: (id: string) => of(id === '9' ? payee : undefined),
  };
  const provided = new Map<unknown, object>([
    [
      AbstractConfirmationManager,
      { handleWarnings: (run: (request: object) => object, request: object) => run(request) },
    ],
    [BankService, lists],
    [ContragentService, lists],
    [DictionaryService, lists],
    [DocumentService, documents],
    [HistoryBaseService, history],
    [HistoryService, history],
    [ModalService, { show }],
    [ProductService, lists],
    [SignDocumentService, { canSign: () => of(true) }],
    [SmsSubscriptionRecords, { load: () => of([]) }],
    [TemplateServiceBase, templates],
    [UserService, lists],
  ]);
  TestBed.configureTestingModule({
    providers: [...provided].map(([provide, useValue]) => ({ provide, useValue })),
  });
});

const manager = () => TestBed.inject(TransferPaymentOrderFormManagerService);
const open = (params: PaymentOrderParams) =>
  firstValueFrom(manager().initialize(new TransferPaymentOrderFormModel(), { corrType: UL, ...params }));

const today = new Date().toDateString();
const then = new Date(2026, 0, 15).toDateString();

it.each<[string, PaymentOrderParams, object, string]>([
  ['a copy', { docId: '5' }, { Id: undefined, DocNumber: undefined, CorrType: UL }, today],
  ['the order itself', { docId: '5', editMode: true }, { Id: '5', DocNumber: '17', CorrType: UL }, then],
  ['a template', { templateId: '3' }, { Id: undefined, TemplateId: '3', CorrType: IP }, today],
  [
    'a line of a statement',
    { transactionId: '1' },
    { Id: undefined, DocNumber: undefined, CorrType: IP },
    today,
  ],
  ['the other form', { doc: stored }, { Id: '5', CorrType: UL }, then],
])('goes on from %s', async (_, params, order, day) => {
  const model = (await open(params)).toModel()!;
  expect(model).toMatchObject({ ...order, Amount: 100, Description: 'Доставка' });
  expect(model.DocDate?.toDateString()).toBe(day);
});

it.each([
  [true, 1],
  [false, 0],
])('lists templates anew when one was changed (%s): %i', async (editMode, times) => {
  const form = await open({ templateId: '3', editMode });
  form.checkValid = () => true;
  await firstValueFrom(manager().applyAction(form, 'only_save'));
  expect(templates.templateListChange).toHaveBeenCalledTimes(times);
});

it('pays the account of the directory that was asked for', async () => {
  const form = await open({ contragentId: '9', contragentAcc: 'b' });
  expect(form.toModel()).toMatchObject({
    Contragent: { Fullname: 'ООО "Лес"', Inn: '7802540116' },
    CorrDirection: { CorrAccNumber: '40702810332000001108', CorrBankBik: '044030702' },
  });
});

it('opens without the directory, and knows the payee of a document once it comes', async () => {
  const directory = vi.spyOn(TestBed.inject(ContragentService), 'getCorrespondentList');
  directory.mockReturnValueOnce(throwError(() => new Error('offline')));
  const doc = new PaymentOrderModelBase();
  doc.fromDto({ corrFullname: payee.Fullname, corrInn: payee.Inn, corrAccNumber: '40702810332000001107' });
  const form = await open({ doc });
  expect(form.payee.lacksDirectory()).toBe(true);

  await lastValueFrom(manager().refreshPayees(form));
  expect(form.payee.lacksDirectory()).toBe(false);
  expect(form.payee.name?.items).toMatchObject([{ Name: payee.Fullname }]);
  form.payee.name?.setValue('ООО "Луг"');
  expect(form.toModel()).toMatchObject({ Contragent: { Inn: '' }, CorrDirection: { CorrAccNumber: '' } });
});

it.each<[PaymentOrderParams, string]>([
  [{ docId: '5' }, 'Документ не найден'],
  [{ transactionId: '1' }, 'Документ не найден'],
  [{ contragentId: '1' }, 'Контрагент не найден'],
])('says what is missing for %j', async (params, ErrorText) => {
  found = undefined;
  await expect(open(params)).rejects.toMatchObject({ ErrorText });
});

it('repeats a line only with what the bank has for that very line', async () => {
  const line = { transactionId: '1', lineAccount: stored.CorrDirection.CorrAccNumber, lineAmount: '100' };
  expect((await open(line)).toModel()).toMatchObject({ Amount: 100 });
  for (const other of [{ lineAccount: '40702810332000001108' }, { lineAmount: '200' }]) {
    await expect(open({ ...line, ...other })).rejects.toMatchObject({ ErrorText: /другой операции/ });
  }
});

describe('an account of the treasury in the form for rubles', () => {
  async function meet(): Promise<TransferPaymentOrderFormModel> {
    const form = await open({});
    form.destination.account.setValue('03100643000000018500');
    form.destination.bik.setValue('017003983');
    await vi.waitFor(() => expect(show).toHaveBeenCalledWith(expect.anything(), { target: NALOG }));
    return form;
  }

  it('goes to the form that the user picks, with the order', async () => {
    const form = await meet();
    const taken: PaymentOrderModelBase[] = [];
    form.RedirectForm.subscribe((order) => taken.push(order));
    dialog.instance.submit.next(TAMOZH);
    expect(taken).toMatchObject([{ CorrType: TAMOZH, CorrDirection: { CorrBankBik: '017003983' } }]);
  });

  it('is taken back when the user stays', async () => {
    const form = await meet();
    dialog.instance.cancel.next();
    expect([form.destination.account.CurrentValue, form.destination.bik.CurrentValue]).toEqual(['', '']);
  });
});

it('switches to the classic form and back with what was typed over a template', async () => {
  const full = await open({ templateId: '3' });
  full.amount.setValue(250);
  full.TemplateForm.FormModel.name.setValue('Доставка');
  full.setFormReadonly(true);
  const classic = await firstValueFrom(changeFormType(manager(), full));
  expect([classic.FormClassic, isFormClassic(), classic.amount.Readonly]).toEqual([true, true, true]);

  const back = await firstValueFrom(changeFormType(manager(), classic));
  expect([back.FormClassic, isFormClassic()]).toEqual([false, false]);
  expect(back.toModel()?.toDto()).toEqual(full.toModel()?.toDto());
  expect([back.ButtonModels, back.TemplateForm.FormModel.name.CurrentValue]).toEqual([
    full.ButtonModels,
    'Доставка',
  ]);
});

it('saves anew only an order that the bank has', async () => {
  await expect(firstValueFrom(manager().updatePlatPor(await open({ docId: '5' })))).rejects.toBeDefined();
  expect(documents.saveDocument).not.toHaveBeenCalled();
});
