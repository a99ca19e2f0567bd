import { AmountValue } from '@/core/utilities';
import type { CardIndexDocumentModel } from '@/products';

/** A document that waits until there is money for it, as a row of a list. */
export class CardIndexItem {
  readonly Id: string;
  readonly Title: string;
  readonly Description: string;
  readonly MoneyAmount: AmountValue;
  readonly Status = 'for_pay';
  readonly StatusCaption = 'Ожидает оплаты';

  constructor({ Id, CorrFullname, Description, Amount, CurrCodeIso }: CardIndexDocumentModel) {
    this.Id = Id;
    this.Title = CorrFullname;
    this.Description = Description;
    this.MoneyAmount = new AmountValue(-Math.abs(Amount), CurrCodeIso);
  }
}
