import { ServerModel, maskTail } from '@/core/utilities';
import { CreditInformation } from './credit-information';
import type { ProductAction } from './product-action';
import type { ProductType } from './product-type';

/** Where a product's money is kept, as the bank sends it for payments in rubles. */
export interface BankingInformation {
  readonly name?: string;
  readonly bic?: string;
  readonly correspondentAccount?: string;
  readonly branchName?: string;
  readonly inn?: string;
  readonly kpp?: string;
  readonly payee?: string;
}

/** Where a product's money is kept, as the bank sends it for payments in other currencies. */
export interface SwiftBankingInformation {
  readonly intermediaryBank?: string;
  readonly intermediarySwift?: string;
  readonly corrBank?: string;
  readonly corrSwift?: string;
  readonly corrAcc?: string;
  readonly beneficiaryAcc?: string;
  readonly beneficiary?: string;
  readonly beneficiarySwift?: string;
  readonly description?: string;
}

/** What accounts, cards, credits, deposits and credit lines have in common. */
export abstract class ProductBaseModel extends ServerModel {
  /** The name by which products are grouped. */
  abstract readonly GroupName: string;
  abstract readonly ProductType: ProductType;

  readonly Id = this.sent.text('id');
  readonly Alias = this.sent.text('alias');
  readonly Info = this.sent.text('info');
  readonly Title: string = this.Alias || this.Info;
  readonly Name: string = this.sent.text('name');
  Number = this.sent.text('number');
  readonly FormattedNumber: string = this.sent.text('formattedNumber');
  /** Absent when the bank doesn't say it. */
  readonly Balance: number | undefined = this.sent.number('balance');
  /** The letter code; the ruble is "RUB" or "RUR". */
  Currency = this.sent.text('currency');
  readonly CurrencyCode: string = this.sent.text('currencyCode');
  readonly IsCurrency: boolean = !['RUB', 'RUR'].includes(this.Currency);
  /** Absent when there is none. */
  readonly Limit = this.sent.number('limit') || undefined;
  readonly CreditCurrentLimit = this.sent.number('creditCurrentLimit') || undefined;

  readonly Status = this.sent.text('status');
  readonly StatusLocale = this.sent.text('statusLocale');
  readonly IsActive = this.Status === 'new';
  readonly IsBlocked: boolean = ['block', 'blocked'].includes(this.Status);

  readonly BeginDate = this.sent.date('beginDate');
  readonly EndDate = this.sent.date('endDate');
  readonly OpenDate = this.sent.date('openDate');
  readonly CloseDate = this.sent.date('closeDate');
  readonly GracePeriodEndDate = this.sent.date('gracePeriodEndDate');

  readonly ContractId: string = this.sent.text('contractId');
  readonly ProductCode = this.sent.text('productCode');
  readonly TypeCaption = this.sent.text('typeCaption');
  readonly BankingInformation = this.sent.record('bankingInformation') as BankingInformation | undefined;
  readonly SwiftBankingInformation = this.sent.record('swiftBankingInformation') as
    SwiftBankingInformation | undefined;
  Payee = this.BankingInformation?.payee ?? '';
  readonly CreditInformation = readCreditInformation(this.sent.record('creditInformation'));
  readonly IsCredit = !!this.CreditInformation;

  /** The user hasn't hidden it. `ProductService` sets this, the actions and the picture. */
  IsShow = true;
  AvaibleActions: readonly ProductAction[] = [];
  ImageSrc = '';
  /** Further pictures of a product that a document offers. */
  ImageIconSrc = '';
  ImageTypeCaption = '';

  get CssClass(): string {
    return this.GroupName;
  }

  /** "*" and the end of the number, enough to tell products apart. */
  getSmallNumber(): string {
    return this.Number && maskTail(this.Number);
  }
}

/** Without a day on which it was opened there is no credit yet. */
function readCreditInformation(record?: object): CreditInformation | undefined {
  const information = new CreditInformation(record);
  return information.OpenDate && information;
}
