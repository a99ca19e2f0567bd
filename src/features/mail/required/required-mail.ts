import { Injectable, inject } from '@angular/core';
import { EMPTY, Subscription, from, map, merge, switchMap } from 'rxjs';
import { SessionLock } from '@/core/session';
import { ModalService } from '@/ui/dialogs';
import { DataService } from '@/user';
import { MailService } from '../mail-service';
import { MailSettings } from '../mail-settings';

/** Puts the letters that the bank needs the user to read before everything else in the cabinet. */
@Injectable({ providedIn: 'root' })
export class RequiredMail {
  private readonly mailService = inject(MailService);
  private readonly modalService = inject(ModalService);
  private readonly dataService = inject(DataService);
  private readonly lock = inject(SessionLock);
  private checking = Subscription.EMPTY;
  /** The dialog that is open, and whose letters it shows. */
  private shown?: { company?: string; close(): void };

  check(): void {
    if (!MailSettings.Instance.MailOptions.OnShowRequiredMessagesModal) {
      return;
    }
    if (this.shown && this.shown.company === this.dataService.getPersonalKey()) {
      return;
    }

    this.shown?.close();
    this.checking.unsubscribe();
    this.checking = this.mailService
      .getRequiredMessages()
      .pipe(
        switchMap((letters) =>
          letters.length
            ? from(import('./required-mail-modal')).pipe(
                map((m) => ({ letters, modal: m.RequiredMailModal })),
              )
            : EMPTY,
        ),
      )
      .subscribe(({ letters, modal }) => {
        const company = this.dataService.getPersonalKey();
        // The user has logged out meanwhile.
        if (!this.lock.isUnlocked() && !company) {
          return;
        }
        const dialog = this.modalService.show(
          modal,
          { letters },
          { place: 'required', sheetClass: 'modal-layout_full', isUnbidden: true },
        );
        const shown = (this.shown = { company, close: () => dialog.close() });
        merge(dialog.onClose, dialog.onDestroy).subscribe(() => {
          if (this.shown === shown) {
            this.shown = undefined;
          }
        });
      });
  }
}
