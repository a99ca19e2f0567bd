import { Component, inject, input, signal } from '@angular/core';
import { Observable, finalize } from 'rxjs';
import { DocumentActionService } from '@/documents';
import { UiButtonComponent } from '@/ui/kit';
import type { TransactionHistoryItem } from '../../items/transaction-history-item';

/** The filled button of a document that waits to be signed or sent, for the footer of its page. */
@Component({
  selector: 'vn-history-main-action',
  imports: [UiButtonComponent],
  template: `<vn-ui-button [model]="model().MainAction" [loading]="running()" (onClick)="start($event)" />`,
})
export class HistoryMainActionComponent {
  readonly model = input.required<TransactionHistoryItem>();

  protected readonly running = signal(false);

  private readonly actions = inject(DocumentActionService);

  protected start(action?: string): void {
    if (this.running()) {
      return;
    }
    this.running.set(true);
    const outcome: Observable<unknown> =
      action === 'send'
        ? this.actions.sendDocument(this.model())
        : this.actions.signAndSendDocument(this.model());
    outcome.pipe(finalize(() => this.running.set(false))).subscribe();
  }
}
