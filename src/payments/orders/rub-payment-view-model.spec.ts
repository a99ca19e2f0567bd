import { PaymentOrderModelBase } from './payment-order-model';
import { RubPaymentViewModel } from './rub-payment-view-model';

function view(record: object): RubPaymentViewModel {
  const order = new PaymentOrderModelBase();
  order.fromDto({
    status: 'new',
    signStatus: '0',
    actions: ['create', 'create_template', 'view'],
    ...record,
  });
  return new RubPaymentViewModel(order);
}

it('names the payee, not the payer', () =>
  expect(view({ fullname: 'ООО "Мы"', corrFullname: 'ООО "Лес"' }).ContragentFullname).toBe('ООО "Лес"'));

it.each([
  [undefined, ['create', 'create_template']],
  ['7', ['create']],
])('of template %s offers %j', (originTemplateId, actions) =>
  expect(view({ originTemplateId }).Actions.map(({ Action }) => Action)).toEqual(actions),
);
