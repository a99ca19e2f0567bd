import { groupByKey } from '@/core/utilities';
import { CreditModel } from '../models/credit-model';
import type { ProductBaseModel } from '../models/product-base-model';
import type { ProductListModel } from '../models/product-list-model';
import { ProductViewModel } from './product-view-model';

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
  readonly Groups: readonly ProductGroupModel[];
  /** Few products need no captions. */
  readonly HasCaptions: boolean;

  constructor(readonly List: ProductListModel) {
    const products = List.AllProducts.filter((product) => !standsElsewhere(product));
    this.HasCaptions = products.length > 2;
    this.Groups = groupTable
      .map(({ caption, takes }) => new ProductGroupModel(caption, byCurrency(products.filter(takes))))
      .filter(({ Products }) => Products.length);
  }
}

/** Overdrafts stand on the plate of their account, tranches on the page of their credit line. */
function standsElsewhere(product: ProductBaseModel): boolean {
  return (
    product instanceof CreditModel && (product.IsTranche || !!product.Account?.Overdrafts.includes(product))
  );
}

function byCurrency(products: readonly ProductBaseModel[]): ProductViewModel[] {
  return groupByKey(products, ({ Currency }) => Currency).flatMap(({ Values }) =>
    Values.map((product) => new ProductViewModel(product)),
  );
}
