import { applySettings } from '@/core/settings';
import { AccountModel } from '@/products';
import { PayrollLineFormModel } from '../lines/payroll-line-form-model';
import { findPayeeFault } from '../lines/payroll-line-rules';
import { PayrollDocumentModel } from '../models/payroll-document-model';
import { PayrollLineModel } from '../models/payroll-line-model';
import { SalaryProjectAccountModel } from '../models/salary-project-account-model';
import { PayrollEntry } from './payroll-entry';
import { PayrollFormModel, PayrollSetup } from './payroll-form-model';
import type { PayrollReceiverFields } from './payroll-receiver-fields';

const bik = '044525881';
const [account, otherAccount] = ['40817810800000000701', '40817810100000000702'];
const own = new AccountModel({
  id: '1',
  number: '30232810000000006118',
  type: '1',
  subtype: '1',
  bankingInformation: { bic: bik, name: 'Банк' },
});
const partner = { accNumber: '40702810000000009101', bankBik: '044525112', companyName: 'Партнер' };
const line = { fullName: 'Орлов Иван', account, amount: '10' };
const codes = { revenueTypes: [], codes2Ndfl: [] };
const missing = { receivers: undefined };

function open(accounts: AccountModel[], record: object, setup: Partial<PayrollSetup> = {}): PayrollFormModel {
  const [form, payroll] = [new PayrollFormModel(), new PayrollDocumentModel()];
  form.initialize({
    ...codes,
    accounts,
    receivers: [new SalaryProjectAccountModel(partner)],
    hasContract: true,
    userName: '',
    ...setup,
  });
  payroll.fromDto({ payrollLines: line, ...record });
  form.fromModel(payroll);
  return form;
}

beforeEach(() =>
  applySettings({ salaryProject: { basic: { bikForValidation: bik, bankTypeCodeForValidation: '20' } } }),
);

const thirdParty = {
  receiverAccNumber: partner.accNumber,
  receiverBankBik: partner.bankBik,
  thirdPersonCompany: 'Партнер',
};
const social = {
  isSocialPayment: true,
  socialPaymentName: 'Помощь',
  socialPaymentAccNumber: otherAccount,
  socialPaymentBikBank: bik,
};
const toOwn = { receiverAccNumber: own.Number, receiverBankBik: bik, receiverBankName: 'Банк' };

it.each([
  ['its own account', [own], toOwn],
  ['a third party, beside an account of its own', [own], thirdParty],
  ['a third party, without an account of its own', [], thirdParty],
  [
    'a third party that has left the catalogue',
    [own],
    { ...thirdParty, receiverAccNumber: '40702810000000009999', receiverBankName: 'Другой банк' },
  ],
  ['a third party that has a new name', [own], { ...thirdParty, thirdPersonCompany: 'Старый партнер' }],
  ['a social payment, beside an account of its own', [own], { ...toOwn, ...social }],
  ['a social payment, without an account of its own', [], social],
])('saves a payroll for %s as it was loaded, also without the list', (_, accounts, receiver) => {
  for (const setup of [{}, missing]) {
    const form = open(accounts, { ...receiver, docDate: '2026-01-05', docNumber: '7' }, setup);
    form.receiver.requirePayee();
    expect(form.checkValid()).toBe(true);
    expect(form.toModel()?.toDto()).toEqual({
      docModule: 'qorsaul_zp',
      docType: 'payroll',
      payrollLines: [line],
      ...receiver,
    });
  }
});

describe('the company and the account of a third party', () => {
  const [forest, longForest, namesake] = [
    ['40702810000000009201', 'ООО "Лес"'],
    ['40702810000000009202', 'ООО "Лес Плюс"'],
    ['40702810000000009203', 'ООО "Лес"'],
  ].map(([accNumber, companyName]) => ({ accNumber, companyName, bankBik: bik }));
  const unlisted = '40702810000000009999';
  const receivers = [longForest, forest, namesake, partner].map((dto) => new SalaryProjectAccountModel(dto));

  const choose =
    ({ accNumber }: typeof forest) =>
    ({ name }: PayrollReceiverFields) =>
      name.setValue(name.take(name.items.find(({ Value }) => Value === accNumber)!));
  const typeName =
    (text: string) =>
    ({ name }: PayrollReceiverFields) =>
      name.setValue(text);
  const typeAccount =
    (text: string) =>
    ({ account }: PayrollReceiverFields) =>
      account.setValue(text);
  const switchOffAndOn = ({ isThirdParty }: PayrollReceiverFields) =>
    [false, true].forEach((isOn) => isThirdParty.setValue(isOn));

  it.each([
    ['another name that is listed', [typeName('Партнер')], ['Партнер', partner.accNumber]],
    ['a name that nobody in the list has', [typeName('ООО "Сад"')], ['ООО "Сад"', '']],
    ['no name', [typeName('')], ['', '']],
    ['an account of another one', [typeAccount(partner.accNumber)], ['Партнер', partner.accNumber]],
    ['an account that is not listed', [typeAccount(unlisted)], [longForest.companyName, unlisted]],
    [
      'an account that is not listed, and then a name',
      [typeAccount(unlisted), typeName('ООО "Сад"')],
      ['ООО "Сад"', unlisted],
    ],
    ['the second of one name', [choose(namesake)], ['ООО "Лес"', namesake.accNumber]],
    [
      'the first of one name after the second',
      [choose(namesake), choose(forest)],
      ['ООО "Лес"', forest.accNumber],
    ],
    ['another option and back', [switchOffAndOn], [null, null]],
  ])('stay together after %s', (_, steps: ((fields: PayrollReceiverFields) => void)[], shown) => {
    const { receiver } = open([own], {}, { receivers });
    receiver.isThirdParty.setValue(true);
    [choose(longForest), ...steps].forEach((step) => step(receiver));
    expect([receiver.name.CurrentValue, receiver.account.CurrentValue]).toEqual(shown);
  });
});

it('needs the list of other companies only to choose one, or where there is no other way', () => {
  const forms = [open([own], thirdParty, missing), open([own], {}, missing), open([own], {})];
  expect(forms.map(({ receiver }) => receiver.isThirdParty.Disabled)).toEqual([true, true, false]);
  expect(() => open([], {}, missing).receiver.requirePayee()).toThrow();
});

it('makes a company without a salary account take exactly one option', () => {
  const { isThirdParty, isSocial } = open([], {}).receiver;
  const states = () => [isThirdParty, isSocial].map((box) => [box.CurrentValue, box.Disabled]);
  isThirdParty.setValue(false);
  expect(states()).toEqual([
    [false, true],
    [true, false],
  ]);
  isSocial.setValue(false);
  expect(states()).toEqual([
    [true, false],
    [false, true],
  ]);
});

it('counts and sends the lines that the search hides, and keeps incomplete ones', () => {
  vi.useFakeTimers();
  const card = { fullName: 'Ким Анна', cardNumber: '2200701234567890', amount: '0.2' };
  const form = open([own], {
    payrollLines: [{ ...line, amount: '0.1' }, card, { fullName: 'Без Счета' }, line],
  });
  form.removeLine(form.Lines()[3]);
  form.FilterModel.Search.setValue('к');
  form.FilterModel.Search.setValue('ким');
  vi.advanceTimersByTime(100);
  vi.useRealTimers();
  expect([form.Lines().length, form.Count(), form.Amount(), form.toModel()?.getAmount()]).toEqual([
    1, 3, 0.3, 0.3,
  ]);
  expect([form.checkValid(), form.ErrorMessage()]).toEqual([false, 'Найдено ошибок в документе: 1']);
});

describe("a line's dialog", () => {
  const record = {
    ...line,
    cardNumber: '2200701234567890',
    bic: bik,
    birthDate: '1984-03-17',
    documentSeries: '4510',
    code2Ndfl: '2000',
    deductionAmount: 1.5,
  };
  const account = { account: otherAccount, cardNumber: undefined, bic: undefined };
  const name = { fullName: 'Ким Анна' };
  const nobody = { birthDate: undefined, documentSeries: undefined };

  it.each<[string, object[], object]>([
    ['keeps what it has no field for', [{}], {}],
    ['keeps the document of who changed their name', [name], name],
    ["takes the former account's bank and card away", [account], account],
    [
      "takes the former person's document away",
      [{ ...account, ...name }],
      { ...account, ...name, ...nobody },
    ],
    ['does so also when it is opened twice', [name, account], { ...account, ...name, ...nobody }],
    ['brings all back with the account', [account, { account: line.account }], {}],
  ])('%s', (_, edits: { fullName?: string; account?: string }[], changes) => {
    const entry = new PayrollEntry(PayrollLineModel.prepareData(record)[0]);
    for (const { fullName, account } of edits) {
      const dialog = new PayrollLineFormModel(entry.line(), codes);
      dialog.fullName.setValue(fullName ?? entry.line().FullName);
      dialog.account.setValue(account ?? entry.line().AccNumber);
      entry.replace(dialog.toModel()!);
    }
    expect(entry.line().toDto()).toEqual({ ...record, ...changes });
  });

  it('changes the sum in the row too', () => {
    const entry = new PayrollEntry(PayrollLineModel.prepareData(record)[0]);
    expect(entry.amount.CurrentValue).toBe(10);
    entry.replace(entry.line().with({ Amount: 250 }));
    expect(entry.amount.CurrentValue).toBe(250);
  });
});

it.each([
  [{}, true],
  [{ fullName: 'Ёлкина-Рей Анна' }, true],
  [{ account: '', cardNumber: '2200701234567890' }, true],
  [{ fullName: 'Орлов' }, false],
  [{ fullName: 'Орлов  Иван' }, false],
  [{ fullName: 'Orlov Ivan' }, false],
  [{ account: account.slice(1) }, false],
  [{ account: account.replace(/1$/, '2') }, false],
  [{ account: '', cardNumber: '2200' }, false],
  [{ account: '' }, false],
])('judges %j alike in its row and in its dialog', (change, isValid) => {
  const [model] = PayrollLineModel.prepareData({ ...line, ...change });
  expect([!findPayeeFault(model), new PayrollLineFormModel(model, codes).checkValid()]).toEqual([
    isValid,
    isValid,
  ]);
});
