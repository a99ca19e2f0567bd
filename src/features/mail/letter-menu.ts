import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { finalize } from 'rxjs';
import { RoutingStateService, markPage } from '@/core/navigation';
import { DocumentActionService } from '@/documents';
import { ModalService } from '@/ui/dialogs';
import { ActionButtonModel } from '@/ui/kit';
import { MailService } from './mail-service';

export const letterActions = {
  copy: new ActionButtonModel('copy', 'Копировать'),
  export: new ActionButtonModel('export', 'Экспорт'),
  delete: new ActionButtonModel('delete', 'Удалить'),
};

/** Carries out `letterActions` for the page that shows or edits a letter. */
@Injectable({ providedIn: 'root' })
export class LetterMenu {
  private readonly mailService = inject(MailService);
  private readonly documentActions = inject(DocumentActionService);
  private readonly modalService = inject(ModalService);
  private readonly routingState = inject(RoutingStateService);
  private readonly router = inject(Router);
  private readonly deleting = new Set<string>();

  run(action: string, id: string): void {
    switch (action) {
      case 'copy':
        return void this.router.navigate(['/cabinet/mail/outbox', id, 'copy']);
      case 'export':
        return this.documentActions.printDocument(id);
      case 'delete':
        return void this.deleteMessage(id);
    }
  }

  private async deleteMessage(id: string): Promise<void> {
    if (
      this.deleting.has(id) ||
      !(await this.modalService.confirm({ title: 'Удалить сообщение', message: 'Вы уверены?' }))
    ) {
      return;
    }

    const isStillHere = markPage(this.router);
    this.deleting.add(id);
    this.mailService
      .deleteMessage(id)
      .pipe(finalize(() => this.deleting.delete(id)))
      .subscribe({
        next: () => isStillHere() && void this.routingState.toBack(),
        error: (error: unknown) => this.modalService.showError(error),
      });
  }
}
