import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';

export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(['doc_sms_inform'], () =>
    import('./sms-informing/sms-inform-factory').then((m) => m.SmsInformFactory),
  );
}
