/*
 * Reads the owner's details out of a server answer into typed, read-only fields.
 * `ProductLookupService` picks the class by what was asked: an account, a card or a phone.
 */
import { ServerModel } from '@/core/utilities';

/** The bank's client who owns an account. */
export class SelfTransferCorrespondent extends ServerModel {
  readonly CorrAccType = this.sent.text('corrAccType');
  readonly CorrBankBik = this.sent.text('corrBankBik');
  readonly CorrType = this.sent.text('corrType');
  readonly CorrFirstname = this.sent.text('corrFirstname');
  readonly CorrSecondname = this.sent.text('corrSecondname');
  readonly CorrLastname = this.sent.text('corrLastname');
  readonly CorrFullname = this.sent.text('corrFullname');
  readonly CorrContractId = this.sent.text('corrContractId');
  /**
   * Read as a number, unlike the other codes here, so it may be undefined.
   */
  readonly CorrProductCode = this.sent.number('corrProductCode');
  readonly CorrInn = this.sent.text('corrInn');
}

/** The owner of a card. */
export class SelfTransferCardCorrespondent extends SelfTransferCorrespondent {
  /**
   * Declared in both subclasses and not in the base, so the answer about an account has no such
   * field.
   */
  readonly CorrAccNumber = this.sent.text('corrAccNumber');
  readonly CorrCardMode = this.sent.text('corrCardMode');
  readonly CorrCardType = this.sent.text('corrCardType');
  readonly CorrCardHash = this.sent.text('corrCardHash');
}

/** The owner of a phone number. */
export class SelfTransferPhoneCorrespondent extends SelfTransferCorrespondent {
  readonly CorrAccNumber = this.sent.text('corrAccNumber');
  readonly CorrCardNumber = this.sent.text('corrCardNumber');
}
