/*
 * Flattens a product into the values that a selection field shows, all copied in the constructor.
 * The item is a snapshot: a later change to the product's balance or picture reaches it only
 * through `ProductModel`, which keeps the product itself. Checks with `instanceof` fill in what
 * just accounts, cards or credits have, and `prepareBaseData` wraps a whole list.
 */
import { FormControlsSettings } from '@/core/settings';
import { maskTail } from '@/core/utilities';
import type { ProductItem } from '@/ui/forms';
import { cssUrl } from '../images/css-url';
import { AccountModel } from './account-model';
import { CardModel } from './card-model';
import { CreditModel } from './credit-model';
import type { ProductBaseModel } from './product-base-model';

/** A product in a field that offers a choice of them. */
export class ProductSelectItem<Product extends ProductBaseModel = ProductBaseModel> implements ProductItem {
  readonly Id: string;
  readonly Value: string;
  /** The bank's name for the product comes first here: a user's may say little beside others. */
  readonly Title: string;
  readonly Alias: string;
  readonly Info: string;
  readonly Name: string;
  readonly ProductType: number;
  readonly Type: string;
  readonly Number: string;
  readonly FormattedNumber: string;
  readonly SmallNumber: string;
  readonly HeadNumber: string;
  readonly ListNumber: string;
  readonly DisplayFormatNumber: string;
  readonly Currency: string;
  readonly CurrencyCode: string;
  readonly Balance?: number;
  readonly PlanBalance?: number;
  readonly Limit?: number;
  readonly BalanceWithoutLimit?: number;
  readonly BankingInformation: Product['BankingInformation'];
  readonly ProductSelectClass: string;
  readonly ImageSrc: string;
  /** The bank's picture of a card's type, as an address and as a CSS value. */
  readonly typeImage: string;
  readonly typeImageUrl: string;

  constructor(readonly ProductModel: Product) {
    const product: ProductBaseModel = ProductModel;
    this.Id = this.Value = product.Id;
    this.Alias = product.Alias;
    this.Info = product.Info;
    // The model's own `Title` prefers the alias, so `Info` is tried first here; a product with an
    // empty `Info` falls back to its alias.
    this.Title = product.Info || product.Title;
    this.Name = product.Name;
    this.ProductType = product.ProductType;
    this.Type = product instanceof AccountModel || product instanceof CardModel ? product.Type : '';
    this.Currency = product.Currency;
    this.CurrencyCode = product.CurrencyCode;
    this.BankingInformation = product.BankingInformation;
    this.ProductSelectClass = product.CssClass;
    this.ImageSrc = product.ImageSrc;
    this.typeImage = product instanceof CardModel ? product.cardTypeImage : '';
    this.typeImageUrl = cssUrl(this.typeImage);

    this.Balance = product.Balance;
    this.PlanBalance = product instanceof AccountModel ? product.PlanBalance : undefined;
    this.Limit = product.Limit;
    // What is left without the bank's credit: a balance of 80,000 with a limit of 100,000 gives
    // -20,000. An unknown balance stays unknown rather than becoming 0.
    this.BalanceWithoutLimit =
      product.Balance === undefined ? undefined : product.Balance - (product.Limit ?? 0);

    const isCard = product instanceof CardModel;
    // Undefined means that this isn't a credit. A credit without a contract number gets an empty
    // text, which `??` below keeps, so its account number doesn't appear in its place.
    const contract =
      product instanceof CreditModel ? (product.CreditInformation?.ContractNum ?? '') : undefined;
    this.Number = product.Number;
    this.FormattedNumber = product.FormattedNumber;
    // `&&` leaves an empty number empty instead of masking it.
    this.SmallNumber = isCard ? product.getSmallNumber() : product.Number && maskTail(product.Number);
    this.HeadNumber = contract ?? this.SmallNumber;
    // In a list cards show the short number, credits their contract and the others their full
    // number.
    this.ListNumber = contract ?? (isCard ? this.SmallNumber : product.Number);
    this.DisplayFormatNumber = FormControlsSettings.Instance.SelectProductSmallFormatNumber
      ? this.SmallNumber
      : product.Number;
  }

  /**
   * Gives one item for each product, in the same order; an empty list gives an empty one.
   */
  static prepareBaseData<Product extends ProductBaseModel>(
    products: readonly Product[],
  ): ProductSelectItem<Product>[] {
    return products.map((product) => new ProductSelectItem(product));
  }
}
