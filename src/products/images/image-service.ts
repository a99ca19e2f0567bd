import { Injectable } from '@angular/core';
import { AccountModel } from '../models/account-model';
import { CardModel } from '../models/card-model';
import { CreditModel } from '../models/credit-model';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductDepositModel } from '../models/product-deposit-model';
import { productPictures as pictures } from './product-pictures';

const table = (entries: Record<string, string>) => new Map(Object.entries(entries));

const byCurrency = table({
  USD: pictures.account_usd,
  EUR: pictures.account_eur,
  A98: pictures.account_au,
  A99: pictures.account_ag,
  A76: pictures.account_pt,
});
const byCardType = table({
  'Visa Gold': pictures.visa_gold,
  'Visa Platinum': pictures.visa_platinum,
  Mastercard: pictures.master_card,
  МИР: pictures.mir_card,
});
const byPaymentSystem = table({ Mastercard: pictures.mastercard, МИР: pictures.mir_paySystem });
const byDepositName = table({
  пенсионный: pictures.deposit_retirement,
  накопительный: pictures.deposit_cumulative,
  'максимальный процент': pictures.deposit_percent,
  'золотая перспектива': pictures.deposit_gold,
});
const byDepositGroup = new Map<number, string>([
  [4821003, pictures.deposit_product_group2],
  [4821004, pictures.deposit_product_group3],
  [4821005, pictures.deposit_product_group4],
]);
const byCreditName = table({
  Машина: pictures.creditCar,
  'IPhone X': pictures.creditPhone,
  Ипотека: pictures.creditMortgage,
  'Жене на шубу': pictures.creditCoat,
});
const byCreditProgram = table({
  Потребительский: pictures.creditPhone,
  Автомобильный: pictures.creditCar,
  Крупный: pictures.creditMortgage,
});

/** Chooses the pictures of products and of the bank's programs. Each answer is an address, empty when there is none. */
@Injectable({ providedIn: 'root' })
export class ImageService {
  getProductImg(product: ProductBaseModel): string {
    if (product instanceof AccountModel) {
      return this.setSrcAccount(product.Currency);
    }
    if (product instanceof CardModel) {
      return pictures.debet_classic;
    }
    if (product instanceof CreditModel) {
      return byCreditName.get(product.Alias) ?? pictures.credit;
    }
    return product instanceof ProductDepositModel
      ? (byDepositName.get(product.Alias) ?? pictures.deposit_rub)
      : '';
  }

  /** The mark of a card's payment system. */
  getSmallIcon(product: ProductBaseModel): string {
    return product instanceof CardModel ? this.getCardImageIconSrc(product) : '';
  }

  getCardImageIconSrc({ CardTypeCaption }: CardModel): string {
    return this.setSrcTypeCaptionCard(CardTypeCaption, true);
  }

  setSrcAccount(currency: string): string {
    return byCurrency.get(currency) ?? pictures.account_rub;
  }

  /** A card of this type, or the mark of its payment system. */
  setSrcTypeCaptionCard(caption: string, isIcon = false): string {
    return isIcon
      ? (byPaymentSystem.get(caption) ?? pictures.visa)
      : (byCardType.get(caption) ?? pictures.visa_classic);
  }

  /** All deposit programs share one picture. */
  setSrcDepositProgram(): string {
    return pictures.deposit_rub;
  }

  setSrcDepositProgramCorporate(code: number): string {
    return byDepositGroup.get(code) ?? pictures.deposit_product_group1;
  }

  setSrcCreditProgram(caption: string): string {
    return byCreditProgram.get(caption) ?? pictures.creditCoat;
  }

  /** Gives the products that a document offers their pictures. */
  setDocumentPictures(products: readonly ProductBaseModel[]): void {
    for (const product of products) {
      product.ImageSrc = product.ImageIconSrc = this.getProductImg(product);
      product.ImageTypeCaption = this.setSrcTypeCaptionCard(product.TypeCaption);
    }
  }
}
