import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';

/** Registers what the rest of the cabinet needs of this feature. It loads no page. */
export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(['cert_req', 'cert_regen_req'], () =>
    import('./certificate-request-document').then((m) => m.CertificateRequestFactory),
  );
}
