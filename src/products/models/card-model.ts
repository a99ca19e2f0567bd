import { ApiPaths } from '@/core/settings';
import { maskTail } from '@/core/utilities';
import { CardSmsContact } from './card-sms-contact';
import { ProductBaseModel } from './product-base-model';
import { ProductType } from './product-type';

const kinds: Readonly<Record<string, string | undefined>> = {
  '3': 'Дебетовая карта',
  '5': 'Кредитовая карта',
  '6': 'Овердрафтная карта',
};

const distributions: Readonly<Record<string, string | undefined>> = {
  seemain: 'Общий баланс для всех карт',
  check: 'Раздельный баланс для каждой карты',
};

export enum CardState {
  Active = 'active',
  /** The user can have it unblocked. */
  TemporarilyBlocked = 'temporarily-blocked',
  Blocked = 'blocked',
}

/** What the bank's status of a card means, wherever the card is shown. */
export function cardStateOf(status: string): CardState {
  if (['block', 'inactive'].includes(status)) {
    return CardState.Blocked;
  }
  return ['tmpblock', 'softblock'].includes(status) ? CardState.TemporarilyBlocked : CardState.Active;
}

/** "visa", "mastercard" or nothing, by the bank's caption of a card's type. */
export function cardTypeOf(caption: string): string {
  return ['visa', 'mastercard'].find((system) => caption.toLowerCase().includes(system)) ?? '';
}

/** A card. Its `Number` is that of its account. */
export class CardModel extends ProductBaseModel {
  readonly GroupName = 'card';
  readonly ProductType = ProductType.Card;

  /** The card's own number, masked. */
  readonly CardNumber = this.sent.text('cardNumber');
  readonly CardSign = this.sent.text('cardSign');
  readonly GeneralCardNumber = this.sent.text('generalCardNumber');
  /** "Visa Gold", "МИР". */
  readonly CardTypeCaption = this.sent.text('cardTypeCaption');
  readonly CardType = cardTypeOf(this.CardTypeCaption);
  readonly cardTypeImage = this.sent.has('cardTypeImage')
    ? ApiPaths.BasePath + this.sent.text('cardTypeImage')
    : '';
  readonly ImageUrl = this.sent.text('imageUrl');
  readonly PlasticType = this.sent.text('plasticType');
  readonly Type = this.sent.text('type');
  readonly Subtype = this.sent.text('subtype');
  readonly Vid = kinds[this.sent.text('vid')] ?? '';
  readonly CardHolder = this.sent.text('cardHolder');
  readonly CardHolderName = this.sent.text('cardCheckValue');
  readonly InterestRate = this.sent.number('interestRate') ?? 0;
  readonly Is3dsecure = this.sent.flag('is3dsecure');

  /** MM/YY, however the bank writes it. */
  readonly Expire = readExpire(this.sent.text('expire'));
  readonly FormattedExpire = this.Expire;
  readonly ClosingDate = this.sent.text('closingDate');

  readonly State = cardStateOf(this.Status);
  override readonly IsBlocked = this.State === CardState.Blocked;
  readonly BlockTmp = this.State === CardState.TemporarilyBlocked;

  /** "seemain": all cards of the account share its balance; "check": each has its own. */
  readonly MoneyDistribution = this.sent.text('moneyDistribution');
  readonly IsSmsInformOn = this.sent.flag('smsInformOn');
  readonly SmsInformPhone = this.sent.text('smsPhone');
  readonly SmsInformPhones = this.sent.textList('smsInformPhones');
  readonly Contacts = this.sent.list('contacts').map((entry) => new CardSmsContact(this.Id, entry));

  /** Set by the list of products; empty while the account isn't known. */
  AccountId = '';

  override getSmallNumber(): string {
    return this.CardNumber && maskTail(this.CardNumber);
  }

  getMoneyDistributionType(): string {
    return distributions[this.MoneyDistribution.toLowerCase()] ?? '';
  }
}

/** Takes "0928", "928", "09/28" and "09/2028". */
function readExpire(text: string): string {
  const [, month, year] = /(\d\d?)(?:\D(?:\d\d)?)?(\d\d)$/.exec(text.trim()) ?? [];
  return year ? `${month.padStart(2, '0')}/${year}` : '';
}
