import { ApiPaths } from '@/core/settings';
import { ServerModel, asRecords } from '@/core/utilities';
import { cardTypeOf } from '@/products';

/** A program whose cards can be added to this one's. */
export class CardProductAdditCard extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly AdditCardId = this.sent.text('additCardId');
}

/** A program under which a card can be issued again. */
export class CardProductReopenCard extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly ReopenCardId = this.sent.text('reopenCardId');
}

/** A card program that the bank offers, with its fees. A fee that it doesn't name is 0. */
export class CardProduct extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Code = this.sent.text('code');
  readonly Caption = this.sent.text('caption');
  readonly CardTypeCaption = this.sent.text('cardTypeCaption');
  readonly CardTypeCode = this.sent.text('cardTypeCode');
  readonly CardType = cardTypeOf(this.CardTypeCaption);
  readonly VirtualCard = this.sent.flag('virtualCard');
  readonly ValidMonth = this.sent.number('validMonth');
  readonly WithoutChangongProduct = this.sent.flag('withoutChangongProduct');

  readonly CurrCode = this.sent.text('currCode');
  readonly CurrIsoCode = this.sent.text('currIsoCode');
  readonly CommissionCurrCode = this.sent.text('commissionCurrCode');
  readonly CommissionCurrIsoCode = this.sent.text('commissionCurrIsoCode');
  readonly MonthAmount = this.fee('monthAmount');
  readonly MonthAmountExt = this.fee('monthAmountExt');
  readonly OpenAmount = this.fee('openAmount');
  readonly OpenAmountExt = this.fee('openAmountExt');
  readonly ReopenAmount = this.fee('reopenAmount');
  readonly ReopenAmountExt = this.fee('reopenAmountExt');
  readonly ReserveAmount = this.fee('reserveAmount');
  readonly ReserveAmountExt = this.fee('reserveAmountExt');
  readonly UrgentAmount = this.fee('urgentAmount');
  readonly UrgentAmountExt = this.fee('urgentAmountExt');

  readonly AdditCards = this.sent.list('additCards').map((entry) => new CardProductAdditCard(entry));
  readonly ReopenCards = this.sent.list('reopenCards').map((entry) => new CardProductReopenCard(entry));

  /** The bank's own picture; empty when it has none. */
  readonly Image = this.sent.has('image') ? ApiPaths.BasePath + this.sent.text('image') : '';
  readonly HoverImage = this.sent.text('hoverImage');
  /** The app's picture of the card's type. */
  ImageSrc = '';

  get backgroundImage(): string {
    return this.Image || this.ImageSrc;
  }

  /** A program without an id can't be ordered, and is left out. */
  static prepareData(data?: object | readonly object[] | null): CardProduct[] {
    return asRecords(data)
      .map((record) => new CardProduct(record))
      .filter(({ Id }) => Id);
  }

  private fee(key: string): number {
    return this.sent.number(key) ?? 0;
  }
}
