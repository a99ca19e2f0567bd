/*
 * Holds what the bank sent about one company as read-only fields, each read from `sent` once,
 * while the object is being built. UserService makes it from the answer to its organization
 * request and keeps it in the cache under the company's key. A refusal with the code for a blocked
 * company is built into the same model, with `IsBlocked` set, so readers must look at that flag
 * and not wait for an error.
 */
import { ServerModel } from '@/core/utilities';
import { ContragentType } from './contragent-type';

/** Why the bank stopped the company's payments. */
export interface BlockInfo {
  blockTypeCaption?: string;
  blockAddInfo?: string;
}

/** The requisites of the active company, and whether the bank has blocked it. */
export class OrganizationModel extends ServerModel {
  readonly ShortName = this.sent.text('shortName');
  readonly FullName = this.sent.text('fullName');
  readonly IntName = this.sent.text('intName');
  readonly INN = this.sent.text('INN');
  /**
   * Derived, not sent: ten characters give UL, so '7709123453' is UL, and any other length, an
   * empty INN included, gives IP. Fields are set from top to bottom, so `INN` has to stay above.
   */
  readonly Type = this.INN.length === 10 ? ContragentType.UL : ContragentType.IP;
  readonly KPP = this.sent.text('KPP');
  readonly AdditionalKpp = this.sent.textList('additionalKpp');
  readonly OGRN = this.sent.text('OGRN');
  readonly OGRNDate = this.sent.text('OGRNDate');
  readonly OKPO = this.sent.text('OKPO');
  readonly OKATO = this.sent.text('OKATO');
  readonly IFNS = this.sent.text('IFNS');
  readonly Phone = this.sent.text('phone');
  readonly Resident = this.sent.text('resident');

  readonly LawAddress = this.sent.text('lawAddress');
  readonly LawCountry = this.sent.text('lawCountry');
  readonly LawCountryCode = this.sent.text('lawCountryCode');
  readonly LawZIP = this.sent.text('lawZIP');
  readonly LawRegion = this.sent.text('lawRegion');
  readonly LawArea = this.sent.text('lawArea');
  readonly LawCityType = this.sent.text('lawCityType');
  readonly LawCity = this.sent.text('lawCity');
  readonly LawStreet = this.sent.text('lawStreet');
  readonly LawHouse = this.sent.text('lawHouse');
  readonly LawFrame = this.sent.text('lawFrame');
  readonly LawFlat = this.sent.text('lawFlat');
  readonly IntAddress = this.sent.text('intAddress');

  /** The bank's branch that serves the company. */
  readonly BranchCodeRef = this.sent.text('branchCodeRef');
  readonly BranchName = this.sent.text('branchName');
  readonly ExtCorporateRef = this.sent.text('extCorporateRef');

  /**
   * A single block may come as a bare object instead of an array; it still reads as a list of one.
   */
  readonly BlockInfos = this.sent.list<BlockInfo>('blockInfos');
  readonly BlockStatuses = this.sent.textList('blockStatuses');
  readonly BlockDate = this.sent.text('blockDate');
  readonly BlockReason = this.sent.text('blockReason');

  /** What connects the company to the check of payees and to its bookkeeping program. */
  readonly KonturFocusSubscr = this.sent.text('konturFocusSubscr');
  readonly SvetophorAbsId = this.sent.text('svetophorAbsId');
  readonly Direct1cStatus = this.sent.flag('direct1cStatus');

  readonly CanPaymentByCredit = this.sent.flag('paymentByCredit');
  readonly InsuranceTransactionAllowed = this.sent.flag('insuranceTransactionAllowed');
  readonly NSO = this.sent.flag('nso');
  /** The contract of the salary project. */
  readonly PaymentContractNumber = this.sent.text('paymentContractNumber');
  readonly PaymentContractDate = this.sent.text('paymentContractDate');
  readonly AcquiringAgreementNumber = this.sent.text('acquiringAgreementNumber');
  readonly AcquiringAgreementDate = this.sent.date('acquiringAgreementDate');

  /**
   * The record doesn't tell `IsBlocked`; the caller works it out from the error code.
   */
  constructor(
    record?: object | null,
    readonly IsBlocked = false,
  ) {
    // The field initializers above run right after this call, so `sent` must be ready when it
    // returns.
    super(record);
  }
}
