import { PaymentOrderModelBase } from '@/payments/orders';
import { describeResult } from './template-result';

it('leaves no requisite empty, such as the KPP that a sole trader lacks', () => {
  const payment = new PaymentOrderModelBase();
  payment.fromDto({ corrInn: '771943021800' });
  const requisites = describeResult(undefined, payment)?.details.at(-1)?.rows;
  expect(requisites?.find(({ Title }) => Title === 'КПП')?.text).toBe('Нет информации');
});
