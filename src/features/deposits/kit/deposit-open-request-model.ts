import { cleanDto } from '@/core/utilities';
import { CardModel } from '@/products';
import type { ProductBaseModel } from '@/products';

/** Asks for a deposit by its program's code, without a form. */
export class DepositOpenRequestModel {
  /** Where the interest goes, and the money at the end. */
  PercentProduct?: ProductBaseModel;
  EndProduct?: ProductBaseModel;

  constructor(
    /** The account that pays the deposit. */
    readonly Product: ProductBaseModel,
    readonly ProgCode: string,
    readonly Amount: number,
    readonly AgreeRules?: boolean,
    readonly IgnoreWarnings?: boolean,
  ) {}

  toDto(): Record<string, unknown> {
    const [cardNumber, accNumber] = numbersOf(this.Product);
    const [percentCardNumber, percentAccNumber] = numbersOf(this.PercentProduct);
    const [endCardNumber, endAccNumber] = numbersOf(this.EndProduct);
    return cleanDto({
      progCode: this.ProgCode,
      amount: this.Amount,
      agreeRules: this.AgreeRules,
      ignoreWarnings: this.IgnoreWarnings,
      cardNumber,
      accNumber,
      percentCardNumber,
      percentAccNumber,
      endCardNumber,
      endAccNumber,
    });
  }
}

function numbersOf(product?: ProductBaseModel): [card: string, account: string] {
  return product instanceof CardModel ? [product.Number, ''] : ['', product?.Number ?? 'EMPTY'];
}
