import { Injector, inject } from '@angular/core';
import { filter, merge } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { CabinetEntry } from '@/core/session';
import { DocumentKinds } from '@/documents/basic';
import { MainPageSlots } from '@/ui/shell';
import { CatchUp } from '@/user/presence';

export function joinCabinet(): void {
  const injector = inject(Injector);
  inject(DocumentKinds).add({ mail2bank: { path: 'Mail2bank' }, mail2client: {} }, () =>
    import('./models/mail-document-factory').then((m) => m.MailDocumentFactory),
  );
  inject(MainPageSlots).add('header', () =>
    import('./mail-notification').then((m) => m.MailNotificationComponent),
  );
  merge(
    // Who only comes back hears of it from `CatchUp`.
    inject(CabinetEntry).onEnter.pipe(filter((kind) => kind !== 'return')),
    inject(GlobalEventService).onSetCompany(),
    inject(CatchUp).onStart,
  ).subscribe(
    () => void import('./required/required-mail').then((m) => injector.get(m.RequiredMail).check()),
  );
}
