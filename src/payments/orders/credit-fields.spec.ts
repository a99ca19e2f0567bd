import { BuiltInConfig, applySettings } from '@/core/settings';
import { CreditLineModel, CreditModel } from '@/products';
import { OrganizationModel } from '@/user';
import { CreditFields } from './credit-fields';

it.each([
  ['its contract', { contractNumber: 'КЛ-1' }, 'КЛ-1'],
  ['its id when the bank tells no contract', {}, '9'],
])('names a credit line by %s, and knows it again', (_, contract, name) => {
  applySettings(BuiltInConfig);
  const line = new CreditLineModel({ id: '9', creditLineType: 'Возобновляемая', ...contract });
  const setup = {
    organization: new OrganizationModel({ paymentByCredit: 'true' }),
    credits: [],
    creditlines: [line],
  };
  const fields = new CreditFields(setup);
  fields.enabled.setValue(true);
  fields.credit.setValue(fields.credit.ListItems[0]);
  expect(fields.contract).toBe(name);

  const later = new CreditFields(setup);
  later.fill(name);
  expect(later.credit.CurrentValue).toMatchObject({ Id: '9', Currency: 'RUB' });
});

it('shows of a credit what can still be drawn, not the debt', () => {
  applySettings(BuiltInConfig);
  const { credit } = new CreditFields({
    organization: new OrganizationModel({ paymentByCredit: 'true' }),
    credits: [new CreditModel({ id: '9', balance: '300', creditCurrentLimit: '700', currency: 'RUR' })],
    creditlines: [],
  });
  expect(credit.ListItems[0].Balance).toBe(700);
});

it.each([
  ['without the credits', { credits: undefined }, true, 'список кредитов не загрузился'],
  ['without the credit lines', { creditlines: undefined }, true, 'список кредитов не загрузился'],
  ['to a company that may not pay so', { organization: new OrganizationModel({}) }, true, 'недоступна'],
  ['where the bank takes no such payments', {}, false, 'недоступна'],
])('offers no credit %s, and stops an order that one pays', (_, setup, usePaymentByCredit, reason) => {
  applySettings(BuiltInConfig);
  applySettings({ paymentOrder: { form: { usePaymentByCredit } } });
  const organization = new OrganizationModel({ paymentByCredit: 'true' });
  const fields = new CreditFields({ organization, credits: [], creditlines: [], ...setup });
  fields.fill('');
  expect(fields.controls).toEqual([]);
  expect(() => fields.fill('КЛ-1')).toThrow(
    expect.objectContaining({ ErrorText: expect.stringContaining(reason) as string }) as Error,
  );
});
