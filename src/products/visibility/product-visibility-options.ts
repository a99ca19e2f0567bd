import type { ProductBaseModel } from '../models/product-base-model';
import { listNames } from '../models/product-list-model';

type KindFlags = Readonly<Record<'Accounts' | 'Cards' | 'Credits' | 'Deposits', boolean>>;
type Choices = Pick<ProductVisibilityOptions, 'HiddenProductIds' | 'ShowHidden' | 'GroupExpanded'>;

const allOff: KindFlags = { Accounts: false, Cards: false, Credits: false, Deposits: false };

/** Which products a user has hidden. */
export class ProductVisibilityOptions {
  readonly HiddenProductIds: readonly string[];
  /** The hidden products of a kind are shown all the same. */
  readonly ShowHidden: KindFlags;
  readonly GroupExpanded: KindFlags;

  constructor({ HiddenProductIds, ShowHidden, GroupExpanded }: Partial<Choices> = {}) {
    this.HiddenProductIds = Array.isArray(HiddenProductIds) ? HiddenProductIds.map(String) : [];
    this.ShowHidden = { ...allOff, ...ShowHidden };
    this.GroupExpanded = { ...allOff, ...GroupExpanded };
  }

  with(changes: Partial<Choices>): ProductVisibilityOptions {
    const { HiddenProductIds, ShowHidden, GroupExpanded } = this;
    return new ProductVisibilityOptions({ HiddenProductIds, ShowHidden, GroupExpanded, ...changes });
  }

  /** The products to show; credit lines can't be hidden. */
  filterProducts<Product extends ProductBaseModel>(products: readonly Product[]): Product[] {
    return products.filter(({ Id, ProductType }) => {
      const kind = listNames[ProductType];
      return kind === 'CreditLines' || this.ShowHidden[kind] || !this.HiddenProductIds.includes(Id);
    });
  }
}
