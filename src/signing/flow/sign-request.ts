import { DocumentIdsGroup } from '@/documents';
import { CryptoCertificate, DocumentSignature } from '@/signing/certificates';
import { SecurityModel } from '@/signing/confirmation';

/** One step of signing documents of one kind: with a code in the model, or without, to make the bank send one. */
export interface SignRequest {
  readonly documents: DocumentIdsGroup;
  readonly certificate: CryptoCertificate;
  /** Takes up what comes of the step. */
  readonly model: SecurityModel;
  /** The signature to be deleted, instead of signing. */
  readonly signature?: DocumentSignature;
  /** Whether the dialog is closed by now: then nothing more is asked of its user. */
  readonly isClosed?: () => boolean;
  /** Called right before a token's signatures go to the bank; false when the dialog is closed by then. */
  readonly beginWriting?: () => boolean;
}
