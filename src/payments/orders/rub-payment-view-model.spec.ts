/*
 * Checks which buttons the view of a ruble order keeps, and which names, words and amount the view
 * of a template takes from its order; each order is built from a raw record through `fromDto`.
 */
import { TemplateModel } from '../templates';
import { PaymentOrderModelBase } from './payment-order-model';
import { RubPaymentViewModel } from './rub-payment-view-model';

function orderOf(record: object): PaymentOrderModelBase {
  const order = new PaymentOrderModelBase();
  order.fromDto(record);
  return order;
}

it.each([
  [undefined, ['print', 'create_template']],
  ['3', ['print']],
])('offers for an order from template %s: %s', (originTemplateId, offered) => {
  // The constructor itself removes only 'create_template', and only for an order with a template;
  // the codes 'unknown' and 'import' have to drop out in `prepareData`.
  const order = orderOf({ originTemplateId, actions: ['print', 'unknown', 'import', 'create_template'] });
  expect(new RubPaymentViewModel(order).Actions.map(({ Action }) => Action)).toEqual(offered);
});

it("names a template's payee, not the company that pays", () => {
  const template = new TemplateModel({ name: 'Аренда' });
  template.DocumentDetail = orderOf({
    fullname: 'Мы',
    corrFullname: 'Лес',
    amount: '5',
    description: 'За май',
  });
  expect(RubPaymentViewModel.fromTemplate(template)).toMatchObject({
    ContragentFullname: 'Лес',
    TemplateName: 'Аренда',
    TemplateDescription: 'За май',
    TemplateAmount: 5,
  });
});
