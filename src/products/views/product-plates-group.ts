import { newGuid, sumByCurrency } from '@/core/utilities';
import type { AmountValue } from '@/core/utilities';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductType } from '../models/product-type';
import { ProductViewModel } from './product-view-model';

const titles: Partial<Record<ProductType, string>> = {
  [ProductType.Account]: 'Счета',
  [ProductType.Card]: 'Карты',
  [ProductType.Credit]: 'Кредиты',
  [ProductType.Deposit]: 'Вклады',
};

/** The products of one kind with their totals, as a group of a table. */
export class ProductPlatesGroup {
  readonly GroupId = newGuid();
  /** One total for each currency, as `SummNextCreditPayment`. */
  readonly Balances: readonly AmountValue[];
  readonly CreditProducts: readonly ProductViewModel[];
  readonly SummNextCreditPayment: readonly AmountValue[];
  /** A payment of one of the credits is overdue. */
  readonly IsNotify: boolean;
  Opened = false;

  constructor(
    readonly Type: ProductType,
    readonly Items: readonly ProductBaseModel[] = [],
    readonly Title = titles[Type] ?? '',
  ) {
    const products = Items.map((product) => new ProductViewModel(product));
    this.Balances = sumByCurrency(products.flatMap(({ Balance }) => Balance ?? []));
    this.CreditProducts = products.filter(({ IsCredit }) => IsCredit);
    this.SummNextCreditPayment = sumByCurrency(
      products.flatMap(({ NextCreditPayment }) => NextCreditPayment?.Amount ?? []),
    );
    this.IsNotify = products.some(({ CreditInformation }) => (CreditInformation?.OutstandingAmount ?? 0) > 0);
  }
}
