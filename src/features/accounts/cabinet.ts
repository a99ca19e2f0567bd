/*
 * Adds the doc_sms_inform kind with a lazily imported factory; needs an injection context.
 */
import { inject } from '@angular/core';
import { DocumentKinds } from '@/documents/basic';

export function joinCabinet(): void {
  inject(DocumentKinds).add({ doc_sms_inform: { path: 'SmsInform' } }, () =>
    import('./sms-informing/sms-inform-factory').then((m) => m.SmsInformFactory),
  );
}
