import { ProductSettings } from '@/core/settings';
import { ServerModel, asList, maskTail } from '@/core/utilities';
import type { AccountStayModel, CardIndexModel } from './account-restrictions';
import type { CardModel } from './card-model';
import type { CreditModel } from './credit-model';
import { ProductBaseModel } from './product-base-model';
import { AccountSubType, ProductType, SwitchState } from './product-type';

const subTypes: Readonly<Record<string, AccountSubType | undefined>> = {
  '0': AccountSubType.Operating,
  '1': AccountSubType.Salary,
  '2': AccountSubType.Purchase,
  '7': AccountSubType.Card,
  '101': AccountSubType.TransitCurrency,
};

/** The account's SMS informing as its contract has it. */
class AccountSmsInform extends ServerModel {
  readonly SmsInformOn = this.sent.text('SmsInformOn') || '0';
  readonly SmsInformPhones = this.sent.textList('SmsInformPhones');
  readonly SmsInformCheck = this.sent.flag('SmsInformCheck');
  readonly SmsInformAccComission = this.sent.text('SmsInformAccComission');
}

/** A subscription to SMS about an account. */
export interface SmsInformSubscription {
  readonly AccNumber: string;
}

export class AccountModel extends ProductBaseModel {
  readonly GroupName = 'account';
  readonly ProductType = ProductType.Account;

  /** What will be left once the payments on their way are carried out. */
  readonly PlanBalance = this.sent.number('planBalance');
  override readonly Balance = planned(this.PlanBalance) ?? this.sent.number('balance');
  /** The balance as the bank sent it, where the planned one stands in its place. */
  readonly AbailableBalance =
    planned(this.PlanBalance) === undefined ? undefined : this.sent.number('balance');
  /** "0" checking, "1" operating, "7" card account, "19" account of corporate cards. */
  readonly Type = this.sent.text('type');
  readonly IsChecking = this.Type === '0';
  readonly IsCorp = this.Type === '19';
  readonly SubType = subTypes[this.sent.text('subtype')];
  readonly OfficeCode = this.sent.text('officeCode');
  readonly OperDepCode = this.sent.text('operDepCode');
  readonly ContractNumber = this.sent.text('contractNumber');
  readonly ContractDate = this.sent.date('contractDate');
  readonly ContractComplex = this.sent.flag('contractComplex');
  readonly ChargesAmountForMonth = this.sent.number('chargesAmountForMonth');

  SmsInformOn = readSwitch(this.sent.text('smsInformOn'));
  SmsInformPhones = this.sent.textList('smsInformPhones');
  readonly SmsInformCheck = this.sent.flag('smsInformCheck');
  readonly SmsInform = readSmsInform(this.sent.text('additionalParam'));

  /** Money on it is arrested. */
  Arrests = this.checked('arrests');
  /** Documents wait in the first or second queue for money. */
  Card1 = this.checked('card1');
  Card2 = this.checked('card2');
  /** Payments from it are restricted: by those documents, or by a decision of which the list says nothing. */
  IsLimited = this.Card1 || this.Card2;
  Stays?: readonly AccountStayModel[];
  CardIndex?: CardIndexModel;

  /** Set by the list of products. */
  Cards: readonly CardModel[] = [];
  Overdrafts: readonly CreditModel[] = [];
  SmsInformModels: readonly SmsInformSubscription[] = [];

  get HasLimitation(): boolean {
    return this.Arrests || this.Card1 || this.Card2;
  }

  /** Each card has a balance of its own, which has to be filled. */
  get IsCardsReplenishmentEnabled(): boolean {
    return this.IsCorp && this.Cards[0]?.MoneyDistribution.toLowerCase() === 'check';
  }

  override getSmallNumber(): string {
    return this.Number && maskTail(this.Number, 7);
  }

  setStays(stays: readonly AccountStayModel[]): void {
    if (stays.length) {
      this.Stays = stays;
      this.IsLimited ||= stays.some(({ IsLimited }) => IsLimited);
      this.Arrests ||= stays.some(({ IsArrest }) => IsArrest);
    }
  }

  setCardIndex(cardIndex: CardIndexModel): void {
    if (cardIndex.Counter) {
      this.CardIndex = cardIndex;
      this.Card1 = this.Card2 = this.IsLimited = true;
    }
  }

  bindSmsInform(subscriptions: SmsInformSubscription | readonly SmsInformSubscription[]): void {
    this.SmsInformModels = [...this.SmsInformModels, ...asList(subscriptions)];
  }

  refreshSmsInform(): void {
    this.SmsInformModels = [];
  }

  private checked(key: string): boolean {
    return ProductSettings.Instance.ProductServiceOptions.CheckAccounts && this.sent.flag(key);
  }
}

function planned(balance: number | undefined): number | undefined {
  return ProductSettings.Instance.ProductServiceOptions.UsePlanBalance ? balance : undefined;
}

export function readSwitch(state: string): SwitchState {
  return { '1': SwitchState.On, '2': SwitchState.Stop }[state] ?? SwitchState.Off;
}

function readSmsInform(json: string): AccountSmsInform | undefined {
  try {
    const record = (JSON.parse(json) as { SmsInform?: object } | null)?.SmsInform;
    return record && new AccountSmsInform(record);
  } catch {
    return undefined;
  }
}
