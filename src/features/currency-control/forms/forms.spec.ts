import { TestBed } from '@angular/core/testing';
import { applySettings, resetSettings } from '@/core/settings';
import { DocumentAttachment, DocumentModelBase, toNewDocument } from '@/documents';
import { CurrencyContractModel, CurrencyControlSettings } from '@/payments/contracts';
import { AccountModel } from '@/products';
import { TestRequests } from '@/testing';
import { DictionaryItem } from '@/user';
import { ContractRenewFormModel } from '../change/contract-renew-form-model';
import { ConfirmingDocumentsInfoFormModel } from '../confirming-documents/confirming-documents-info-form-model';
import { CurrencyControlDocumentFactory } from '../currency-control-document-factory';
import { ContractCloseFormModel } from '../deregistration/contract-close-form-model';
import { CurrencyOperationsInfoFormModel } from '../operations/currency-operations-info-form-model';
import { ContractRegistrationFormModel } from '../registration/contract-registration-form-model';
import { ConfirmingDocumentModel } from '../service/confirming-document-model';
import { EntitledPersonModel } from '../service/entitled-person-model';
import { InqConfEntriesModel } from '../service/inq-conf-entries-model';
import { TransitOrderFormModel } from '../transit/transit-order-form-model';
import { ApplicationForm } from './application-form';

const items = (...records: object[]) => records.map((record) => new DictionaryItem(record));
const number = '250400120881000011';
const accounts = [
  new AccountModel({ id: '1', currency: 'RUR', type: '1', subtype: '0' }),
  new AccountModel({ id: '2', currency: 'USD', type: '1', subtype: '0' }),
];
const dealPass = [
  new CurrencyContractModel({ dpnum: number, contrNum: '14', contrDate: '2025-04-01', dpdate: '2025-04-10' }),
];
const codes = items({ code: '10200' });
const lists = {
  accounts,
  countries: items({ code: '398', name: 'Казахстан' }),
  currencies: items(
    { code: '810', isoCode: 'RUR' },
    { code: '643', isoCode: 'RUB' },
    { code: '840', isoCode: 'USD' },
  ),
};
const entries = new InqConfEntriesModel({
  confDocEntries: {
    confDocTypeEntries: [{ code: '01_3' }, { code: '04_4' }],
    deliveryTypeEntries: { code: '2' },
  },
});
const places = {
  section: { id: 1, name: 'I' },
  sectionItem: { id: 2, name: '2' },
  subitemSection: { id: 3, name: '3' },
};

function setUp<Setup, Form extends { setUp(setup: Setup): void }>(form: Form, setup: Setup): Form {
  form.setUp(setup);
  return form;
}

const contract = () => setUp(new ContractRegistrationFormModel(false), { ...lists, persons: [] });
const credit = () => setUp(new ContractRegistrationFormModel(true), { ...lists, persons: [] });
const change = () => setUp(new ContractRenewFormModel(), { creditInfoEmptyRequest: places });
const close = () => new ContractCloseFormModel();
const operations = () =>
  setUp(new CurrencyOperationsInfoFormModel(), {
    ...lists,
    dealPass: CurrencyControlSettings.Instance.CurrencyControlOptions.UseContractsOfRequest
      ? dealPass
      : undefined,
    operCodes: codes,
    payDirections: items({ direction: 2 }),
  });
const confirming = (gtdConfDoc?: ConfirmingDocumentModel) =>
  setUp(new ConfirmingDocumentsInfoFormModel(), { ...lists, entries, gtdConfDoc });
const transit = () =>
  setUp(new TransitOrderFormModel(), {
    debitAccounts: accounts,
    creditAccounts: accounts,
    dealPass,
    currOperTypes: codes,
  });

function setOptions(mainOptions: object): void {
  applySettings({ currencyControl: { mainOptions } });
}

/** Opens what the bank has for editing, or as a copy. */
function open<Form extends ApplicationForm>(form: Form, record: object, isCopy = false): Form {
  const saved: DocumentModelBase = TestBed.inject(CurrencyControlDocumentFactory).createModel(form.DocType);
  saved.fromDto({ id: '77', ...record });
  form.setAttachments(isCopy ? [] : [new DocumentAttachment({ id: '5' }, '77')]);
  form.fromModel(isCopy ? toNewDocument(saved) : saved);
  return form;
}

const bodyOf = (form: ApplicationForm) => form.toModel()!.toDto();

const person = { employee: 'Иванова Анна', phone: '79161234567' };
const nonresidentList = [
  { nonresidentName: 'A', countryCode: '398' },
  { nonresidentName: 'B', countryCode: '398' },
];
const newContract = {
  nonresidentList,
  conCurrenceCode: '840',
  conDate: '2025-01-02',
  conEndDate: '2027-01-02',
  conNumber: '7',
  conAmount: 5,
};
const takenOver = {
  transferContract: true,
  dpNum1: '25040012',
  dpNum2: '0881',
  dpNum3: '0000',
  dpNum4: '1',
  dpNum5: '1',
  dpBankDate: '2025-01-02',
  bankRemovalDate: '2025-03-04',
  bankRemovalReasonCode: '6.1.6',
};
const deal = {
  id: '9',
  docNumber: '1',
  amount: 5,
  operCode: '10200',
  payCurrCode: '840',
  payDirection: '2',
  operDate: '2025-01-02',
  transDate: '2025-01-03',
};
const registeredDeal = { ...deal, dealMode: '1', psNumber: number, expectDate: '2026-01-01' };
const proof = { docNumber: 'A', docCode: '04_4', currCode1: '840', amountCurrency1: 5 };
const order = {
  ...person,
  transAccId: '2',
  noticeNumber: '7',
  noticeDate: '2025-01-02',
  transAmountTotal: '100',
  dpNum: number,
  contrNum: '14',
  dpDate: '2025-04-10',
};
const urgency = { urgentRegistration: true, accIdUrgComiss: '1' };

beforeEach(() => TestBed.configureTestingModule({ providers: new TestRequests(() => null).providers }));
afterEach(() => resetSettings());

it.each<[string, () => ApplicationForm, object, object?]>([
  [
    'an export contract without a number',
    contract,
    { ...newContract, ...person, conNumber: 'БН', isConNumber: true, export: true, exportType: '3' },
  ],
  [
    'an urgent contract',
    contract,
    { ...newContract, ...person, dpDocType: 0, isUrgent: true, commissionAccountId: '1' },
    { onUrgentForCreate: true, customModeForCreate: true },
  ],
  ['a contract from another bank', contract, { ...takenOver, previousBankRegNumber: '14810001' }],
  [
    'one in the shorter application',
    contract,
    { ...person, dpDocType: 1, psNumber: '25040012/0881/0000/1/1', conNumber: '7', conDate: '2025-01-02' },
    { customModeForCreate: true },
  ],
  [
    'a credit agreement without an amount',
    credit,
    {
      nonresidentList,
      contrCurrCode: '840',
      contrNumber: '7',
      contrDate: '2025-01-02',
      contrEndDate: '2027-01-02',
      isContrAmount: true,
      flagPayReturn: '1',
      debetsAmount: 3,
      isDirectInvest: true,
      paymentReturnList: [
        {
          payDebtDate: '2026-01-02',
          payDebtAmount: 5,
          payPercDate: '2026-01-03',
          payPercAmount: 1,
          specConditions: 'Нет',
        },
      ],
    },
  ],
  [
    'a change of a credit agreement',
    change,
    {
      dpType: '0',
      dealpassNumbers: [{ dpNum: number, dpDate: '2025-04-10', contrNum: '14' }],
      docsGroundReissue: [{ id: '8', documentType: 'Письмо', documentDate: '2025-05-06' }],
      dpCredInfoChanges: [
        {
          id: '9',
          section: '1',
          sectionItem: '2',
          sectionSubitem: '3',
          currentValue: 'a',
          newValue: 'b',
          docInfo: 'c',
        },
      ],
    },
  ],
  [
    'an assignment to a resident',
    close,
    {
      groundCode: '6.1.3',
      dealPassList: { dpNum: number, dpDate: '2025-04-10' },
      contragentFullname: 'ООО',
      contragentInn: '7709123453',
      contragentKpp: '770901001',
      contragentOgrn: '1',
      contragentOgrnDate: '2020-01-02',
      contragentLawCity: 'Тверь',
      contragentConfirmDocNumber: '2',
      contragentConfirmDocDate: '2025-01-02',
    },
  ],
  [
    'an urgent correction of operations',
    operations,
    {
      ...urgency,
      accId: '2',
      correctFlag: true,
      correctNumber: '3',
      deal: [
        registeredDeal,
        {
          ...deal,
          dealMode: '2',
          contrNumber: '5',
          contrDate: '2024-01-02',
          psCurrCode: '643',
          psAmountCurr: 460,
        },
      ],
    },
  ],
  [
    'an operation under a contract that has left the list',
    operations,
    { deal: [{ ...registeredDeal, psNumber: '1'.repeat(18) }] },
  ],
  [
    'an operation whose contract is typed',
    operations,
    { bankCountryCode: '398', deal: [registeredDeal] },
    { useContractsOfRequest: false },
  ],
  [
    'urgent confirming documents with a correction',
    confirming,
    {
      ...person,
      ...urgency,
      psnumber: number,
      confDoc: [
        {
          ...proof,
          id: '8',
          num: '1',
          currCode2: '643',
          amountCurrency2: 460,
          amountCurrency4: 1,
          countryCode: '398',
        },
        { ...proof, num: '5', fcorrection: true, correctDocdate: '2025-01-02' },
        { ...proof, num: '3' },
      ],
    },
    { onUrgentForConf: true },
  ],
  [
    'a crediting',
    transit,
    {
      ...order,
      amountSellCurr: '0',
      amountCredit: '100',
      accCreditId: '2',
      accCreditSelfBnk: true,
      notifyReceiverEnabled: true,
      notifyReceiverEmail: 'a@b.ru',
    },
  ],
  [
    'a sale',
    transit,
    { ...order, amountSellCurr: '100', amountSellOver: '0', recvRurAccId: '1', accCreditSelfBnk: false },
  ],
  ['a sale of a part alone', transit, { ...order, amountSellCurr: '30', recvRurAccId: '1' }],
  [
    'a part sold and a part sent to another bank',
    transit,
    {
      ...order,
      dpNum: undefined,
      dpDate: '',
      contrDate: '2024-01-02',
      amountSellCurr: '30',
      recvRurAccId: '1',
      amountCredit: '70',
      accCredit: 'KZ86',
      recvCurrSwift: 'CBALKZKA',
      accCreditSelfBnk: false,
    },
  ],
])('%s opens and is saved again as it was', (_, create, record, options = {}) => {
  setOptions(options);
  const form = open(create(), record);
  expect(form.ControlsInvalid.map(({ Name }) => Name)).toEqual([]);
  expect(form.checkValid()).toBe(true);
  expect(bodyOf(form)).toMatchObject(JSON.parse(JSON.stringify(record)));
});

it('reads the previous bank’s number under either of its keys', () => {
  const form = open(contract(), { ...takenOver, previousBankRegnumber: '14810001' });
  expect(bodyOf(form)).toMatchObject({ previousBankRegNumber: '14810001' });
  expect(bodyOf(form)).not.toHaveProperty('nonresidentList');
});

it('asks for files again when the last attachment is gone, unless the export box lifts that', () => {
  const form = open(contract(), { ...newContract, export: 'true', exportType: '1' });
  form.forgetAttachment(form.Attachments[0]);
  expect(form.checkValid()).toBe(true);
  form.isExport.setValue(false);
  expect(form.ControlsInvalid).toEqual([form.files]);
});

it('neither shows nor demands the commission account of an urgent contract while urgency is off', () => {
  const form = open(contract(), { ...newContract, isUrgent: true, commissionAccountId: 'closed' });
  expect(form.checkValid()).toBe(true);
  expect(bodyOf(form)).not.toHaveProperty('isUrgent');
});

it('gives the contract’s currency to all amounts, also of a line that is added later', () => {
  const form = credit();
  form.currency.setValue('USD');
  const line = form.payments.append();
  expect([form.amount, form.debt, line.debt, line.interest].map(({ Currency }) => Currency)).toEqual(
    Array(4).fill('USD'),
  );
});

it('makes a copy without the ids of its lines and without an urgency that can’t be switched off', () => {
  const body = bodyOf(
    open(operations(), { ...urgency, deal: { ...registeredDeal, payCurrCode: 810 } }, true),
  );
  expect(body).toMatchObject({ urgentRegistration: false, deal: [{ payCurrCode: '643' }] });
  expect(JSON.stringify(body)).not.toMatch(/"id"|accIdUrgComiss/);
});

it('asks for an expected date, and sends it, only with the codes that the settings call prepayments', () => {
  setOptions({ prePaymantCodes: ['11100'] });
  const form = open(operations(), { deal: { ...registeredDeal, operCode: '11100' } });
  const [line] = form.operations.forms;
  line.code.setValue('10200');
  expect(JSON.stringify(bodyOf(form))).not.toContain('expectDate');
  line.code.setValue('11100');
  line.expectDate.setValue(null);
  expect(line.ControlsInvalid).toEqual([line.expectDate]);
});

it('counts exactly the lines that are there', () => {
  const form = open(confirming(), {
    psnumber: number,
    confDoc: [proof, {}, { ...proof, docNumber: 'C', num: '3' }],
  });
  expect(form.checkValid()).toBe(false);
  form.documents.remove(1);
  expect(form.checkValid()).toBe(true);
  expect(bodyOf(form)['confDoc']).toMatchObject([
    { docNumber: 'A', num: '1' },
    { docNumber: 'C', num: '2' },
  ]);
});

it('begins with a customs document, whose deferred payment needs its expected date', () => {
  const sent = {
    dpNum: number,
    docNumber: 'Д',
    docCode: '01_3',
    fdelivery: 2,
    currIsoCode: 840,
    amount: '5,5',
  };
  const form = confirming(new ConfirmingDocumentModel(sent));
  const [line] = form.documents.forms;
  expect(line.ControlsInvalid).toEqual([line.expectDate]);
  line.kind.setValue('04_4');
  expect(form.checkValid()).toBe(true);
  expect(bodyOf(form)).toMatchObject({
    psnumber: number,
    confDoc: [{ currCode1: '840', amountCurrency1: 5.5 }],
  });
});

it('refuses a sum of 0 in a line of either certificate', () => {
  const [document] = open(confirming(), { psnumber: number, confDoc: proof }).documents.forms;
  const [operation] = open(operations(), { deal: registeredDeal }).operations.forms;
  const sums = [document.amounts[0], operation.amount];
  sums.forEach((sum) => sum.setValue(0));
  expect([...document.ControlsInvalid, ...operation.ControlsInvalid]).toEqual(sums);
});

it('shows a contract number that the settings hide while the user still has to give it', () => {
  setOptions({ showPsNumberForConf: false });
  expect(confirming().ShowPsNumberControl).toBe(true);
  expect(confirming(new ConfirmingDocumentModel({ dpNum: number })).ShowPsNumberControl).toBe(false);
});

it('refuses a unique number that isn’t complete', () => {
  const form = open(close(), {
    groundCode: '6.1.2',
    dealPassList: { dpNum: number.slice(1), dpDate: '10.04.2025' },
  });
  expect(form.ControlsInvalid.map(({ Name }) => Name)).toEqual(['DpNum']);
});

it('lets the resident’s account and the foreign bank’s country exclude each other', () => {
  const form = operations();
  form.account.setValue('2');
  expect([form.account.Readonly, form.bankCountry.Readonly]).toEqual([false, true]);
  form.account.setValue(null);
  form.bankCountry.setValue('Казахстан');
  expect([form.account.Readonly, form.bankCountry.Readonly]).toEqual([true, false]);
});

it('asks for the account of each part of a receipt that has a sum', () => {
  const form = transit();
  form.action.setValue('part-sell-enroll');
  const missing = () => [form.rubleAccount, form.creditAccount].map(({ Control }) => Control.invalid);
  form.sold.setValue(30);
  expect(missing()).toEqual([true, false]);
  form.credited.setValue(70);
  expect(missing()).toEqual([true, true]);
});

it('takes no order about a sum of 0, but one whose other part is 0', () => {
  const form = transit();
  const amounts = [form.total, form.sold, form.credited];
  const refused = () => amounts.filter(({ Control }) => Control.invalid).map(({ Name }) => Name);
  form.action.setValue('part-sell-enroll');
  form.total.setValue(0);
  form.sold.setValue(0);
  expect(refused()).toEqual(['TransAmountTotal', 'AmountSellCurr', 'AmountCredit']);
  form.total.setValue(100);
  form.credited.setValue(100);
  expect(refused()).toEqual([]);
});

it('takes the phone of the responsible person who was chosen among those of one name', () => {
  const persons = ['+7 916 000-00-01', '+7 916 000-00-02'].map(
    (phone) => new EntitledPersonModel({ fio: 'Иванова Анна', phone }),
  );
  const { employee, phone } = setUp(new ContractRegistrationFormModel(false), { ...lists, persons });
  employee.setValue('Иванова Анна');
  expect(phone.CurrentValue).toBe('');
  employee.onSelectItem.next(employee.items[1]);
  expect(phone.CurrentValue).toBe('79160000002');
});

it('takes a receipt from the transit account that its notice names', () => {
  const [transitAccount, other] = ['40702', '40703'].map(
    (accountNumber, index) =>
      new AccountModel({ id: `${7 + index}`, number: accountNumber, currency: 'USD', type: '1' }),
  );
  const debitAccounts = [other, transitAccount];
  const transit = { AccNumber: transitAccount.Number, Currency: 'USD', Amount: 100 } as never;
  const form = setUp(new TransitOrderFormModel('1'), {
    debitAccounts,
    creditAccounts: accounts,
    dealPass,
    currOperTypes: codes,
    transit,
  });
  expect(form.toModel()?.TransAccId).toBe(transitAccount.Id);
});
