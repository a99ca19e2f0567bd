import { ApiPaths, clientPath } from './api-paths';
import { group, options, present, settings } from './options';

export class CertificateEndPoints extends options({
  CryptoCreateCSRRequest: clientPath(present('crypto/certificate_request/create')),
  CryptoReCreateCSRRequest: clientPath(present('crypto/certificate_regen_request/create')),
}) {
  CryptoGetCertificateData(id: string | number): string {
    return `${ApiPaths.ClientRestPath}crypto/certificate/${id}`;
  }

  GetCryptoCertificateX509Data(id: string | number): string {
    return `${this.CryptoGetCertificateData(id)}/params`;
  }
}

export class CertificateOptions extends options({ HideTogglePasswordVisibleIcon: present(false) }) {}

export const CertificateSettings = settings('cryptoOptions', {
  EndPoints: group('endpoints', CertificateEndPoints),
  Base: group('base', CertificateOptions),
});
