/*
 * Checks the classic form from the outside: each test opens a form with a prepared setup, fills it
 * by typed values or a saved order, and looks at the cells or at the model that comes out.
 * Together they cover the order's number, the two ways of showing a bank's accounts, and the
 * wording for salaries. The settings are applied once before the tests, as the salary test depends
 * on a prefix given there.
 */
import { BuiltInConfig, applySettings } from '@/core/settings';
import { ContragentType } from '@/documents';
import { accountOf, capital, directory, orderSetup, taxAccount, treasury } from '@/testing/payment-order';
import { RussianBankItem } from '@/user';
import type { FormKind } from '../forms';
import { PaymentOrderModelBase } from '../orders';
import { ClassicOrderFormModel } from './classic-order-form-model';

const { UL, NALOG } = ContragentType;

/**
 * `initialize` comes before anything else, so a test gets a form that is ready to be typed into or
 * loaded.
 */
function open(kind: FormKind, setup?: object): ClassicOrderFormModel {
  const form = new ClassicOrderFormModel();
  form.initialize(orderSetup(kind, setup));
  return form;
}

beforeAll(() => {
  applySettings(BuiltInConfig);
  // Accounts that begin with `40817` count as salary accounts here; the last test builds its
  // account from the same digits.
  applySettings({ paymentOrder: { form: { salaryAcc: ['40817'] } } });
});

it('keeps the typed number of the order when the payee changes', () => {
  const form = open(UL);
  form.requisites.number.setValue('41');
  // The payee changes in two ways, first by a pick from the directory and then by typing another
  // name. The number has to outlast both.
  form.payee.choose(directory[0]);
  form.payee.name!.setValue('Другой');
  expect(form.toModel()?.toDto()['docNumber']).toBe('41');
});

it("shows a bank with its region and its correspondent account, which the order doesn't name", () => {
  const bank = {
    bik: capital,
    name: 'Банк',
    corrAccount: '301',
    regionCode: '45',
    regionName: 'г.',
    place: 'Москва',
  };
  const form = open(UL, { banks: [new RussianBankItem(bank)] });
  form.destination.bik.setValue(capital);
  const { payeeBank, payeeBankAccount } = form.banks;
  // The bank has no list of accounts, so its `corrAccount` becomes the only item, under the value
  // `noRequest`. The cell holds that value while the order gets `undefined`.
  expect([payeeBank.CurrentValue, payeeBankAccount.CurrentValue]).toEqual(['Банк г. Москва', 'noRequest']);
  expect(form.toModel()?.CorrDirection.CorrBankRuAccId).toBeUndefined();
});

it("needs one of a treasury's accounts, and opens a saved order as it was", () => {
  const form = open(NALOG);
  form.destination.bik.setValue(treasury);
  // `control_15` is the cell for the payee bank's account. It is invalid here because several
  // accounts make it required and none is chosen yet.
  expect(form.ControlsInvalid.map(({ Name }) => Name)).toContain('control_15');
  expect(form.ControlsInvalid.map(({ Name }) => Name)).not.toContain('CorrBankCorrAccount');

  const saved = { docNumber: '17', corrAccNumber: taxAccount, corrBankBik: treasury, corrBankRuAccId: '2' };
  const period = { tax1: 'МС', tax2: '02', tax3: '2026' };
  const order = new PaymentOrderModelBase();
  order.fromDto({ ...saved, ...period });
  form.fromModel(order);
  // The values that went in are expected back, including the account `2`, which survives only if
  // the bank's accounts are listed before the choice is filled in.
  expect(form.toModel()?.toDto()).toMatchObject({ ...saved, ...period });
});

it('takes a payment to a salary account for a salary, unless a saved order says otherwise', () => {
  const corrAccNumber = accountOf('40817', capital);
  const typed = open(UL);
  typed.destination.account.setValue(corrAccNumber);
  // Nothing but the account was typed, so both the type and the description come from the form's
  // reaction to it.
  expect(typed.toModel()).toMatchObject({ Urgenttype: '3', Description: 'Перечисление средств #Зарплата#' });

  const [loaded, order] = [open(UL), new PaymentOrderModelBase()];
  order.fromDto({ corrAccNumber, description: 'Заём' });
  loaded.fromModel(order);
  // The saved order has an account with the same prefix, yet its own description has to stay and
  // the type is `5` instead of `3`.
  expect(loaded.toModel()).toMatchObject({ Urgenttype: '5', Description: 'Заём' });
});
