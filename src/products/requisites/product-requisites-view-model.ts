import { Subject } from 'rxjs';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductType } from '../models/product-type';
import { ProductViewModel } from '../views/product-view-model';
import { joinRequisites } from './requisites-text';

export interface RequisitesRow {
  readonly text: string;
  /** The field that the row shows. */
  readonly title: string;
  readonly value: string;
  /** A tap copies the value. */
  readonly clickable?: boolean;
  /** The value only says that there is none. */
  readonly hide?: boolean;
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
  /** For the view models built on this one to announce their changes. */
  readonly OnChange = new Subject<void>();

  readonly CurrencyCode = this.Model.CurrencyCode;
  readonly Payee = this.Model.Payee;
  readonly BankBik = this.Model.BankingInformation?.bic ?? '';
  readonly BankName = this.Model.BankingInformation?.branchName ?? '';
  readonly BankCorrAcc = this.Model.BankingInformation?.correspondentAccount ?? '';
  readonly BankInn = this.Model.BankingInformation?.inn ?? '';
  readonly BankKpp = this.Model.BankingInformation?.kpp ?? '';
  readonly PayeeBankName = this.Model.BankingInformation?.name ?? '';

  /** A view model with rows of its own overrides this. */
  get InfoTable(): RequisitesRow[] {
    return [
      { text: 'Получатель', title: 'Payee', value: this.Payee },
      {
        text: numberLabels[this.Model.ProductType] ?? '',
        title: 'Number',
        value: this.Number,
        clickable: true,
      },
      { text: 'Банк получателя', title: 'BankName', value: this.BankName },
      { text: 'БИК', title: 'BankBik', value: this.BankBik },
      { text: 'Корр. счёт', title: 'BankCorrAcc', value: this.BankCorrAcc },
      { text: 'ИНН', title: 'BankInn', value: this.BankInn },
      { text: 'КПП', title: 'BankKpp', value: this.BankKpp },
    ].filter(({ value }) => value);
  }

  /** For payments in rubles. */
  get Requisites(): RequisitesRow[] {
    return filled([
      ['Получатель', 'Payee', this.Payee],
      ['Банк получателя', 'BankName', this.BankName],
      ['Номер счёта', 'FormattedNumber', this.Number],
      ['Корреспондентский счёт', 'BankCorrAcc', this.BankCorrAcc],
      ['ИНН банка', 'BankInn', this.BankInn],
      ['КПП банка', 'BankKpp', this.BankKpp],
      ['БИК', 'BankBik', this.BankBik],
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

  /** The requisites for payments in the product's own currency. */
  getCurrencyCodeRequisites(): RequisitesRow[] {
    const isRuble = this.CurrencyCode ? rubleCodes.includes(this.CurrencyCode) : !this.IsCurrency;
    return isRuble ? this.Requisites : this.SwiftRequisites;
  }

  /** The requisites for payments in the product's own currency, as a text to copy. */
  getStringCurrencyCodeRequisites(): string {
    return this.getStringRequisites(this.getCurrencyCodeRequisites());
  }

  getStringRequisites(rows: readonly RequisitesRow[] = this.Requisites): string {
    return joinRequisites(rows.map(({ text, value }) => [text, value]));
  }

  /** A row that says so when it has no value. */
  getRequisites(text: string, title: string, value?: string, clickable = false): RequisitesRow {
    return { text, title, value: value || 'нет информации', clickable, hide: !value };
  }
}

function filled(rows: readonly (readonly [string, string, string | undefined])[]): RequisitesRow[] {
  return rows
    .filter(([, , value]) => value && value !== ' ')
    .map(([text, title, value]) => ({ text, title, value: value! }));
}
