import { productPictures } from '@/products';

/** The picture of a card's payment system; empty for a system that has none. */
export function paymentSystemMark(cardTypeCaption: string): string {
  const marks = {
    visa: productPictures.visa,
    mastercard: productPictures.mastercard,
    мир: productPictures.mir_paySystem,
  };
  return Object.entries(marks).find(([system]) => cardTypeCaption.toLowerCase().includes(system))?.[1] ?? '';
}
