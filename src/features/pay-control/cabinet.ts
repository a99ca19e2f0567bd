/*
 * Makes PayControl's request documents known to the cabinet and, on a phone, starts the key
 * manager and the notices. The signing code comes through dynamic imports.
 */
import { Injector, inject } from '@angular/core';
import { DocumentKinds } from '@/documents/basic';
import { Phone } from '@/platform';
import { PayControlNotices } from './pay-control-notices';

export function joinCabinet(): void {
  // Here inject works only during the synchronous call, so after the import has resolved the key
  // manager is taken through this injector.
  const injector = inject(Injector);
  inject(DocumentKinds).add(
    { request_paycontrol_on: {}, request_paycontrol_off: {}, cert_renew_paycontrol: {} },
    () => import('@/signing/pay-control').then((m) => m.PayControlRequestFactory),
  );
  // Only a phone holds keys.
  if (inject(Phone).system !== 'web') {
    void import('@/signing/pay-control').then((m) => injector.get(m.PayControlKeyManagerService).start());
    inject(PayControlNotices).start();
  }
}
