import { DocumentSettings } from '@/documents';
import { AccountModel, ProductDepositModel } from '@/products';
import type { AutocompleteControlModel } from '@/ui/forms';
import { DictionaryItem, OrganizationModel } from '@/user';
import { BeneficiaryModel, CurrencyTransferModel } from '../document';
import {
  CurrencyTransferFormModel,
  CurrencyTransferOptions,
  CurrencyTransferSetup,
} from './currency-transfer-form-model';

const accounts = [
  new AccountModel({ id: '1', number: '111', currency: 'USD', currencyCode: '840', balance: '50' }),
  new AccountModel({ id: '2', number: '222', currency: 'EUR', currencyCode: '978', balance: '50' }),
];
const items = (...codes: string[]) => codes.map((code) => new DictionaryItem({ code, intName: `N${code}` }));

const stored = {
  accId: '1',
  accCurr: '840',
  payAmount: 100,
  isMultiCurr: false,
  isOurBank: 'false',
  urgenttype: 'URGENT',
  fullname: 'WE LTD',
  address: 'Moscow, 2',
  corrFullname: 'NORD GMBH',
  corrCountryCode: '276',
  corrPlace: 'Hamburg',
  corrAddress: 'Hafen 4',
  corrAccNumber: 'DE89',
  corrBankSwift: 'HNSADEHH',
  intermediaryBankSwift: 'GULFAEAD',
  corrAccNumberIntermediary: '77',
  description: 'INVOICE 7',
  additionalInfo: '/OUROUR/URGENT',
  chargesType: 'OUR_G',
  chargesAccId: '2',
  chargesCurrControlAccNumber: '222',
  employeeFio: 'Anna Ivanova',
  employeePhone: '79161234567',
  uniqueContractNumberList: ['11200', '80150'].map((operCode) => ({
    uniqueContractNumber: '261200011481000021',
    operList: [{ operCode, currCode: '840', amount: 100 }],
  })),
};

function open(more: Partial<CurrencyTransferSetup> = {}, options?: CurrencyTransferOptions) {
  const form = new CurrencyTransferFormModel(options);
  form.initialize({
    products: accounts,
    chargeProducts: accounts,
    docSettings: new DocumentSettings({ name: 'OPER_CODES_DATE_CONTROL', value: '11100' }),
    organizationInfo: new OrganizationModel({ intName: 'WE LLC', intAddress: 'Moscow, 1' }),
    countries: items('276', '643', '578'),
    urgentTypes: items('NORMAL', 'URGENT'),
    commissionTypes: items('BEN', 'OUR', 'OUR_G'),
    operCodeItem: items('11100', '11200', '80150'),
    ...more,
  });
  return form;
}

function filled(changes: object = {}, form = open()): CurrencyTransferFormModel {
  const transfer = new CurrencyTransferModel();
  transfer.fromDto({ ...stored, ...changes });
  form.fromModel(transfer);
  return form;
}

const body = (form: CurrencyTransferFormModel) => form.toModel()!.toDto();
const faults = (form: CurrencyTransferFormModel) => form.ControlsInvalid.map(({ Name }) => Name);

afterEach(() => vi.useRealTimers());

it('saves a stored transfer as it was, also for more than the account has', () => {
  const form = filled();
  expect(form.checkValid()).toBe(true);
  expect(body(form)).toEqual({
    ...stored,
    accCurr: undefined,
    docModule: 'qorsaul_curr',
    docType: 'doc_platpor_curr',
    docDate: expect.stringMatching(/^\d{4}-\d\d-\d\d$/),
    ignoreWarnings: false,
  });
});

it('offers the money of no other account when its own is closed', () => {
  const form = open({ products: [accounts[0]] });
  expect(form.payAmount.MaxAmount).toBe(50);
  filled({ accId: '9' }, form);
  expect([form.payAmount.MaxAmount, form.payAmount.CurrentValue]).toEqual([undefined, stored.payAmount]);
});

it('sends the amount that a multicurrency transfer shows, and asks who pays the conversion', () => {
  const form = filled({ isMultiCurr: 'true', amount: '90', currCode: '156' });
  expect(faults(form)).toEqual(['ChargesConvAccId']);
  form.amount.setValue(95);
  expect(body(form)).toMatchObject({ amount: 95, currCode: '156' });
  form.isMultiCurr.setValue(false);
  expect(faults(form)).toEqual(['PayAmount']);
});

it('drops the guarantee with the dollar account, and none of the words in the note', () => {
  const form = filled();
  form.note.setValue('FIRST /OUROUR/SECOND');
  form.setAccId('2');
  expect([faults(form), form.note.CurrentValue]).toEqual([['ChargesType'], 'FIRST SECOND']);
  form.charges.kind.setValue('BEN');
  expect(body(form)['chargesAccId']).toBeUndefined();
});

it('holds the transfer back for a fault in any of its contracts', () => {
  const form = filled();
  const [, contract] = form.ContractNumberFormList;
  contract.operation.setValue('11100');
  expect(form.checkValid()).toBe(false);
  contract.term.setValue(new Date());
  expect(form.checkValid()).toBe(true);
});

it('names the company as the beneficiary of a transfer to itself, and forgets a removed intermediary', () => {
  const form = filled();
  form.beneficiary.isSelf.setValue(true);
  form.banks.toggleIntermediary(false);
  expect(form.checkValid()).toBe(true);
  expect(body(form)).toMatchObject({
    corrFullname: 'WE LTD',
    corrAddress: 'Moscow, 2',
    corrCountryCode: '643',
  });
  expect(body(form)['intermediaryBankSwift']).toBeUndefined();
});

it('neither asks for nor sends what its options switch off', () => {
  const options = { requiredPayer: false, requiredComissionAccNumber: false };
  const form = filled({ fullname: 'Мы', chargesCurrControlAccNumber: '' }, open({}, options));
  expect([form.checkValid(), body(form)['fullname']]).toEqual([true, undefined]);
});

it.each([
  [400, 99, false],
  [400, 500, true],
  [400, 500.01, false],
  [850, 100, false],
  [850, 50, false],
])('lets a deposit of %d that takes 100 to 900 get %d: %s', (planBalance, amount, isValid) => {
  const limits = { originalAmount: 300, maxAmountAfterReplenishment: 3, minimumAmount: 100 };
  const form = open({
    deposit: new ProductDepositModel({ ...limits, planBalance, number: '421', currency: 'EUR' }),
  });
  form.payAmount.setValue(amount);
  expect(form.payAmount.Control.valid).toBe(isValid);
  expect(body(form)).toMatchObject({
    accId: '2',
    corrAccNumber: '421',
    isOurBank: 'true',
    corrCountryCode: '643',
    uniqueContractNumberList: [{ operList: [{ operCode: '80150' }] }],
  });
});

it("takes a saved beneficiary's requisites with the name, and drops them with it", () => {
  vi.useFakeTimers();
  const saved = ['DE01', 'DE02'].map((iban, index) => {
    const beneficiary = new BeneficiaryModel();
    const bank = { bankSwift: 'HNSADEHH', countryCode: '276' };
    beneficiary.fromDto({ id: 5 + index, fullname: 'NORD GMBH', iban, ...bank });
    return beneficiary;
  });
  const form = open({ beneficiaries: saved });
  const { name } = form.beneficiary;
  const accountAfter = (change: () => void) => {
    change();
    vi.advanceTimersByTime(500);
    return form.banks.account.CurrentValue;
  };
  expect(accountAfter(() => name.setValue('NORD GMBH'))).toBe('DE01');
  const choose = () => {
    name.setValue('NORD GMBH');
    (name as AutocompleteControlModel).onSelectItem.next((name as AutocompleteControlModel).items[1]);
  };
  expect(accountAfter(choose)).toBe('DE02');
  expect(accountAfter(() => name.setValue('SUED GMBH'))).toBeNull();
  expect(accountAfter(() => filled({}, form))).toBe('DE89');
});

it.each([
  [true, 88],
  [false, 0],
])('fills itself for testers only: %s', (testMode, amount) => {
  const form = open({}, { testMode });
  form.setTestData();
  expect(form.payAmount.CurrentValue).toBe(amount);
});
