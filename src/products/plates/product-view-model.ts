import { AmountValue } from '@/core/utilities';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductType } from '../models/product-type';

const unnamed: Partial<Record<ProductType, string>> = {
  [ProductType.Account]: 'Счёт',
  [ProductType.Card]: 'Карта',
  [ProductType.Credit]: 'Кредит',
  [ProductType.CreditLine]: 'Кредитная линия',
};

/** A product as it is shown now. The product itself learns more as further answers come: make a new one then. */
export class ProductViewModel<Product extends ProductBaseModel = ProductBaseModel> {
  readonly Id: string;
  /** The user's own name for it, else the bank's. */
  readonly Title: string;
  readonly Balance?: AmountValue;
  readonly SmallNumber: string;

  constructor(readonly Model: Product) {
    this.Id = Model.Id;
    this.Title = Model.Title || (unnamed[Model.ProductType] ?? '');
    this.Balance = Model.Balance === undefined ? undefined : new AmountValue(Model.Balance, Model.Currency);
    this.SmallNumber = Model.getSmallNumber();
  }
}
