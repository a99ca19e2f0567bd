import { ApiPaths } from '@/core/settings';
import { maskTail } from '@/core/utilities';
import { ProductBaseModel } from './product-base-model';
import { ProductType } from './product-type';

const kinds: Readonly<Record<string, string | undefined>> = {
  '3': 'Дебетовая карта',
  '5': 'Кредитовая карта',
  '6': 'Овердрафтная карта',
};

/** Who gets an SMS about a card. */
export interface CardContact {
  readonly smsInformationPhone?: string;
  /** "FULL" or "MINIMAL". */
  readonly smsInformationSchema?: string;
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
  readonly CardType =
    ['visa', 'mastercard'].find((system) => this.CardTypeCaption.toLowerCase().includes(system)) ?? '';
  readonly cardTypeImage = this.sent.has('cardTypeImage')
    ? ApiPaths.BasePath + this.sent.text('cardTypeImage')
    : '';
  readonly PlasticType = this.sent.text('plasticType');
  readonly Type = this.sent.text('type');
  readonly Subtype = this.sent.text('subtype');
  readonly Vid = kinds[this.sent.text('vid')] ?? '';
  readonly CardHolder = this.sent.text('cardHolder');
  readonly CardHolderName = this.sent.text('cardCheckValue');
  readonly InterestRate = this.sent.number('interestRate') ?? 0;
  readonly Is3dsecure = this.sent.flag('is3dsecure');

  readonly Expire = this.sent.text('expire');
  /** MM/YY. */
  readonly FormattedExpire = this.Expire && `${this.Expire.slice(0, -2).slice(-2)}/${this.Expire.slice(-2)}`;
  readonly ClosingDate = this.sent.text('closingDate');

  override readonly IsBlocked = ['block', 'inactive'].includes(this.Status);
  readonly BlockTmp = this.Status === 'tmpblock';

  /** "seemain": all cards of the account share its balance; "check": each has its own. */
  readonly MoneyDistribution = this.sent.text('moneyDistribution');
  readonly IsSmsInformOn = this.sent.flag('smsInformOn');
  readonly SmsInformPhone = this.sent.text('smsPhone');
  readonly SmsInformPhones = this.sent.list<string>('smsInformPhones');
  readonly Contacts = this.sent.list<CardContact>('contacts');

  /** Set by the list of products; empty while the account isn't known. */
  AccountId = '';

  override getSmallNumber(): string {
    return this.CardNumber && maskTail(this.CardNumber);
  }
}
