import { Injector, inject } from '@angular/core';
import { merge } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { CabinetEntry } from '@/core/session';
import { DocumentFactoryRegistry } from '@/documents/basic';
import { MainPageSlots } from '@/ui/shell';

export function joinCabinet(): void {
  const injector = inject(Injector);
  inject(DocumentFactoryRegistry).addLazy(['mail2bank', 'mail2client'], () =>
    import('./models/mail-document-factory').then((m) => m.MailDocumentFactory),
  );
  inject(MainPageSlots).add('header', () =>
    import('./mail-notification').then((m) => m.MailNotificationComponent),
  );
  merge(inject(CabinetEntry).onEnter, inject(GlobalEventService).onSetCompany()).subscribe(
    () => void import('./required/required-mail').then((m) => injector.get(m.RequiredMail).check()),
  );
}
