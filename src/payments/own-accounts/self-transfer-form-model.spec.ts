/*
 * Drives the form of a transfer between own accounts: `open` builds and initializes it, setters
 * choose the sides, and the controls or `toModel` show the outcome. The form listens to its own
 * controls, so one choice can also change the other side, both lists, the purpose, the priority
 * and the limits of the amount. The order of calls therefore matters within a test. The settings
 * are shared by the tests and set once before them.
 */
import { ContragentType, DocumentSettings, PaymentFormSettings } from '@/documents';
import { AccountModel, ProductDepositModel } from '@/products';
import { orderSetup } from '@/testing/payment-order';
import { DictionaryItem, NdsDictionaryItem, OrganizationModel } from '@/user';
import { PaymentOrderModelBase } from '../orders';
import { SelfTransferFormModel } from './self-transfer-form-model';

const account = (id: string, number: string) =>
  new AccountModel({ id, number, currency: 'RUR', balance: '500', bankingInformation: { bic: '044525881' } });

/**
 * The purposes below name an account by its last four digits, so these differ. The form tells an
 * account for salaries by its number, hence the other beginning of the third.
 */
const [first, second, salaries] = [
  account('1', '40702810000000001111'),
  account('2', '40702810000000002222'),
  account('3', '30232810000000003333'),
];

function open(...owned: (AccountModel | ProductDepositModel)[]): SelfTransferFormModel {
  const accounts = owned.filter((product) => product instanceof AccountModel);
  const form = new SelfTransferFormModel();
  // Keeps the account for salaries from paying; it stays in `ownAccounts`, so it can still be a
  // target.
  const products = accounts.filter(({ Id }) => Id !== '3');
  form.initialize({
    products,
    ownAccounts: accounts,
    deposits: owned.filter((product) => product instanceof ProductDepositModel),
    docSettings: new DocumentSettings(),
    organization: new OrganizationModel({ INN: '7702001884', fullName: 'ООО "Мы"' }),
    canSign: true,
    credits: [],
    creditlines: [],
    vatKinds: [new NdsDictionaryItem({ id: '4084', ndsRate: '0', ndsTemplate: 'НДС не облагается' })],
    revenueTypes: [new DictionaryItem({ code: '1' })],
  });
  return form;
}

const sides = ({ account, target }: SelfTransferFormModel) => [
  account.CurrentValue?.Id,
  target.CurrentValue?.Id,
];

// The form reads these both when it is initialized and at later choices. Without
// `useSalaryPayments` the kind of salary would stay disabled, and `noNdsInDescriptionSelf` keeps
// the VAT sentence out of the expected purposes.
beforeAll(() =>
  PaymentFormSettings.setOptions({
    form: {
      useSalaryPayments: true,
      useCorrTypeSelf: true,
      noNdsInDescriptionSelf: true,
      useDocDateInSimpleForm: true,
      showExecDocAmount: true,
      depositDescription: 'Взнос по договору %s от %S',
    },
  }),
);

it("leaves the other side's account out of each list, so that no target changes what pays", () => {
  // Takes three accounts: with two, only one source would be left, and `keepApart` then offers all
  // the payers again.
  const form = open(first, second, account('4', '40702810000000004444'));
  form.setAccId('1');
  form.setTgtId('2');
  const offered = [form.account, form.target].map(({ ListItems }) => ListItems.map(({ Id }) => Id).join());
  expect(offered).toEqual(['1,4', '2,4']);
  // Account 1 pays, so the target's list lacks it. `chooseTarget` searches that list alone, finds
  // nothing and leaves the choice as it was.
  form.setTgtId('1');
  expect(sides(form)).toEqual(['1', '2']);
});

it('sends the number of a transfer that is changed, and no credit that nobody chose', () => {
  const form = open(first, second);
  form.fromModel(Object.assign(new PaymentOrderModelBase(), { AccId: '1', CorrAccId: '2', DocNumber: '41' }));
  const { docNumber, creditContractNum } = form.toModel()!.toDto();
  expect([docNumber, creditContractNum]).toEqual(['41', undefined]);
});

describe('with two accounts left', () => {
  it.each([
    ['names both', { AccId: '2', CorrAccId: '1' }, ['2', '1']],
    ['is to pay a closed one', { AccId: '1', CorrAccId: '9' }, ['1', undefined]],
    ['is paid by a closed one', { AccId: '9', CorrAccId: '2' }, [undefined, '2']],
    ['names one by its number', { AccId: '1', CorrDirection: { CorrAccNumber: second.Number } }, ['1', '2']],
  ])('a document that %s brings no other account', (_, named, filled) => {
    const form = open(first, second);
    // On a new form this chooses account 2 as the target too, so the document meets two filled
    // sides. `fromModel` has to store the document before it clears the target, or `keepApart`
    // would choose the only account left again.
    form.setAccId('1');
    form.fromModel(Object.assign(new PaymentOrderModelBase(), named));
    expect(sides(form)).toEqual(filled);
    // The renewed list lacks account 2: a side that has it must keep it, and an empty side must
    // stay empty.
    form.renewProducts([new AccountModel({ id: '1', currency: 'RUR', balance: '7' })]);
    expect(sides(form)).toEqual(filled);
  });

  it.each([
    ['Перевод со счёта *1111 на счёт *9999', 'Перевод со счёта *1111 на счёт *2222'],
    ['На аренду со счёта *1111', 'На аренду со счёта *1111'],
  ])('the purpose "%s" becomes "%s" when the user has chosen another one', (Description, purpose) => {
    const form = open(first, second);
    form.fromModel(Object.assign(new PaymentOrderModelBase(), { AccId: '1', CorrAccId: '9', Description }));
    expect(form.purpose.CurrentValue).toBe(Description);
    // `fromModel` remembers a purpose in the form's own wording as `ownPurpose`, so this choice
    // may rewrite *9999 to *2222. Other words don't equal `ownPurpose` and stay.
    form.setTgtId('2');
    expect(form.purpose.CurrentValue).toBe(purpose);
  });

  it('a closed one leaves neither the money nor the rules of the account that was offered', () => {
    const form = open(first, salaries);
    // There is one account to pay from and one other to be paid, so both are chosen at once. The
    // 500 is the balance of the first, and the second enables the kind of salary.
    expect([form.amount.MaxAmount, form.salaryKind.Disabled]).toEqual([500, false]);
    form.fromModel(Object.assign(new PaymentOrderModelBase(), { AccId: '8', CorrAccId: '9' }));
    expect([form.amount.MaxAmount, form.salaryKind.Disabled]).toEqual([undefined, true]);
    // With no document open any more, `keepApart` may choose the only accounts by itself again.
    form.reset();
    expect(sides(form)).toEqual(['1', '3']);
  });
});

it('turns a transfer between the only two accounts round when the other one is to pay', () => {
  const form = open(first, second);
  expect(sides(form)).toEqual([undefined, undefined]);
  form.setAccId('1');
  expect(sides(form)).toEqual(['1', '2']);
  // For a moment account 2 is on both sides. `keepApart` sees the equal ids and moves the target,
  // not the payer, to the only account left.
  form.setAccId('2');
  expect(sides(form)).toEqual(['2', '1']);
});

it("describes the transfer until the user does, and leaves the user's words", () => {
  const form = open(first, second);
  form.setAccId('1');
  expect(form.purpose.CurrentValue).toBe('Перевод со счёта *1111 на счёт *2222');
  form.setAccId('2');
  expect(form.purpose.CurrentValue).toBe('Перевод со счёта *2222 на счёт *1111');
  // From here the text differs from `ownPurpose`, so `describe` leaves it alone when the sides
  // change.
  form.purpose.setValue('На аренду');
  form.setAccId('1');
  expect(form.purpose.CurrentValue).toBe('На аренду');
});

it('opens with the money that the bank sends with the form, however old the lists of products are', () => {
  const form = new SelfTransferFormModel();
  const now = new AccountModel({ id: '2', currency: 'RUR', balance: '7' });
  // Account 2 comes with a balance of 500 in `ownAccounts` and of 7 in `products`; the targets are
  // renewed from `products`, so 7 wins.
  form.initialize(orderSetup(ContragentType.UL, { products: [first, now], ownAccounts: [first, second] }));
  form.setAccId('1');
  expect(form.target.CurrentValue?.Balance).toBe(7);
});

it('shows the money that both accounts have by now, and keeps what was typed', () => {
  const form = open(first, second);
  form.setAccId('1');
  form.purpose.setValue('На аренду');
  form.renewProducts(['1', '2'].map((id) => new AccountModel({ id, currency: 'RUR', balance: `${id}000` })));
  const { account: source, target } = form;
  expect([source, target].map(({ CurrentValue }) => CurrentValue?.Balance)).toEqual([1000, 2000]);
  // The chosen item and the items of the list are renewed separately, so each needs its own check.
  expect(target.ListItems.map(({ Balance }) => Balance)).toEqual([2000]);
  expect(form.purpose.CurrentValue).toBe('На аренду');
});

it('pays salaries with their own priority, and nothing else', () => {
  const form = open(first, second, salaries);
  const order = () => form.toModel()!;
  form.setAccId('1');
  form.setTgtId('3');
  // The account for salaries enables the kind, which is required and so not valid until one is
  // chosen.
  expect([form.salaryKind.Disabled, form.salaryKind.Control.valid]).toEqual([false, false]);
  form.salaryKind.setValue('Зарплата');
  expect([order().Description, order().Urgenttype]).toEqual(['Перечисление средств #Зарплата#', '3']);
  form.salaryKind.setValue('Аванс');
  expect([order().Description, order().Urgenttype]).toEqual(['Перечисление средств #Аванс#', '5']);
  form.salaryKind.setValue('Зарплата');
  // Leaving the account for salaries clears the kind and restores the usual priority. The purpose
  // is rewritten because it speaks of a salary.
  form.setTgtId('2');
  expect([order().Description, order().Urgenttype]).toEqual(['Перевод со счёта *1111 на счёт *2222', '5']);
});

it('opens a salary as it was', () => {
  const form = open(first, second, salaries);
  const stored = new PaymentOrderModelBase();
  const Description = 'Перечисление средств #Зарплата# за март';
  Object.assign(stored, { AccId: '1', CorrAccId: '3', Amount: 5, Description, Urgenttype: '3' });
  // Choosing account 3 enables the kind and resets the priority, so `fromModel` restores the
  // stored priority only after that, and after the kind.
  form.fromModel(stored);
  expect(form.salaryKind.CurrentValue).toBe('Зарплата');
  expect(form.toModel()).toMatchObject({ Description, Urgenttype: '3', CorrAccId: '3', AccId: '1' });
  // `salaryPurpose` gets the current text as well as the kind, so only the word between the #
  // signs changes and "за март" stays.
  form.salaryKind.setValue('Премия');
  expect(form.purpose.CurrentValue).toBe('Перечисление средств #Премия# за март');
  form.setTgtId('2');
  expect(form.purpose.CurrentValue).toBe('Перевод со счёта *1111 на счёт *2222');
});

it('names the company as the payee, and its account by the id', () => {
  const form = open(first, second);
  form.setAccId('1');
  // The id is sent because `useCorrTypeSelf` is on; otherwise the type would be UL and `CorrAccId`
  // undefined. The VAT kind is the one in the setup with a rate of 0 and a text.
  expect(form.toModel()).toMatchObject({
    CorrType: ContragentType.SELF,
    CorrAccId: '2',
    NdsTypeId: '4084',
    Contragent: { Inn: '7702001884', Fullname: 'ООО "Мы"' },
  });
});

describe('a transfer to a deposit', () => {
  /** It may hold 1000 at most. */
  const deposit = (more: object) =>
    new ProductDepositModel({
      id: '9',
      currency: 'RUR',
      originalAmount: '500',
      maxAmountAfterReplenishment: '2',
      minimumAmount: '100',
      ...more,
    });

  // The room is the original amount times the factor, less the balance: 500 × 2 − 600 = 400, so
  // 401 fails, and 50 is below the minimum of 100. A balance of 950 leaves 50, less than the
  // minimum, so no amount fits. A factor of 0 counts as full, while a missing one sets no upper
  // limit.
  it.each([
    [{ balance: '600' }, [100, 400], 'Максимальная сумма перевода 400 рублей'],
    [{ balance: '950' }, [], 'Максимальная сумма перевода 50 рублей'],
    [{ balance: '1000' }, [], 'Максимальная сумма перевода 0 рублей'],
    [{ maxAmountAfterReplenishment: '0' }, [], 'Максимальная сумма перевода 0 рублей'],
    [{ originalAmount: '2500.25' }, [100, 400, 401], 'Максимальная сумма перевода 5\u00a0000,5 рублей'],
    [{ maxAmountAfterReplenishment: undefined }, [100, 400, 401], ''],
  ])('with %j takes %j, and no limit stays after it', (more, allowed, hint) => {
    const form = open(first, second, deposit(more));
    const amounts = [50, 100, 400, 401];
    // The amount is set before its validity is read, and under the target of that moment, so the
    // same function serves before and after the change of target.
    const taken = () => amounts.filter((amount) => (form.setAmount(amount), form.amount.Control.valid));
    form.setTgtId('9');
    expect([taken(), form.amount.Hint]).toEqual([allowed, hint]);
    form.setTgtId('2');
    expect([taken(), form.amount.Hint, form.amount.Readonly]).toEqual([amounts, '', false]);
  });

  it('names its contract, but only while it is the target', () => {
    // The `depositDescription` setting takes the contract number for %s and the opening date, as
    // 03.02.2026, for %S.
    const form = open(first, second, deposit({ contractNumber: 'Д-1', openDate: '2026-02-03' }));
    form.setAccId('1');
    form.setTgtId('9');
    expect(form.toModel()).toMatchObject({
      CorrAccId: '9',
      Description: 'Взнос по договору Д-1 от 03.02.2026',
    });
    form.setTgtId('2');
    expect(form.purpose.CurrentValue).toBe('Перевод со счёта *1111 на счёт *2222');
  });
});

it('opens a transfer with a withheld amount and a consent as it was saved', () => {
  // The end of the description repeats `execDocAmount`, 10.5 written as 10-50. The form holds the
  // purpose without this mark and writes it again into the order, so the text must come back with
  // it exactly once.
  const saved = {
    description: 'Премия //ВЗС//10-50//',
    revenueTypeCode: '1',
    execDocAmount: 10.5,
    acceptCli: 'true',
  };
  const [form, order] = [open(first, second), new PaymentOrderModelBase()];
  order.fromDto({ accId: '1', corrAccId: '2', ...saved });
  form.fromModel(order);
  expect(form.toModel()?.toDto()).toMatchObject(saved);
});

it('is a new form again after a reset: editable, and with its own buttons', () => {
  const form = open(first, salaries);
  const state = () => [
    form.toModel()?.toDto(),
    form.ButtonModels,
    form.amount.Readonly,
    form.salaryKind.Disabled,
  ];
  const begun = state();
  // The kind changes the purpose and the priority, and the steps after it the amount, the id, the
  // buttons and the locks, so a reset that forgets one of those in `state` shows.
  form.salaryKind.setValue('Зарплата');
  form.setAmount(5);
  form.Id = '1';
  form.setButtonModel([]);
  form.setFormReadonly(true);
  form.reset();
  expect(state()).toEqual(begun);
});
