/*
 * Declares the settings for signing documents: server paths in one group, the handling of
 * PayControl in the other. Most entries are plain options with a default, while
 * `getSigRestForType` combines two of them to choose where a signed document goes.
 */
import { ApiPaths, clientPath, optionalClientPath } from './api-paths';
import { group, options, present, reading, settings, truthy } from './options';

export class SigningEndPoints extends options({
  SignDocument: clientPath(truthy('document/sign')),
  SignDocumentForType: present<readonly { Type: string; Rest: string }[]>([]),
  DeleteSignDocument: clientPath(truthy('document/signature/delete')),
  CryptoGetDocumentData: clientPath(truthy('document/signature/data')),
  CryptoVerifyDocumentSigning: clientPath(truthy('document/signature/verifyandwrite')),
  GetSignature: clientPath(truthy('document/signature')),
  GetPaycontrolTransactionStatus: clientPath(present('crypto/transaction/paycontrol/status')),
  GetCryptoLibIdsForDocumentIdentity: optionalClientPath(),
}) {
  /** Where documents signed in this way are sent. */
  getSigRestForType(type?: string): string {
    // The first entry with exactly this type wins. A missing or empty type, a missing list or no
    // match all lead to `SignDocument`.
    const own = type && this.SignDocumentForType?.find(({ Type }) => Type === type);
    // `Rest` comes raw from the list, so the client prefix is added here.
    return own ? ApiPaths.ClientRestPath + own.Rest : this.SignDocument;
  }
}

/**
 * The default delay of 3 reads as 3000, so a configured value must stay in seconds.
 */
export class SigningOptions extends options({
  /** After signing with PayControl, the transaction is watched instead of the document. */
  CheckPaycontrolTransaction: present(false),
  CheckPaycontrolTransactionCount: present(40),
  /** Milliseconds between two questions; set in seconds. */
  CheckPaycontrolTransactionDelay: reading(present(3), (seconds) => seconds * 1000),
  HidePaycontrolSerts: present(false),
  offPayControlCancelDocument: present(false),
}) {}

export const SigningSettings = settings('signing', {
  EndPoints: group('endpoints', SigningEndPoints),
  Base: group('base', SigningOptions),
});
