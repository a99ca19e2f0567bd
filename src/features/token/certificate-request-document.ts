import { Injectable } from '@angular/core';
import { ServerRecord } from '@/core/utilities';
import { DocumentFactoryBase, DocumentModelBase, DocumentType } from '@/documents';

/** A request for a certificate, or for a new one in place of one that ends. */
export class CertificateRequestDocument extends DocumentModelBase {
  /** The serial of the certificate that is replaced. */
  OldCryptoUuid = '';

  constructor(kind: DocumentType) {
    super('doc', kind);
    this.IsOrder = true;
    this.Title = kind === 'cert_req' ? 'Запрос на сертификат' : 'Запрос на перевыпуск сертификата';
  }

  /** The bank may still grant it. */
  get IsPending(): boolean {
    return !['end', 'rejected', 'decline', 'cancel', 'delete'].includes(this.Status?.Status ?? '');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    this.OldCryptoUuid = new ServerRecord(record).text('oldCryptoUuid');
  }
}

@Injectable({ providedIn: 'root' })
export class CertificateRequestFactory extends DocumentFactoryBase {
  override createModel(kind: DocumentType): DocumentModelBase {
    return new CertificateRequestDocument(kind);
  }
}
