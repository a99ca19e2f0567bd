import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';
import { PayControlKeyManagerService, PayControlRequestFactory } from '@/signing/pay-control';
import { PayControlNotices } from './pay-control-notices';

export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).add(inject(PayControlRequestFactory));
  inject(PayControlKeyManagerService).start();
  inject(PayControlNotices).start();
}
