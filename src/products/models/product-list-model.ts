import { ProductSettings } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import { AccountModel } from './account-model';
import { CardModel } from './card-model';
import type { CreditLineModel } from './credit-line-model';
import { CreditModel } from './credit-model';
import type { ProductBaseModel } from './product-base-model';
import { ProductDepositModel } from './product-deposit-model';
import { ProductType } from './product-type';

export interface ProductOfType {
  [ProductType.Account]: AccountModel;
  [ProductType.Card]: CardModel;
  [ProductType.Credit]: CreditModel;
  [ProductType.Deposit]: ProductDepositModel;
  [ProductType.CreditLine]: CreditLineModel;
}

/** The list in which the products of a kind stand. */
export const listNames = {
  [ProductType.Account]: 'Accounts',
  [ProductType.Card]: 'Cards',
  [ProductType.Credit]: 'Credits',
  [ProductType.Deposit]: 'Deposits',
  [ProductType.CreditLine]: 'CreditLines',
} as const;

type Lists = Pick<ProductListModel, 'Accounts' | 'Cards' | 'Credits' | 'Deposits' | 'CreditLines'>;

/** A company's products, each tied to those that belong to it. */
export class ProductListModel {
  readonly Accounts: readonly AccountModel[];
  readonly Cards: readonly CardModel[];
  readonly Credits: readonly CreditModel[];
  readonly Deposits: readonly ProductDepositModel[];
  readonly CreditLines: readonly CreditLineModel[];
  /** Every list came; those that didn't are empty. */
  readonly IsComplete: boolean;

  /** A list that is named but absent is one that didn't come. `DocSettings` are those of the document that offers them. */
  constructor(
    private readonly lists: Partial<Lists> = {},
    readonly DocSettings?: object,
  ) {
    this.Accounts = lists.Accounts ?? [];
    this.Cards = lists.Cards ?? [];
    this.Credits = lists.Credits ?? [];
    this.Deposits = lists.Deposits ?? [];
    this.CreditLines = lists.CreditLines ?? [];
    this.IsComplete = Object.values(lists).every(Boolean);
    this.bindAccounts();
    this.CreditLines.forEach((line) =>
      line.setCredits(this.Credits.filter(({ TypeId }) => TypeId && TypeId === line.ContractId)),
    );
  }

  /** Reads lists that came in one record, such as those of the products that a document may name. */
  static fromDto(record?: object | null, docSettings?: object): ProductListModel {
    const sent = new ServerRecord(record);
    const options = ProductSettings.Instance.ProductServiceOptions;
    const list = (name: Exclude<keyof Lists, 'CreditLines'>) =>
      options[`OffGet${name}`] ? [] : sent.list(name.toLowerCase());
    const lists = {
      Accounts: readAccounts(list('Accounts')),
      Cards: list('Cards').map((card) => new CardModel(card)),
      Credits: list('Credits').map((credit) => new CreditModel(credit)),
      Deposits: list('Deposits').map((deposit) => new ProductDepositModel(deposit)),
    };
    return new ProductListModel(lists, docSettings);
  }

  get AllProducts(): ProductBaseModel[] {
    return [...this.Accounts, ...this.Cards, ...this.Credits, ...this.Deposits, ...this.CreditLines];
  }

  /** The list of this kind didn't come. */
  lacks(type: ProductType): boolean {
    return listNames[type] in this.lists && !this.lists[listNames[type]];
  }

  /** A credit line is also known by the number of its account. */
  find<Type extends ProductType>(type: Type, id: string): ProductOfType[Type] | undefined {
    const products: readonly ProductBaseModel[] = this[listNames[type]];
    const lines = type === ProductType.CreditLine ? this.CreditLines : [];
    const found =
      products.find(({ Id }) => Id === id) ?? lines.find(({ AccountNumber }) => AccountNumber === id);
    return found as ProductOfType[Type] | undefined;
  }

  /** These products in new lists, without the credit lines. */
  copy(): ProductListModel {
    const { Accounts, Cards, Credits, Deposits } = this;
    return new ProductListModel({
      Accounts: [...Accounts],
      Cards: [...Cards],
      Credits: [...Credits],
      Deposits: [...Deposits],
    });
  }

  private bindAccounts(): void {
    const { UsePaymentByOverdraft } = ProductSettings.Instance.ProductBasicOptions;
    const { HideCardsInAccountByStatus } = ProductSettings.Instance.ProductServiceOptions;
    for (const account of this.Accounts) {
      const cards = this.Cards.filter((card) => card.Number === account.Number);
      cards.forEach((card) => (card.AccountId = account.Id));
      account.Cards = cards.filter(({ Status }) => !HideCardsInAccountByStatus.includes(Status));

      const credits = this.Credits.filter((credit) => credit.RepaymentAccountNumber === account.Number);
      credits.forEach((credit) => (credit.Account = account));
      account.Overdrafts = UsePaymentByOverdraft
        ? credits.filter(({ IsOverdraftCorporate }) => IsOverdraftCorporate)
        : [];
    }
  }
}

export function readAccounts(records: readonly object[]): AccountModel[] {
  const { HideCurrencyAccounts } = ProductSettings.Instance.ProductBasicOptions;
  const accounts = records.map((record) => new AccountModel(record));
  return HideCurrencyAccounts ? accounts.filter(({ IsCurrency }) => !IsCurrency) : accounts;
}
