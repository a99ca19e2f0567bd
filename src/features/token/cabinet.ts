import { inject } from '@angular/core';
import { DocumentKinds } from '@/documents/basic';

export function joinCabinet(): void {
  inject(DocumentKinds).add({ cert_req: {}, cert_regen_req: {} }, () =>
    import('./certificate-request-document').then((m) => m.CertificateRequestFactory),
  );
}
