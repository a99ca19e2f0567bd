import { ServerModel, distinctValues } from '@/core/utilities';

/** Every blank but the plain one. */
const specialBlanks = /[\u00A0\u1680\u180E\u2000-\u200B\u202F\u205F\u3000]/g;

/** An entry of one of the bank's dictionaries. */
export class DictionaryItem extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Code = this.sent.text('code');
  readonly Caption = this.sent.text('caption').replace(specialBlanks, ' ');
  readonly Description: string = this.sent.text('description');
  /** What forms send: the code, and for kinds of VAT the id. */
  readonly Value: string = this.Code;
  readonly Name: string =
    this.sent.text('name') || distinctValues([this.Code, this.Caption]).filter(Boolean).join('. ');
  readonly Swift = this.sent.text('swift');
  readonly IntName = this.sent.text('intName');
  readonly CountryCode = this.sent.text('countryCode');
  readonly Branch = this.sent.text('branch');
  readonly Address = this.sent.text('address');
  readonly Place = this.sent.text('place');
  readonly IsoCode = this.sent.text('isoCode');
  readonly Symbol = this.sent.text('symbol');
  readonly Direction = this.sent.text('direction');
  readonly Type = this.sent.text('responce');
  readonly Mnemo2 = this.sent.text('mnemo2');
  readonly IsDeleted = this.sent.flag('deleted');
}

/** A kind of VAT. */
export class NdsDictionaryItem extends DictionaryItem {
  override readonly Value = this.Id;
  override readonly Name = this.Caption;
  override readonly Description = '';
  /** The sentence for the purpose of a payment; {NDS} stands for the amount. */
  readonly NdsTemplate = this.sent.text('ndsTemplate');
  /** Percent. */
  readonly NdsRate = this.sent.text('ndsRate');
  readonly NdsInAmount = this.sent.flag('ndsInAmount');
  readonly NdsNo = this.sent.flag('ndsNo');
}

export class EncashmentDictionaryItem extends DictionaryItem {
  readonly CftName = this.sent.text('cftName');
  readonly NAmount = this.sent.text('nAmount');
  readonly NName = this.sent.text('nName');
}

/** Until when the bank carries out payments in a currency on the same day. */
export class CurrTimePayItem extends ServerModel {
  readonly CurrCode = this.sent.text('currCode');
  readonly CurrName = this.sent.text('currName');
  readonly SendTime = this.sent.text('sendTime');
}
