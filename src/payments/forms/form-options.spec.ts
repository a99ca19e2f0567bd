import { BuiltInConfig, applySettings, resetSettings } from '@/core/settings';
import { ContragentType, DocumentSettings } from '@/documents';
import { AccountModel, CreditModel } from '@/products';
import { abroad, capital, directory, merchant, orderSetup, source } from '@/testing/payment-order';
import { OrganizationModel } from '@/user';
import { PaymentOrderModelBase } from '../orders';
import type { FormKind } from './form-kinds';
import { TransferPaymentOrderFormModel } from './transfer-payment-order-form-model';

const { UL, NALOG, TAMOZH } = ContragentType;

/** A form at a bank whose settings differ in `options` from the built-in ones. */
function open(options: object, setup: object = {}, kind: FormKind = UL): TransferPaymentOrderFormModel {
  resetSettings();
  applySettings(BuiltInConfig);
  applySettings({ paymentOrder: { form: options } });
  const form = new TransferPaymentOrderFormModel();
  form.initialize(orderSetup(kind, setup));
  return form;
}

const sent = (form: TransferPaymentOrderFormModel) => form.toModel()!.toDto();

function read(record: object): PaymentOrderModelBase {
  const order = new PaymentOrderModelBase();
  order.fromDto(record);
  return order;
}

it('sends nothing of what the built-in settings leave out', () => {
  expect(JSON.stringify(sent(open({})))).not.toMatch(/acceptCli|execDocAmount|"fullname"|vk\d/);
});

describe('an amount that was withheld', () => {
  function withhold(amount: number): TransferPaymentOrderFormModel {
    const form = open({ showExecDocAmount: true });
    form.purpose.text.setValue('Зарплата');
    form.sending.revenueType!.setValue('1');
    form.withheld!.setValue(amount);
    return form;
  }

  it.each([
    [1500.5, 'Зарплата //ВЗС//1500-50//'],
    [100, 'Зарплата //ВЗС//100-00//'],
  ])('is named at once at the end of the purpose: %d', (execDocAmount, description) => {
    expect(sent(withhold(execDocAmount))).toMatchObject({ execDocAmount, description });
  });

  it('is named once in an order that is changed, and goes with its kind of income', () => {
    const form = open({ showExecDocAmount: true });
    form.fromModel(read(sent(withhold(100))));
    form.withheld!.setValue(70);
    expect(sent(form)['description']).toBe('Зарплата //ВЗС//70-00//');
    form.sending.revenueType!.setValue(null);
    expect(sent(form)).toMatchObject({ execDocAmount: '', description: 'Зарплата' });
  });

  it('counts towards the length of the purpose', () => {
    const form = withhold(1);
    form.purpose.text.setValue('я'.repeat(196));
    expect(form.purpose.text.Control.valid).toBe(true);
    form.withheld!.setValue(10);
    expect(form.purpose.text.Control.valid).toBe(false);
  });
});

it('takes back the consent to a late payment for a bank that excludes it', () => {
  const docSettings = new DocumentSettings({ name: 'ACCEPT_CLI/CHECK_BIK_FOR_ENABLED', value: merchant });
  const form = open({ noAgreeExtraConditions: false }, { docSettings });
  const states = [capital, merchant].map((corrBankBik) => {
    form.fromModel(read({ acceptCli: 'true', corrBankBik }));
    return [sent(form)['acceptCli'], form.consent!.Disabled];
  });
  form.destination.bik.setValue(capital);
  expect([...states, [sent(form)['acceptCli'], form.consent!.Disabled]]).toEqual([
    ['true', false],
    ['false', true],
    ['false', false],
  ]);
});

it('tells what an overdraft pays, only on the account that has it', () => {
  const other = new AccountModel({ id: '8', number: '8', currency: 'RUR', balance: '1' });
  const overdrafts = [new CreditModel({ creditInformation: { repaymentAccount: source.Number } })];
  const { account, amount } = open({}, { overdrafts, products: [source, other] });
  amount.setValue(1700.1);
  account.setValue(account.ListItems[0]);
  expect(amount.MaxAmountWarning).toMatch(/не хватает 1\s200,10 руб\./);
  account.setValue(account.ListItems[1]);
  expect(amount.MaxAmountWarning).toContain('недостаточно средств');
});

describe('the payer', () => {
  const organization = new OrganizationModel({
    INN: '7702001884',
    KPP: '770201001',
    additionalKpp: '502445001',
    fullName: 'Мы',
    lawAddress: 'Москва',
  });

  it.each([
    [{}, '502445001', '502445001'],
    [{}, '111111111', '770201001'],
    [{ allowEditOwnerKpp: true }, '111111111', '111111111'],
    [{ additionalKpp: true }, '502445001', '502445001'],
    [{ additionalKpp: true }, '111111111', '770201001'],
  ])('with %j takes of an order with the KPP %s: %s', (options, kpp, kept) => {
    const form = open(options, { organization });
    form.fromModel(read({ inn: organization.INN, kpp }));
    expect(sent(form)['kpp']).toBe(kept);
  });

  it("shows a third party's KPP in the list only while it is paid for", () => {
    const form = open({ additionalKpp: true }, { organization }, NALOG);
    const state = () => [form.payer.kppList!.CurrentValue, form.payer.kppList!.Readonly, sent(form)['kpp']];
    form.payer.kppList!.setValue('502445001');
    form.thirdParty!.enabled.setValue(true);
    form.thirdParty!.kpp.setValue('780201001');
    expect(state()).toEqual(['780201001', true, '780201001']);
    form.thirdParty!.enabled.setValue(false);
    expect(state()).toEqual(['770201001', false, '770201001']);
  });

  it('lets a sole trader who pays a tax correct their line, which a new amount leaves alone', () => {
    const products = [new AccountModel({ id: '1', number: '40802810000000000001', currency: 'RUR' })];
    const form = open({ editFullNameDisabled: false }, { organization, products }, NALOG);
    const { line } = form.payer;
    expect(line.Readonly).toBe(true);
    form.payee.requisites.setFormValue('Stat', '13');
    expect([line.Readonly, line.CurrentValue]).toEqual([false, 'Мы (ИП) //Москва//']);
    line.setValue('Мы (ИП) //Тверь//');
    form.amount.setValue(5);
    expect(sent(form)['fullname']).toBe('Мы (ИП) //Тверь//');
  });
});

it.each([
  [NALOG, { payNalogCorr: 'true' }],
  [TAMOZH, { thirdPartyPayment: 'true' }],
] as const)("doesn't make the company's own what it pays for somebody else: form %d, %j", (kind, flag) => {
  const disallowThirdPartyPayments = true;
  expect(() => open({ disallowThirdPartyPayments }, {}, kind).fromModel(read(flag))).toThrow(
    expect.objectContaining({
      ErrorText: expect.stringContaining('оплата за третье лицо') as string,
    }) as Error,
  );
  open({ disallowThirdPartyPayments }, {}, kind).fromModel(read({}));
  open({}, {}, kind).fromModel(read(flag));
});

describe('where VAT stands apart, the purpose of an older payment', () => {
  const sum = 'Аренда В том числе НДС 20% 200.00 р.';
  const several = 'Товар, в т.ч. НДС 20% 200.00, НДС 10% 50.00';
  const untaxed = 'НДС не облагается (УСН). Аренда, в т.ч. НДС 20% 2 квартал';

  it.each([
    ['stays with its sum', sum, () => {}, sum],
    ['loses the tax of another sum', sum, ({ amount }) => amount.setValue(600), 'Аренда'],
    [
      'loses a rate that the bank no longer has',
      'Аренда в т.ч. НДС 18% 5.00',
      ({ amount }) => amount.setValue(600),
      'Аренда',
    ],
    ['loses another kind of VAT', sum, ({ purpose }) => purpose.vat.setValue('2'), 'Аренда'],
    ['keeps several taxes', several, ({ amount }) => amount.setValue(600), several],
    [
      'leaves nothing else behind',
      'Аренда (в т.ч. НДС 20% 200.00 RUB, офис 5)',
      ({ amount }) => amount.setValue(600),
      'Аренда (офис 5)',
    ],
    ['keeps what holds for every sum', untaxed, ({ amount }) => amount.setValue(600), untaxed],
  ] satisfies [string, string, (form: TransferPaymentOrderFormModel) => void, string][])(
    '%s',
    (_, description, change, kept) => {
      const form = open({ noNdsInDescription: true });
      form.fromModel(read({ amount: '1200', ndsTypeId: '1', description }));
      change(form);
      expect(sent(form)['description']).toBe(kept);
    },
  );
});

it('writes the purpose of a salary with its contract and VAT', () => {
  const organization = new OrganizationModel({
    paymentContractNumber: '7',
    paymentContractDate: '12.02.2024',
  });
  const form = open({}, { organization });
  form.purpose.vat.setValue('2');
  form.salary.kind!.setValue('Зарплата');
  expect(sent(form)).toMatchObject({
    urgenttype: '3',
    description: 'Перечисление средств #Зарплата#\nдоговор 7 от 12.02.2024 НДС не облагается',
  });
});

it("sends a contract's number without its strokes, and only with a currency operation", () => {
  const form = open({});
  const contract = { vk3: '250400123354000011', vk2: '2027-03-01' };
  form.fromModel(read({ corrAccNumber: abroad, currOperCode: '10100', ...contract }));
  expect(form.operation.contract.CurrentValue).toBe('25040012/3354/0000/1/1');
  expect(sent(form)).toMatchObject(contract);
  form.destination.account.setValue('40702');
  expect(sent(form)).toMatchObject({ vk3: undefined, vk2: undefined });
});

it('offers a notice by SMS for an account with a subscription', () => {
  const { notice } = open({}, { smsAccounts: [source.Number] });
  notice.enabled.setValue(true);
  expect(notice.phone.Disabled).toBe(false);
});

it("dates an order today where the form doesn't ask for its date", () => {
  const form = open({ useDocDateInSimpleForm: false, useDocDateControl: false }, {}, NALOG);
  form.fromModel(read({ docDate: '2020-01-01' }));
  expect(form.toModel()?.DocDate?.toDateString()).toBe(new Date().toDateString());
});

it.each<FormKind>([UL, NALOG])('is a new form again after a reset: kind %d', (kind) => {
  const form = open({}, {}, kind);
  const state = () => [
    Object.entries(sent(form)).filter(([, value]) => value),
    form.ButtonModels,
    form.allFields.filter(({ Readonly }) => Readonly).map(({ Name }) => Name),
  ];
  const first = state();
  form.fromModel(read({ docNumber: '17', amount: '5', description: 'Доски', urgenttype: '3' }));
  form.payee.choose(directory[0]);
  form.Id = '1';
  form.setFormReadonly(true);
  form.reset();
  expect(state()).toEqual(first);
});
