import { sortByProps } from '@/core/utilities';
import type { PaymentOrderModelBase } from '../orders';

/** The last order to whoever has this INN. */
export function findLastOrder(
  orders: readonly PaymentOrderModelBase[],
  inn?: string,
): PaymentOrderModelBase | undefined {
  return sortByProps(
    orders.filter(({ Contragent }) => inn && Contragent.Inn === inn),
    [{ prop: 'DocDate' }],
  ).at(-1);
}
