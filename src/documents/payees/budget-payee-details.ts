import { plainText, readFields, under, writeFields } from '../fields';

/** The members and their keys in a document. */
const documentKeys = under(plainText, {
  Firstname: 'corrFirstname',
  Secondname: 'corrSecondname',
  Lastname: 'corrLastname',
  Fullname: 'corrFullname',
  Inn: 'corrInn',
  Kpp: 'corrKpp',
  Ground: 'ground',
  Kbk: 'kbk',
  Okato: 'okato',
  Stat: 'stat',
  Tax1: 'tax1',
  Tax2: 'tax2',
  Tax3: 'tax3',
  TaxCodeDate: 'taxdocdate',
  TaxCodeNum: 'taxdocnum',
  TaxType: 'paymentCode',
  Cis: 'cis',
});

/** The payee of a document: who gets the money and, when it goes to the budget, what for. */
export class BudgetPayeeDetails {
  /** The surname. */
  Firstname?: string;
  /** The first name. */
  Secondname?: string;
  /** The patronymic. */
  Lastname?: string;
  Fullname?: string;
  Inn?: string;
  Kpp?: string;
  /** Why a budget payment is made. */
  Ground?: string;
  Kbk?: string;
  Okato?: string;
  /** The payer's status. */
  Stat?: string;
  /** Customs payments hold the code of the customs office here. */
  Tax1?: string;
  Tax2?: string;
  Tax3?: string;
  TaxCodeDate?: string;
  TaxCodeNum?: string;
  TaxType?: string;
  Cis?: string;
  /** What documents write before the name, "ИП" for one. */
  IpType?: string;
  /** The classic form asks for the order's number among the payee's fields. */
  NumberPP?: string;

  fromDocumentDto(document: object): void {
    Object.assign(this, readFields(document, documentKeys));
  }

  /** Writes the payee into the record of its document. */
  toDocumentDto(document: Record<string, unknown>): void {
    Object.assign(document, writeFields(this, documentKeys));
    if (this.IpType) {
      document['corrFirstname'] = `${this.IpType} ${this.Firstname ?? ''}`;
      document['corrFullname'] = `${this.IpType} ${this.Fullname ?? ''}`;
    }
  }
}
