import { addMonths, format } from 'date-fns';
import { AmountValue } from '@/core/utilities';
import { paymentSystemMark } from '../payment-system-mark';
import type { CardProduct } from './card-product';

/** A card program as a slide shows it. */
export class CardProgramItem {
  readonly Id: string;
  readonly Title: string;
  readonly Info: string;
  readonly CardTypeCaption: string;
  readonly Type: string;
  readonly ImageSrc: string;
  /** The bank's picture where there is one, else `ImageSrc`. */
  readonly Image: string;
  /** The picture of the payment system. */
  readonly Mark: string;
  readonly OpenAmount: AmountValue;
  readonly OpenAmountExt: AmountValue;
  /** The opening fee as a share of the highest one. */
  readonly PercentOpenAmount: number;

  // What a preview writes on the card
  readonly NumberSplited = ['0000', '0000', '0000', '0000'];
  readonly CardSign = 'IVAN IVANOV';
  readonly EndDate = format(addMonths(new Date(), 24), 'M / yyyy');

  constructor(product: CardProduct, highestFee = 0) {
    this.Id = product.Id;
    this.Title = this.CardTypeCaption = product.CardTypeCaption;
    this.Info = product.Caption;
    this.Type = product.CardType;
    this.ImageSrc = product.ImageSrc;
    this.Image = product.backgroundImage;
    this.Mark = paymentSystemMark(product.CardTypeCaption);
    this.OpenAmount = new AmountValue(product.OpenAmount, product.CurrIsoCode);
    this.OpenAmountExt = new AmountValue(product.OpenAmountExt, product.CurrIsoCode);
    this.PercentOpenAmount = highestFee > 0 ? (100 * product.OpenAmount) / highestFee : 0;
  }

  static prepareData(products: readonly CardProduct[]): CardProgramItem[] {
    const highestFee = Math.max(...products.map(({ OpenAmount }) => OpenAmount));
    return products.map((product) => new CardProgramItem(product, highestFee));
  }
}
