import { CurrencyBuyOrderModel, CurrencySellOrderModel } from '../orders/currency-order-models';
import { ConversionFormModelBase } from './conversion-form-model-base';

/** A purchase: rubles leave, the currency arrives. */
export class ConversionFormModel extends ConversionFormModelBase {
  constructor() {
    super('doc_currbuy', 'Credit', () => new CurrencyBuyOrderModel());
  }
}

/** A sale: the currency leaves, rubles arrive. */
export class SellConversionFormModel extends ConversionFormModelBase {
  constructor() {
    super('doc_currsell', 'Debit', () => new CurrencySellOrderModel());
  }
}
