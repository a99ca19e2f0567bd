/*
 * Gives typed, read-only shapes to three kinds of dictionary records. BankService pairs each class
 * with the service it asks for, 'banks', 'banks_ru' or 'contacts', and builds one object from each
 * record of the answer. The values are read out of `sent` during construction, so an object
 * doesn't follow later answers.
 */
import { ServerModel } from '@/core/utilities';

/** A branch of this bank. */
export class BankDirectoryItem extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Bik = this.sent.text('bik');
  readonly AbsCode = this.sent.text('absCode');
  readonly BranchType = this.sent.text('branchType');
  readonly FullName = this.sent.text('fullName');
  readonly ShortName = this.sent.text('shortName');
  /**
   * The quoted key is the record's own spelling: 'rkcBic' here, but 'rkcBik' in RussianBankItem.
   * Making them alike would leave one field without its value.
   */
  readonly RkcBic = this.sent.text('rkcBic');
  readonly Address = this.sent.text('address');
  readonly CityName = this.sent.text('cityName');
  readonly TariffZone = this.sent.text('tariffZone');
}

/** A bank to which rubles can be paid. */
export class RussianBankItem extends ServerModel {
  readonly Id = this.sent.text('id');
  /**
   * Kept as text, because a BIK can begin with a zero, which a number would lose.
   */
  readonly Bik = this.sent.text('bik');
  readonly Name = this.sent.text('name');
  readonly CorrAccount = this.sent.text('corrAccount');
  /** "51" and "52" are treasuries. */
  readonly TypeCode = this.sent.text('typeCode');
  readonly TypeName = this.sent.text('typeName');
  /** Accounts of the bank itself that a payment may name. */
  readonly Accounts = this.sent.list<{ id: string; number: string }>('accounts');
  readonly Place = this.sent.text('place');
  readonly PlaceTypeCode = this.sent.text('placeTypeCode');
  readonly PlaceTypeName = this.sent.text('placeTypeName');
  readonly Address = this.sent.text('address');
  readonly ZipCode = this.sent.text('zipCode');
  readonly RegionCode = this.sent.text('regionCode');
  readonly RegionName = this.sent.text('regionName');
  readonly StatusCode = this.sent.text('statusCode');
  readonly StatusName = this.sent.text('statusName');
  readonly ExternalPay = this.sent.text('externalPay');
  readonly InternalPay = this.sent.text('internalPay');
  readonly RkcBik = this.sent.text('rkcBik');
  readonly BikSwift = this.sent.text('bikSwift');
  readonly LicenseNum = this.sent.text('licenseNum');
  readonly Phone = this.sent.text('phone');
  readonly Uercode = this.sent.text('uercode');
}

/** How a region's clients reach the bank. */
export class BankContactItem extends ServerModel {
  /**
   * Nothing here serves as an id, so contacts can be told apart only by what they contain.
   */
  readonly Region = this.sent.text('region');
  readonly Phone = this.sent.text('phone');
  readonly Capt = this.sent.text('capt');
  readonly Descr = this.sent.text('descr');
  readonly Skype = this.sent.text('skype');
  readonly Email = this.sent.text('email');
}
