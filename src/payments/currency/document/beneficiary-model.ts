import { DocumentModelBase } from '@/documents';
import { plainText, readFields, under } from '@/documents/fields';

const texts = under(plainText, {
  Fullname: 'fullname',
  Iban: 'iban',
  BankSwift: 'bankSwift',
  Address: 'address',
  Place: 'place',
  CountryCode: 'countryCode',
});

/** Somebody abroad whose requisites the company keeps at the bank. */
export class BeneficiaryModel extends DocumentModelBase {
  Fullname?: string;
  Iban?: string;
  BankSwift?: string;
  Address?: string;
  Place?: string;
  CountryCode?: string;

  constructor() {
    super('qorsafl', 'beneficiary');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    Object.assign(this, readFields(record, texts));
  }
}
