import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';

export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(['cert_req', 'cert_regen_req'], () =>
    import('./certificate-request-document').then((m) => m.CertificateRequestFactory),
  );
}
