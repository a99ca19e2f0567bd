import { groupByKey, sumByCurrency } from '@/core/utilities';
import type { AmountValue } from '@/core/utilities';
import { CreditModel } from '../models/credit-model';
import type { ProductBaseModel } from '../models/product-base-model';
import type { ProductListModel } from '../models/product-list-model';
import { ProductViewModel } from '../views/product-view-model';
import type { ProductMonth } from '../views/product-view-model';

const groupTable: readonly { caption: string; takes: (product: ProductBaseModel) => boolean }[] = [
  { caption: 'Расчетные счета', takes: (product) => product.GroupName === 'account' && !product.IsCurrency },
  { caption: 'Валютные счета', takes: (product) => product.GroupName === 'account' && product.IsCurrency },
  { caption: 'Кредиты', takes: (product) => product.GroupName === 'credit' },
  { caption: 'Депозиты', takes: (product) => product.GroupName === 'deposit' },
  { caption: 'Кредитные Линии', takes: (product) => product.GroupName === 'creditline' },
];

/** Plates under one caption. */
export class ProductGroupModel {
  constructor(
    readonly Caption: string,
    readonly Products: readonly ProductViewModel[],
  ) {}

  /** A payment of one of the credits is overdue. */
  get HasOutstanding(): boolean {
    return this.Products.some(({ Model }) => Model instanceof CreditModel && Model.IsOutstanding);
  }
}

/** A company's products sorted into groups. */
export class ProductPlatesModel {
  readonly Products: readonly ProductViewModel[];
  readonly Groups: readonly ProductGroupModel[];
  /** Few products need no captions. */
  readonly HasCaptions: boolean;
  /** The first products, and those after them. */
  readonly VisibleProducts: readonly ProductViewModel[];
  readonly AdditionalProducts: readonly ProductViewModel[];
  readonly BalanceAmountSums: readonly AmountValue[];
  /** How many accounts are arrested or have documents waiting for money. */
  readonly CountArrests: number;

  constructor(
    readonly List: ProductListModel,
    visibleCount = 4,
  ) {
    const products = List.AllProducts.filter((product) => !standsElsewhere(product)).map(
      (product) => new ProductViewModel(product),
    );
    this.Products = products;
    this.HasCaptions = products.length > 2;
    this.Groups = groupTable
      .map(
        ({ caption, takes }) =>
          new ProductGroupModel(caption, byCurrency(products.filter(({ Model }) => takes(Model)))),
      )
      .filter(({ Products }) => Products.length);
    this.VisibleProducts = products.slice(0, visibleCount);
    this.AdditionalProducts = products.slice(visibleCount);
    this.BalanceAmountSums = sumByCurrency(products.flatMap(({ Balance }) => Balance ?? []));
    this.CountArrests = products.filter(({ Arrests, CardFile }) => Arrests || CardFile).length;
  }

  get ProductHistories(): ProductMonth[] {
    return this.Products.flatMap(({ History }) => History ?? []);
  }

  /** Gives each product the summary of its month. */
  setHistory(summarize: (product: ProductBaseModel) => ProductMonth): void {
    this.Products.forEach((product) => (product.History = summarize(product.Model)));
  }
}

/** Overdrafts stand on the plate of their account, tranches on the page of their credit line. */
function standsElsewhere(product: ProductBaseModel): boolean {
  return (
    product instanceof CreditModel && (product.IsTranche || !!product.Account?.Overdrafts.includes(product))
  );
}

function byCurrency(products: readonly ProductViewModel[]): ProductViewModel[] {
  return groupByKey(products, ({ Model }) => Model.Currency).flatMap(({ Values }) => Values);
}
