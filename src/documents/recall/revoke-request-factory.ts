import { Injectable } from '@angular/core';
import { DocumentFactoryBase } from '../models/document-kinds';
import { DocumentRevokeRequest } from '../models/document-revoke-request';

/** Reads what asks the bank not to carry out a document. */
@Injectable({ providedIn: 'root' })
export class RevokeRequestFactory extends DocumentFactoryBase {
  override createModel(): DocumentRevokeRequest {
    return new DocumentRevokeRequest();
  }
}
