import { inject } from '@angular/core';
import { DocumentKinds } from '@/documents/basic';

/** Registers what the rest of the cabinet needs of this feature. It loads no page. */
export function joinCabinet(): void {
  inject(DocumentKinds).add(
    { enquiry_request: { page: 'sample-document', path: ['Document', 'enquiry_req'] } },
    () => import('./enquiry-factory').then((m) => m.EnquiryFactory),
  );
}
