import { Contragent, ContragentType, PaymentFormSettings } from '@/documents';
import { AccountModel } from '@/products';
import {
  abroad,
  accountOf,
  capital,
  directory,
  forestAccount,
  gardenAccounts,
  merchant,
  orderSetup,
  source,
  taxAccount,
  treasury,
} from '@/testing/payment-order';
import { PaymentOrderModelBase } from '../orders';
import type { FormKind } from './form-kinds';
import type { PurposeFields } from './purpose-fields';
import { TransferPaymentOrderFormModel } from './transfer-payment-order-form-model';

const { UL, FL, IP, NALOG, TAMOZH } = ContragentType;

function open(kind: FormKind = UL, setup: object = {}, products = [source]): TransferPaymentOrderFormModel {
  const form = new TransferPaymentOrderFormModel();
  form.initialize(orderSetup(kind, { products, ...setup }));
  return form;
}

const settings = { usePaymentByCredit: true, noKvoInDescription: true, thirdPartyPayeeStats: [] };

beforeEach(() => PaymentFormSettings.setOptions({ form: settings }));

/** What the payee's fields hold. */
function payeeOf({ destination, payee }: TransferPaymentOrderFormModel) {
  return [
    payee.name?.CurrentValue,
    payee.requisites.getFormValue('Inn'),
    destination.account.CurrentValue,
    destination.bik.CurrentValue,
  ];
}

describe('the payee', () => {
  const [forest, garden] = directory;

  it.each<[string, (form: TransferPaymentOrderFormModel) => void, unknown[]]>([
    [
      'brings the only account',
      ({ payee }) => payee.choose(forest),
      ['ООО "Лес"', '7802540116', forestAccount, capital],
    ],
    [
      'leaves the choice among several',
      ({ payee }) => payee.choose(garden),
      ['ООО "Сад"', '7722610939', '', ''],
    ],
    [
      'brings the account that was asked for',
      ({ payee }) => payee.choose(garden, 'b'),
      ['ООО "Сад"', '7722610939', gardenAccounts[1], merchant],
    ],
    [
      'gets the bank of each account in turn',
      ({ destination, payee }) => {
        payee.choose(garden, 'b');
        destination.account.setValue(gardenAccounts[0]);
      },
      ['ООО "Сад"', '7722610939', gardenAccounts[0], capital],
    ],
    [
      'is paid at the bank that was chosen',
      ({ destination, payee }) => {
        payee.choose(garden, 'b');
        destination.bik.setValue(capital);
      },
      ['ООО "Сад"', '7722610939', gardenAccounts[0], capital],
    ],
    [
      'gets no other account than the one that was asked for',
      ({ payee }) => payee.choose(forest, 'gone'),
      ['ООО "Лес"', '7802540116', '', ''],
    ],
    [
      'takes everything along when its name is typed over',
      ({ payee }) => {
        payee.choose(forest);
        payee.name?.setValue('ООО "Луг"');
      },
      ['ООО "Луг"', '', '', ''],
    ],
    [
      'keeps what is typed for somebody new',
      ({ destination, payee }) => {
        payee.name?.setValue('ООО "Луг"');
        destination.account.setValue(forestAccount);
        payee.name?.setValue('ООО "Лужок"');
      },
      ['ООО "Лужок"', '', forestAccount, ''],
    ],
  ])('%s', (_, act, result) => {
    const form = open();
    act(form);
    expect(payeeOf(form)).toEqual(result);
  });

  it('has a name in one line, and is known again by it', () => {
    const pasted = Object.assign(new Contragent(), garden, { Fullname: 'ООО\n"Сад"' });
    const form = open(UL, { directory: [pasted] });
    form.payee.choose(pasted);
    form.payee.name?.setValue('ООО\n"Сад" ');
    const order = form.toModel()!;
    expect(order.Contragent).toMatchObject({ Fullname: 'ООО "Сад"', Inn: garden.Inn });
    form.fromModel(order);
    expect(form.payee.Contragent).toBe(pasted);
  });

  it('is told from another of the same name', () => {
    const twin = Object.assign(new Contragent(), forest, { Id: '2', Inn: '7702001884' });
    const form = open(UL, { directory: [forest, twin] });
    const { name } = form.payee;
    name?.setValue('ООО "Лес"');
    name?.onSelectItem.next(name.items[1]);
    expect(payeeOf(form)[1]).toBe('7702001884');
    form.offerPayees([forest, Object.assign(new Contragent(), twin)]);
    expect(name?.Chosen?.Description).toBe('7702001884');
  });

  it('that is chosen again in a repeated order gets the account that the directory has now', () => {
    const form = open();
    const former = accountOf('40702', capital, '9');
    const order = new PaymentOrderModelBase();
    order.fromDto({ corrFullname: forest.Fullname, corrInn: forest.Inn, corrAccNumber: former });
    form.fromModel(order);
    expect(payeeOf(form)[2]).toBe(former);
    const { name } = form.payee;
    name?.onSelectItem.next(name.items[0]);
    expect(payeeOf(form)[2]).toBe(forestAccount);
  });

  it('is told from a branch by its account, and from another tax by its code', () => {
    const like = (payee: Contragent, other: Partial<Contragent>) =>
      Object.assign(new Contragent(), payee, other);
    const taxes = ['1', '2'].map((Kbk) => like(forest, { Fullname: 'Казначейство', Kbk }));
    const branches = [forest, like(forest, { Accounts: garden.Accounts })];
    const payees = [...taxes, ...branches, garden];
    expect(open(UL, { directory: payees }).payee.name?.items.map(({ Description }) => Description)).toEqual([
      '7802540116 · КБК 1',
      '7802540116 · КБК 2',
      '7802540116 · счёт *0001',
      '7802540116 · счёт *0002, *0003',
      '7722610939',
    ]);
    for (const [kind, payee] of [[NALOG, taxes[1]] as const, [UL, branches[1]] as const]) {
      const form = open(kind, { directory: payees });
      form.payee.choose(payee, payee.Accounts.at(-1)?.Id);
      form.fromModel(form.toModel()!);
      expect(form.payee.Contragent).toBe(payee);
    }
  });

  it.each([
    // the order's account and bank, and what the directory would make of them
    [gardenAccounts[0], merchant],
    [gardenAccounts[1], capital],
  ])('gets its money where the order says: %s at %s', (corrAccNumber, corrBankBik) => {
    const order = new PaymentOrderModelBase();
    order.fromDto({ corrFullname: garden.Fullname, corrInn: garden.Inn, corrAccNumber, corrBankBik });
    const form = open();
    form.fromModel(order);
    expect(form.payee.Contragent).toBe(garden);
    expect(payeeOf(form).slice(2)).toEqual([corrAccNumber, corrBankBik]);
  });

  it('of an order keeps its requisites under a corrected name, but in sight', () => {
    const order = new PaymentOrderModelBase();
    order.fromDto({ corrFullname: 'ООО "Лук"', corrInn: '7702001884', corrAccNumber: forestAccount });
    const form = open();
    form.fromModel(order);
    expect(form.payee.Known).toBeDefined();
    form.payee.name?.setValue('ООО "Луг"');
    expect(payeeOf(form)).toEqual(['ООО "Луг"', '7702001884', forestAccount, '']);
    expect(form.payee.Known).toBeUndefined();
  });

  it('stays as the directory has it, whatever an old order says', () => {
    const before = JSON.stringify(directory);
    const order = new PaymentOrderModelBase();
    order.fromDto({
      corrFullname: 'ООО "Лес"',
      corrInn: '7722610939',
      corrAccNumber: gardenAccounts[0],
      corrBankBik: capital,
    });
    const form = open();
    form.fromModel(order);
    expect(payeeOf(form)).toEqual(['ООО "Лес"', '7722610939', gardenAccounts[0], capital]);
    expect(form.payee.Contragent).toBeUndefined();
    form.destination.account.setValue('');
    expect(JSON.stringify(directory)).toBe(before);
  });
});

it.each([
  [IP, 'ИП Мельник Ольга Викторовна', 'Мельник', 'ИП Мельник Ольга Викторовна'],
  [
    IP,
    'Индивидуальный предприниматель Мельник Ольга',
    'Мельник',
    'Индивидуальный предприниматель Мельник Ольга',
  ],
  [IP, 'ИП Мельник Ольга', 'Орлова', 'ИП Орлова Ольга'],
  [FL, 'Мельник Ольга', 'Орлова', 'Орлова Ольга'],
] as const)(
  'pays a person of kind %s, stored as "%s", with the surname %s as "%s"',
  (kind, stored, surname, sent) => {
    const order = new PaymentOrderModelBase();
    order.fromDto({ corrFullname: stored });
    const form = open(kind, { budget: undefined });
    form.fromModel(order);
    form.payee.requisites.getControl('Firstname')!.setValue(surname);
    expect(form.toModel()!.toDto()['corrFullname']).toBe(sent);
  },
);

it.each([
  [NALOG, treasury, false],
  [NALOG, capital, true],
  [UL, treasury, true],
] as const)("in form %s, bank %s may go without one of the bank's accounts: %s", (kind, bik, isValid) => {
  const { destination } = open(kind);
  destination.bik.setValue(treasury);
  destination.bik.setValue(bik);
  expect(destination.bankAccount.Control.valid).toBe(isValid);
});

it.each([
  [NALOG, 2],
  [UL, '2'],
] as const)('sends the kind of VAT of form %s as %o', (kind, sent) => {
  const form = open(kind);
  form.purpose.vat.setValue('2');
  expect(form.toModel()!.toDto()['ndsTypeId']).toBe(sent);
});

describe('a change of the account', () => {
  it.each([
    // account, kind of form, is a code required, is an operation asked for, commission
    [forestAccount, UL, false, false, false],
    [accountOf('40822', capital), UL, true, false, false],
    [abroad, UL, false, true, false],
    [accountOf('40817', capital), UL, false, false, true],
    [forestAccount, NALOG, true, false, false],
  ] as const)('%s in form %s', (account, kind, code, operation, commission) => {
    const form = open(kind);
    form.destination.account.setValue(forestAccount);
    form.destination.account.setValue(account);
    expect([form.code.IsRequired, !form.operation.Disabled, form.CommissionError]).toEqual([
      code,
      operation,
      commission,
    ]);
  });

  it.each([
    [UL, taxAccount, treasury, NALOG],
    [NALOG, forestAccount, capital, UL],
    [TAMOZH, taxAccount, treasury, undefined],
    [UL, forestAccount, merchant, undefined],
  ] as const)('in form %s to %s at %s asks for form %s once both are right', (kind, account, bik, other) => {
    const form = open(kind);
    const asked: FormKind[] = [];
    form.Redirect.subscribe((target) => asked.push(target));
    form.destination.account.setValue(account);
    expect(asked).toEqual([]);
    form.destination.bik.setValue(bik);
    expect(asked).toEqual(other === undefined ? [] : [other]);
  });
});

describe('the purpose', () => {
  const changeSum = (purpose: string) => {
    const form = open();
    form.purpose.text.setValue(purpose);
    form.purpose.text.OnBlur.next(undefined);
    form.amount.setValue(1200);
    return form.toModel()?.Description;
  };

  it.each<[string, (form: TransferPaymentOrderFormModel) => void, string]>([
    [
      'ends with the tax, which follows amount and kind',
      (form) => {
        form.amount.setValue(600);
        form.purpose.text.setValue('Аренда');
        form.purpose.vat.setValue('2');
        form.purpose.vat.setValue('1');
        form.amount.setValue(1200);
      },
      'Аренда В том числе НДС 20% 200.00 р.',
    ],
    [
      'comes before the tax though it was typed after it',
      (form) => {
        form.purpose.vat.setValue('2');
        form.amount.setValue(1200);
        form.purpose.text.setValue('Аренда');
      },
      'Аренда НДС не облагается',
    ],
    [
      'of a copy names the new tax only',
      (form) => {
        const order = new PaymentOrderModelBase();
        order.fromDto({ amount: '600', ndsTypeId: '1', description: 'Аренда В том числе НДС 20% 100.00 р.' });
        form.fromModel(order);
        form.amount.setValue(1200);
      },
      'Аренда В том числе НДС 20% 200.00 р.',
    ],
    [
      'of a copy tells the present rate of its kind with a new sum',
      (form) => {
        const order = new PaymentOrderModelBase();
        order.fromDto({ amount: '600', ndsTypeId: '1', description: 'Аренда, в т.ч. НДС 18% 91.53 руб.' });
        form.fromModel(order);
        form.amount.setValue(1200);
      },
      'Аренда, В том числе НДС 20% 200.00 р.',
    ],
    [
      'of a copy loses a rate that the bank no longer has once another is chosen',
      (form) => {
        const order = new PaymentOrderModelBase();
        order.fromDto({ amount: '600', ndsTypeId: '9', description: 'Аренда, в т.ч. НДС 18% 91.53 руб.' });
        form.fromModel(order);
        form.purpose.vat.setValue('1');
      },
      'Аренда, В том числе НДС 20% 100.00 р.',
    ],
  ])('%s', (_, act, purpose) => {
    const form = open();
    act(form);
    expect(form.toModel()?.Description).toBe(purpose);
  });

  it.each(['Аренда, в том числе НДС 20% 180.33 руб.', 'Аренда, в т.ч. НДС 20% - 180.33'])(
    'keeps the tax of the invoice "%s" until the sum changes',
    (Description) => {
      const form = open();
      const order = { NdsTypeId: '1', Description };
      form.amount.setValue(1200);
      form.purpose.vat.setValue('2');
      form.purpose.text.setValue(order.Description);
      expect(form.toModel()).toMatchObject(order);
      form.purpose.text.OnBlur.next(undefined);
      form.purpose.vat.setValue('1');
      form.amount.setValue(1200);
      expect(form.toModel()).toMatchObject(order);
      form.amount.setValue(600);
      expect(form.toModel()?.Description).toBe('Аренда, В том числе НДС 20% 100.00 р.');
    },
  );

  it.each([
    ['Товар с НДС 20%. В том числе НДС 20% 50.00 р.', 'Товар с НДС 20%. В том числе НДС 20% 200.00 р.'],
    [
      'В т.ч. НДС 20% 50.00 по счету с НДС (20%) № 7',
      'В том числе НДС 20% 200.00 р. по счету с НДС (20%) № 7',
    ],
  ])('that names the rate twice, "%s", tells the tax of the new sum', (purpose, result) => {
    expect(changeSum(purpose)).toBe(result);
  });

  it.each([
    'Товар, в т.ч. НДС 20% 200.00, НДС 10% 50.00',
    'Товар, в т.ч. НДС 20% и НДС 10%',
    'Товар, в т.ч. НДС 20% 200.00, доставка, в т.ч. НДС 20% 50.00',
    'Товар, в т.ч. НДС 20% 200.00, аванс, НДС 16,67% 50.00',
    'Товар, в т.ч. НДС 20%. Всего с НДС 20% - 200.00',
  ])('keeps the taxes of "%s", which the sum alone does not tell', (purpose) => {
    expect(changeSum(purpose)).toBe(purpose);
  });

  it('has one sentence about VAT when the first kind is chosen after it', () => {
    const form = open();
    form.purpose.text.setValue('Аренда, в т.ч. НДС 20%');
    form.purpose.vat.setValue('1');
    expect(form.toModel()?.Description).toBe('Аренда, в т.ч. НДС 20%');
  });

  it.each([
    ['follows an emptied one', ['Аренда', '', 'Товар'], 'Товар В том числе НДС 20% 200.00 р.'],
    ['is written over another', ['Счет 17', 'Счет 18'], 'Счет 18 В том числе НДС 20% 200.00 р.'],
    ['has lost the tax by hand', ['Счет 17', 'Счет 1', 'Счет 18'], 'Счет 18'],
  ])('that %s tells the tax only if the user wants it', (_, purposes, result) => {
    const form = open();
    form.amount.setValue(1200);
    form.purpose.vat.setValue('1');
    for (const purpose of purposes) {
      form.purpose.text.setValue(purpose);
      form.purpose.text.OnBlur.next(undefined);
    }
    expect(form.purpose.text.CurrentValue).toBe(result);
  });

  it.each<[string, (fields: PurposeFields) => void]>([
    ['a tax', ({ vat }) => vat.setValue('1')],
    ['the room for a currency operation', (purpose) => purpose.setOperation('10100')],
  ])('that is too long with %s says so at once', (_, add) => {
    const form = open();
    const { Control } = form.purpose.text;
    form.fromModel(
      Object.assign(new PaymentOrderModelBase(), { Amount: 1200, Description: 'А'.repeat(200) }),
    );
    expect([Control.valid, Control.touched]).toEqual([true, false]);
    add(form.purpose);
    expect([Control.valid, Control.touched]).toEqual([false, true]);
  });

  it('is missing while it holds only blanks, also when the tax is chosen', () => {
    const form = open();
    form.purpose.text.setValue('  ');
    form.purpose.vat.setValue('2');
    expect(form.purpose.text.Control.errors).toEqual({ required: true });
  });

  describe.each<[string, FormKind]>([
    ['a company', UL],
    ['the budget', NALOG],
  ])('of a payment to %s', (_, kind) => {
    const fill = (Description: string, NdsTypeId?: string) => {
      const form = open(kind);
      form.fromModel(Object.assign(new PaymentOrderModelBase(), { Amount: 1200, Description, NdsTypeId }));
      return form;
    };

    it.each([
      'Аренда, в т.ч. НДС 22% - 216,39 руб.',
      'Аренда, в том числе НДС 22%',
      'Возврат займа. без ндс',
      'Уплата НДС за март',
    ])('leaves "%s" alone, until the user chooses a kind of VAT', (purpose) => {
      const form = fill(purpose, '2');
      form.amount.setValue(600);
      form.purpose.text.OnBlur.next(undefined);
      expect(form.toModel()).toMatchObject({ NdsTypeId: '2', Description: purpose });
      form.purpose.vat.setValue('1');
      expect(form.toModel()?.Description).toMatch(/В том числе НДС 20% 100\.00 р\.$/);
    });

    it('that has a company with VAT in its name still tells the tax', () => {
      const form = fill('Услуги ООО "ГЛАВНДС"', '1');
      form.amount.setValue(600);
      expect(form.toModel()?.Description).toBe('Услуги ООО "ГЛАВНДС" В том числе НДС 20% 100.00 р.');
    });

    it('gives an imported payment its kind of VAT, and loses no word', () => {
      const Description = 'Аренда, в том числе НДС 20% 200-00, по договору 7';
      expect(fill(Description).toModel()).toMatchObject({ NdsTypeId: '1', Description });
    });

    it('has one sentence about VAT, whatever the user chose before they wrote it', () => {
      const form = open(kind);
      form.amount.setValue(1200);
      form.purpose.vat.setValue('1');
      form.purpose.text.setValue('Аренда, в т.ч. НДС 22%');
      expect(form.toModel()?.Description).toBe('Аренда, в т.ч. НДС 22%');
      form.purpose.text.setValue('Аренда, НДС не облагается');
      form.purpose.text.OnBlur.next(undefined);
      expect(form.toModel()).toMatchObject({ NdsTypeId: '2', Description: 'Аренда, НДС не облагается' });
    });
  });

  describe('of a payment to the budget', () => {
    const rent = 'Аренда В том числе НДС 20% 200.00 р.';

    it('says that taxes have no VAT', () => {
      const form = open(NALOG);
      form.amount.setValue(1200);
      form.purpose.text.setValue('Пошлина');
      expect(form.toModel()).toMatchObject({ NdsTypeId: '2', Description: 'Пошлина НДС не облагается' });
    });

    it('keeps the VAT of an institution that turns out to belong to the state, there and back', () => {
      const ruble = open();
      ruble.amount.setValue(1200);
      ruble.purpose.text.setValue('Аренда');
      ruble.purpose.vat.setValue('1');
      const budget = open(NALOG);
      budget.fromModel(ruble.toOtherForm(NALOG));
      expect(budget.toModel()).toMatchObject({ NdsTypeId: '1', Description: rent });
      const back = open();
      back.fromModel(budget.toOtherForm(UL));
      expect(back.toModel()).toMatchObject({ NdsTypeId: '1', Description: rent });
    });

    it.each([
      [rent, '1', 'Аренда В том числе НДС 20% 400.00 р.'],
      ['Пошлина НДС не облагается', '2', 'Пошлина НДС не облагается'],
    ])('"%s" tells the kind of VAT when it is opened again', (Description, NdsTypeId, changed) => {
      const form = open(NALOG);
      form.fromModel(
        Object.assign(new PaymentOrderModelBase(), { Amount: 1200, Description, NdsTypeId: '2' }),
      );
      expect(form.toModel()).toMatchObject({ NdsTypeId, Description });
      form.amount.setValue(2400);
      expect(form.toModel()).toMatchObject({ NdsTypeId, Description: changed });
    });

    it.each([true, false])('has the VAT that the user writes, its list shown: %s', (showNdsInBudgetForm) => {
      PaymentFormSettings.setOptions({ form: { ...settings, showNdsInBudgetForm } });
      const form = open(NALOG);
      const write = (purpose: string) => {
        form.purpose.text.setValue(purpose);
        form.purpose.text.OnBlur.next(undefined);
      };
      form.amount.setValue(600);
      write('Аренда, в том числе НДС 20% 100.00');
      form.amount.setValue(1200);
      expect(form.toModel()).toMatchObject({
        NdsTypeId: '1',
        Description: 'Аренда, В том числе НДС 20% 200.00 р.',
      });
      write('Пошлина');
      expect(form.toModel()).toMatchObject({ NdsTypeId: '2', Description: 'Пошлина НДС не облагается' });
    });
  });

  it('keeps a currency operation that the user wrote into it', () => {
    const form = open();
    form.fromModel(Object.assign(new PaymentOrderModelBase(), { Description: '{VO10100} Товар' }));
    expect(form.toModel()?.Description).toBe('{VO10100} Товар');
  });

  it('leaves room for what the bank adds', () => {
    const form = open();
    form.purpose.text.setValue('я'.repeat(200));
    expect(form.purpose.text.Control.valid).toBe(true);
    form.destination.account.setValue(abroad);
    form.operation.setValue('10100');
    expect(form.purpose.text.Control.valid).toBe(false);
    form.destination.account.setValue(forestAccount);
    expect(form.purpose.text.Control.valid).toBe(true);
  });
});

describe('a payment for somebody else', () => {
  function fillThirdParty(form: TransferPaymentOrderFormModel): void {
    form.purpose.text.setValue('Штраф');
    form.thirdParty!.enabled.setValue(true);
    form.payee.requisites.setFormValue('Stat', '13');
    form.thirdParty!.name.setValue('Петров\n«Пётр» ');
    form.thirdParty!.inn.setValue('771943021801');
  }

  it('names them as the payer, and the company in the purpose', () => {
    const form = open(NALOG);
    fillThirdParty(form);
    expect(form.toModel()).toMatchObject({
      Inn: '771943021801',
      Kpp: '0',
      PayNalogCorr: true,
      Description: '7702001884//770201001//Петров "Пётр"//Штраф',
    });
  });

  it('can be taken back', () => {
    const form = open(NALOG);
    fillThirdParty(form);
    form.thirdParty!.enabled.setValue(false);
    form.payee.requisites.setFormValue('Stat', '01');
    expect(form.thirdParty!.controls.every(({ Control }) => Control.valid || Control.disabled)).toBe(true);
    expect(form.toModel()).toMatchObject({ Inn: '7702001884', Kpp: '770201001', PayNalogCorr: false });
    expect(form.toModel()?.Description).toMatch(/^Штраф/);
  });

  it.each([
    ['7702001884//770201001//Петров//Штраф // срочно', 'Петров', 'Штраф // срочно'],
    ['7702001884//7702AB001//Петров//Штраф', 'Петров', 'Штраф'],
    ['7702001884//770201001//Петров\nПётр//Штраф', 'Петров\nПётр', 'Штраф'],
    ['Штраф', '', 'Штраф'],
  ])('with the purpose "%s" is read as "%s", "%s"', (Description, name, purpose) => {
    const form = open(NALOG);
    form.fromModel(
      Object.assign(new PaymentOrderModelBase(), {
        Description,
        PayNalogCorr: true,
        Inn: '771943021801',
        NdsTypeId: '2',
      }),
    );
    expect([form.thirdParty!.name.CurrentValue, form.purpose.text.CurrentValue]).toEqual([name, purpose]);
  });

  it('becomes one of the company in the form for rubles', () => {
    const budget = open(NALOG);
    fillThirdParty(budget);
    const ruble = open();
    ruble.fromModel(budget.toOtherForm(UL));
    expect(ruble.toModel()).toMatchObject({
      Inn: '7702001884',
      Description: 'Штраф',
      PayNalogCorr: false,
      CorrType: UL,
    });
  });
});

it('is sent as usual by the form for taxes, whatever was chosen in the one for rubles', () => {
  const [ruble, budget] = [open(), open(NALOG)];
  ruble.sending.type.setValue('4');
  ruble.sending.priority.setValue('3');
  budget.fromModel(ruble.toOtherForm(NALOG));
  expect(budget.toModel()).toMatchObject({ Sendtype: '1', Urgenttype: '5' });
});

it('pays from a credit that is still to come if there is no other', () => {
  const form = open();
  form.credits.enabled.setValue(true);
  expect(form.toModel()?.CreditContractNum).toBe('not null');
  form.credits.enabled.setValue(false);
  expect(form.toModel()?.CreditContractNum).toBe('');
});

it.each([
  ['1', '79161234567'],
  ['0', undefined],
])('sends the payee a message only from accounts with SMS informing (%s)', (smsInformOn, phone) => {
  const form = open(UL, {}, [new AccountModel({ id: '7', currency: 'RUR', smsInformOn })]);
  form.notice.enabled.setValue(true);
  form.notice.phone.setValue('79161234567');
  form.notice.email.setValue('a@b.ru');
  expect(form.toModel()).toMatchObject({ NotifyReceiverPhone: phone, NotifyReceiverEmail: 'a@b.ru' });
});

it('keeps the codes of an order when their lists did not come', () => {
  const form = open(UL, { priorities: [], sendTypes: [], revenueTypes: [] });
  expect(form.toModel()).toMatchObject({ Urgenttype: '5', Sendtype: '1' });
  const codes = { Urgenttype: '3', Sendtype: '4', RevenueTypeCode: '2' };
  form.fromModel(Object.assign(new PaymentOrderModelBase(), codes));
  expect(form.toModel()).toMatchObject(codes);
});

it('warns of more than there is, and lets it pass', () => {
  const { amount } = open();
  amount.setValue(500.01);
  expect([amount.Control.valid, amount.IsAmountOverlimit]).toEqual([true, true]);
  expect(amount.MaxAmountWarning).toContain('недостаточно средств');
});

it('refuses a date that the bank refuses, in the field for it', () => {
  const form = open();
  form.sending.date.setValue(new Date(Date.now() - 5 * 86_400_000));
  expect(form.sending.date.Control.errors).not.toBeNull();
});

it('keeps the number of an order that is changed', () => {
  const form = open();
  form.fromModel(Object.assign(new PaymentOrderModelBase(), { DocNumber: '17' }));
  expect(form.toModel()?.toDto()['docNumber']).toBe('17');
});

it('asks people for their own names when their template is paid', () => {
  const form = open();
  const order = new PaymentOrderModelBase();
  order.fromDto({
    corrType: 'FL',
    corrFullname: 'Петров Пётр',
    corrFirstname: 'Петров',
    corrSecondname: 'Пётр',
  });
  form.fromTemplate({ Id: '3', DocumentDetail: order } as never);
  form.payee.requisites.setFormValue('Firstname', 'Иванов');
  expect([form.ContragentType, form.toModel()?.Contragent.Fullname]).toEqual([FL, 'Иванов Пётр']);
});
