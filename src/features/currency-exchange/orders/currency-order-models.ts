/*
 * Defines the two currency orders, each of which passes its own title and document type to the
 * shared base. A purchase adds nothing more, while a sale carries two further text fields through
 * reading and writing.
 */
import { cleanDto } from '@/core/utilities';
import { plainText, readFields, under, writeFields } from '@/documents/fields';
import { CurrencyConversionDocument } from './currency-conversion-document';

export class CurrencyBuyOrderModel extends CurrencyConversionDocument {
  constructor() {
    super('Поручение на покупку валюты', 'doc_currbuy');
  }
}

/**
 * Reading and writing share this table, so a field added here travels both ways.
 */
const saleTexts = under(plainText, { CreditAccNumber: 'creditAccNumber', CreditBankBik: 'creditBankBik' });

export class CurrencySellOrderModel extends CurrencyConversionDocument {
  /** Where the rubles go. */
  CreditAccNumber?: string;
  CreditBankBik?: string;

  constructor() {
    super('Поручение на продажу валюты', 'doc_currsell');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    Object.assign(this, readFields(record, saleTexts));
  }

  /**
   * The sale's fields are spread last and win over a base field of the same name.
   */
  override toDto(): Record<string, unknown> {
    return cleanDto({ ...super.toDto(), ...writeFields(this, saleTexts) });
  }
}
