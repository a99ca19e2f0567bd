import { ProductSettings } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import { AccountModel } from './account-model';
import { CardModel } from './card-model';
import type { CreditLineModel } from './credit-line-model';
import { CreditModel } from './credit-model';
import type { ProductBaseModel } from './product-base-model';
import { ProductDepositModel } from './product-deposit-model';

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

  constructor(lists: Partial<Lists> = {}) {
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
  static fromDto(record?: object | null): ProductListModel {
    const sent = new ServerRecord(record);
    return new ProductListModel({
      Accounts: readAccounts(sent.list('accounts')),
      Cards: sent.list('cards').map((card) => new CardModel(card)),
      Credits: sent.list('credits').map((credit) => new CreditModel(credit)),
      Deposits: sent.list('deposits').map((deposit) => new ProductDepositModel(deposit)),
    });
  }

  get AllProducts(): ProductBaseModel[] {
    return [...this.Accounts, ...this.Cards, ...this.Credits, ...this.Deposits, ...this.CreditLines];
  }

  private bindAccounts(): void {
    const { UsePaymentByOverdraft } = ProductSettings.Instance.ProductBasicOptions;
    const { HideCardsInAccountByStatus = [] } = ProductSettings.Instance.ProductServiceOptions;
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
