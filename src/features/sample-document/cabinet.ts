import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';

/** Registers what the rest of the cabinet needs of this feature. It loads no page. */
export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(['enquiry_request'], () =>
    import('./enquiry-factory').then((m) => m.EnquiryFactory),
  );
}
