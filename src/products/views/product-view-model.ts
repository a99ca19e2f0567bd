import { AmountValue, DateUtils } from '@/core/utilities';
import { ProductActionModel } from '../actions/product-action-model';
import { CreditNextPaymentModel, describeCredit } from '../credits/credit-details-model';
import type { CreditDetailsModel } from '../credits/credit-details-model';
import { cssUrl } from '../images/css-url';
import { AccountModel } from '../models/account-model';
import type { AccountStayModel, CardIndexModel } from '../models/account-restrictions';
import { CardModel } from '../models/card-model';
import { CreditModel } from '../models/credit-model';
import type { ProductActionCode } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductDepositModel } from '../models/product-deposit-model';
import { ProductType } from '../models/product-type';
import { describeDepositRun, getDepositRun } from './deposit-run';
import type { DepositRun } from './deposit-run';

const unnamed: Partial<Record<ProductType, string>> = {
  [ProductType.Account]: 'Счёт',
  [ProductType.Card]: 'Карта',
  [ProductType.Credit]: 'Кредит',
  [ProductType.CreditLine]: 'Кредитная линия',
};

/** What came and went on a product in a month, and what waits for a signature. The history works it out. */
export interface ProductMonth {
  readonly Current: AmountValue;
  readonly Income: AmountValue;
  /** All that went out this month, as a number below 0. */
  readonly Outcome: AmountValue;
  /** "За январь". */
  readonly DateRange: string;
  readonly NotSignedCount: number;
  readonly NotSignedAmount: AmountValue;
}

/** A product as it is shown now. The product itself learns more as further answers come: make a new one then. */
export class ProductViewModel<Product extends ProductBaseModel = ProductBaseModel> implements DepositRun {
  readonly Id: string;
  /** "Account", "Card", "Credit", "Deposit" or "CreditLine". */
  readonly ProductType: string;
  readonly GroupName: string;
  readonly CssClass: string;
  /** The user's own name for it, else the bank's. */
  readonly Title: string;
  readonly Alias: string;
  readonly Info: string;
  readonly TypeCaption: string;
  readonly Balance?: AmountValue;
  readonly IsCurrency: boolean;
  readonly Hidden: boolean;
  readonly Active: boolean;
  ProductActions: readonly ProductActionModel[];
  History?: ProductMonth;

  readonly Number: string;
  readonly FormattedNumber: string;
  readonly SmallNumber: string;
  readonly NumberBySpacedBlocks: string;

  readonly ImageSrc: string;
  readonly ImgType: 'png' | 'svg';
  /** The bank's picture of a card's type, as an address and as a CSS value. */
  readonly cardTypeImage: string;
  readonly cardTypeImageUrl: string;

  readonly RawBeginDate?: Date;
  readonly RawEndDate?: Date;
  /** The first day of the product, as DD.MM.YYYY. */
  readonly BeginDate: string;
  readonly EndDate: string;
  readonly GracePeriodEndDate: string;

  // Of an account
  readonly IsLimited: boolean;
  readonly Arrests: boolean;
  /** Documents wait for money. */
  readonly CardFile: boolean;
  readonly Stays?: readonly AccountStayModel[];
  readonly CardIndex?: CardIndexModel;

  // Of a product with credit information
  readonly IsCredit: boolean;
  readonly CreditInformation?: CreditDetailsModel;
  readonly NextCreditPayment?: CreditNextPaymentModel;
  readonly BalanceCredit?: AmountValue;

  /** Of a credit or a deposit. */
  readonly InterestRate?: number;

  // Of a deposit
  readonly DepositName?: string;
  readonly PastMonths?: number;
  readonly PeriodInMonths?: number;
  readonly RemainedDays?: DepositRun['RemainedDays'];

  constructor(readonly Model: Product) {
    const product: ProductBaseModel = Model;
    this.Id = product.Id;
    this.ProductType = ProductType[product.ProductType];
    this.GroupName = product.GroupName;
    this.CssClass = cssClassOf(product);
    this.Title = product.Title || (unnamed[product.ProductType] ?? '');
    this.Alias = product.Alias;
    this.Info = product.Info;
    this.TypeCaption = product.TypeCaption;
    this.Balance =
      product.Balance === undefined ? undefined : new AmountValue(product.Balance, product.Currency);
    this.IsCurrency = product.IsCurrency;
    this.Hidden = !product.IsShow;
    this.Active = product.IsActive;
    this.ProductActions = entriesOf(product.AvaibleActions);

    this.Number = product.Number;
    this.FormattedNumber = product.FormattedNumber;
    this.SmallNumber = product.getSmallNumber();
    this.NumberBySpacedBlocks = getNumberBySpacedBlocks(product);

    this.ImageSrc = product.ImageSrc;
    this.ImgType = product.ImageSrc.startsWith('data:image/png;base64') ? 'png' : 'svg';
    this.cardTypeImage = product instanceof CardModel ? product.cardTypeImage : '';
    this.cardTypeImageUrl = cssUrl(this.cardTypeImage);

    this.RawBeginDate = product.BeginDate;
    this.RawEndDate = product.EndDate;
    this.BeginDate = DateUtils.toShortDate(product.BeginDate);
    this.EndDate = DateUtils.toShortDate(product.EndDate);
    this.GracePeriodEndDate = DateUtils.toShortDate(product.GracePeriodEndDate);

    const account = product instanceof AccountModel ? product : undefined;
    this.IsLimited = !!account?.IsLimited;
    this.Arrests = !!account?.Arrests;
    this.CardFile = !!account && (account.Card1 || account.Card2);
    this.Stays = account?.Stays;
    this.CardIndex = account?.CardIndex;

    const credit = product.CreditInformation;
    this.IsCredit = product.IsCredit;
    this.CreditInformation = credit && describeCredit(credit);
    this.NextCreditPayment = credit && new CreditNextPaymentModel(credit, product.Currency);
    this.BalanceCredit = credit && new AmountValue(credit.Amount ?? 0, product.Currency);

    if (product instanceof CreditModel || product instanceof ProductDepositModel) {
      this.InterestRate = product.InterestRate ?? 0;
    }
    if (product instanceof ProductDepositModel) {
      this.DepositName = product.DepositName;
      Object.assign(this, getDepositRun(product.OpenDate, product.CloseDate));
    }
  }

  getDepositDateCaption(): string {
    return describeDepositRun(this);
  }

  /** Makes the menu anew from what the product offers now. */
  updateProductAction(): void {
    this.ProductActions = entriesOf(this.Model.AvaibleActions);
  }

  /** The entries of those codes that the product offers, in the given order. */
  getFilteredActions(codes: readonly ProductActionCode[]): ProductActionModel[] {
    return this.getTransformedActions(entriesOf(codes));
  }

  /** Of a menu's entries, the ones that the product offers. */
  getTransformedActions<Entry extends ProductActionModel>(entries: readonly Entry[]): Entry[] {
    const offered: readonly ProductActionCode[] = this.Model.AvaibleActions;
    return entries.filter(({ Action }) => offered.includes(Action));
  }

  hideProductActions(codes: readonly ProductActionCode[], hidden = false): void {
    this.entriesFor(codes).forEach((entry) => (entry.Hidden = hidden));
  }

  setActiveProductActions(codes: readonly ProductActionCode[], active = true): void {
    this.entriesFor(codes).forEach((entry) => (entry.Active = active));
  }

  /** Each code gets the order that stands at its position. */
  setActionsOrder(codes: readonly ProductActionCode[], orders: readonly number[]): void {
    this.entriesFor(codes).forEach(
      (entry) => (entry.Order = orders[codes.indexOf(entry.Action)] ?? entry.Order),
    );
  }

  private entriesFor(codes: readonly ProductActionCode[]): ProductActionModel[] {
    return this.ProductActions.filter(({ Action }) => codes.includes(Action));
  }
}

/** The number in blocks of four, each followed by a blank. */
export function getNumberBySpacedBlocks(product: Pick<ProductBaseModel, 'Number'>): string {
  return product.Number.replace(/.{1,4}/g, '$& ');
}

function entriesOf(codes: readonly ProductActionCode[]): ProductActionModel[] {
  return codes.flatMap((code) => ProductActionModel.createModel(code) ?? []);
}

function cssClassOf(product: ProductBaseModel): string {
  if (!(product instanceof AccountModel)) {
    return product.CssClass;
  }
  if (product.IsCorp || product.Cards.length) {
    return 'account-corporate';
  }
  return product.IsCurrency ? 'account-currency' : 'account-rur';
}
