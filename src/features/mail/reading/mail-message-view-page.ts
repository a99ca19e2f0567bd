import { Component, computed, inject } from '@angular/core';
import { Router } from '@angular/router';
import { EMPTY, map, tap } from 'rxjs';
import { markPage, routeParameters } from '@/core/navigation';
import { DocumentActionRouter } from '@/documents';
import { ContentMenuComponent, ModalService } from '@/ui/dialogs';
import { AlertComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { LetterMenu, letterActions } from '../letter-menu';
import { MailService } from '../mail-service';
import { getSendingActions } from '../models/mail-actions';
import type { MailMessage } from '../models/mail-message';
import { isFromBank } from '../models/messages-type';
import { LetterFilesComponent } from './letter-files';
import { LetterTextComponent } from './letter-text';

/** One letter. That of the bank counts as read once it is on the screen. */
@Component({
  selector: 'vn-mail-message-view-page',
  imports: [
    AlertComponent,
    ContentMenuComponent,
    LetterFilesComponent,
    LetterTextComponent,
    LoadedComponent,
    PageComponent,
    UiButtonComponent,
  ],
  templateUrl: './mail-message-view-page.html',
  styles: `
    dt {
      color: var(--ink-2);
      font: var(--t-small);
    }
    dd {
      margin: 0;
      overflow-wrap: anywhere;
    }
  `,
})
export class MailMessageViewPage {
  private readonly mailService = inject(MailService);
  private readonly documentActions = inject(DocumentActionRouter);
  private readonly modalService = inject(ModalService);
  private readonly menu = inject(LetterMenu);
  private readonly router = inject(Router);
  private readonly id = routeParameters().params['id'] ?? '';
  private readonly isStillHere = markPage(this.router);

  protected readonly isInbox = isFromBank(routeParameters().params['type']);
  protected readonly letter = new CompanyData({
    load: () =>
      this.mailService.getMessage(this.id, this.isInbox).pipe(
        map((found) => found.at(0)),
        tap((letter) => letter && this.isInbox && this.markRead()),
      ),
    reloadOn: this.isInbox ? EMPTY : this.mailService.onMailListChange(),
  });
  protected readonly sending = computed(() => {
    const letter = this.letter.value();
    return letter ? getSendingActions(letter) : [];
  });
  protected readonly canDelete = computed(() => !this.isInbox && this.letter.value()?.IsSigned === false);
  protected readonly actions = computed(() => [
    ...this.sending(),
    ...(this.isInbox ? [] : [letterActions.copy]),
    letterActions.export,
    ...(this.canDelete() ? [letterActions.delete] : []),
  ]);

  protected run(action: string, letter: MailMessage): void {
    if (action in letterActions) {
      this.menu.run(action, this.id);
    } else {
      this.documentActions.toAction(letter, action);
    }
  }

  protected answer(): void {
    void this.router.navigate(['/cabinet/mail/inbox', this.id, 'answer']);
  }

  private markRead(): void {
    this.mailService.markRead(this.id).subscribe({
      // On another page it would be taken for the failure of what the user does there.
      error: (error: unknown) =>
        this.isStillHere() && this.modalService.showError(error, 'Письмо осталось непрочитанным'),
    });
  }
}
