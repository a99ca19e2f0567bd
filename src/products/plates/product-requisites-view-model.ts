import type { ProductBaseModel } from '../models/product-base-model';
import { ProductType } from '../models/product-type';
import { ProductViewModel } from './product-view-model';

export interface RequisitesRow {
  readonly text: string;
  /** The field that the row shows. */
  readonly title: string;
  readonly value: string;
  /** A tap copies the value. */
  readonly clickable?: boolean;
}

const numberLabels: Partial<Record<ProductType, string>> = {
  [ProductType.Account]: 'Номер счёта',
  [ProductType.Card]: 'Номер счёта карты',
  [ProductType.Credit]: 'Номер счёта кредита',
  [ProductType.Deposit]: 'Номер счёта депозита',
};

/** The ruble's code before and since 1998: banks send either. */
const rubleCodes = ['810', '643'];

/** What others need to pay to the product, as a table and as a text to copy. */
export class ProductRequisitesViewModel<
  Product extends ProductBaseModel = ProductBaseModel,
> extends ProductViewModel<Product> {
  get InfoTable(): RequisitesRow[] {
    const { Number, Payee, ProductType: type, BankingInformation: bank = {} } = this.Model;
    return [
      { text: 'Получатель', title: 'Payee', value: Payee },
      { text: numberLabels[type] ?? '', title: 'Number', value: Number, clickable: true },
      { text: 'Банк получателя', title: 'BankName', value: bank.branchName ?? '' },
      { text: 'БИК', title: 'BankBik', value: bank.bic ?? '' },
      { text: 'Корр. счёт', title: 'BankCorrAcc', value: bank.correspondentAccount ?? '' },
      { text: 'ИНН', title: 'BankInn', value: bank.inn ?? '' },
      { text: 'КПП', title: 'BankKpp', value: bank.kpp ?? '' },
    ].filter(({ value }) => value);
  }

  /** For payments in rubles. */
  get Requisites(): RequisitesRow[] {
    const { Number, Payee, BankingInformation: bank = {} } = this.Model;
    return filled([
      ['Получатель', 'Payee', Payee],
      ['Банк получателя', 'BankName', bank.branchName],
      ['Номер счёта', 'FormattedNumber', Number],
      ['Корреспондентский счёт', 'BankCorrAcc', bank.correspondentAccount],
      ['ИНН банка', 'BankInn', bank.inn],
      ['КПП банка', 'BankKpp', bank.kpp],
      ['БИК', 'BankBik', bank.bic],
    ]);
  }

  /** For payments in other currencies. */
  get SwiftRequisites(): RequisitesRow[] {
    const bank = this.Model.SwiftBankingInformation ?? {};
    return filled([
      ['Intermediary Bank (Банк посредника)', 'IntermediaryBank', bank.intermediaryBank],
      ['Intermediary Swift (SWIFT банка посредника)', 'IntermediarySwift', bank.intermediarySwift],
      ['Correspondent Bank (Банк получателя)', 'CorrBank', bank.corrBank],
      ['Correspondent SWIFT (SWIFT банка получателя)', 'CorrSwift', bank.corrSwift],
      ['Correspondent account (Счет банка получателя в банке посреднике)', 'CorrAcc', bank.corrAcc],
      ['Beneficiary Account (Номер счета)', 'BeneficiaryAcc', bank.beneficiaryAcc],
      ['Beneficiary (Получатель)', 'Beneficiary', bank.beneficiary],
      ['Beneficiary Swift (SWIFT получателя)', 'BeneficiarySwift', bank.beneficiarySwift],
      ['Description (Шаблон основания платежа)', 'Description', bank.description],
    ]);
  }

  /** Those for the product's own currency. */
  getCurrencyCodeRequisites(): RequisitesRow[] {
    return rubleCodes.includes(this.Model.CurrencyCode) ? this.Requisites : this.SwiftRequisites;
  }

  /** The same as a text to copy. */
  getStringCurrencyCodeRequisites(): string {
    return this.getCurrencyCodeRequisites()
      .map(({ text, value }) => `${text}: ${value}`)
      .join('\r\n');
  }
}

function filled(rows: readonly (readonly [string, string, string | undefined])[]): RequisitesRow[] {
  return rows
    .filter(([, , value]) => value && value !== ' ')
    .map(([text, title, value]) => ({ text, title, value: value! }));
}
