import { DocumentModelBase, readTexts } from '@/documents';

const texts = {
  Fullname: 'fullname',
  Iban: 'iban',
  BankSwift: 'bankSwift',
  Address: 'address',
  Place: 'place',
  CountryCode: 'countryCode',
} as const;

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
    Object.assign(this, readTexts(record, texts));
  }
}
