import { Component, inject, input, signal } from '@angular/core';
import { Observable, finalize } from 'rxjs';
import { DocumentActionService, DocumentReference } from '@/documents';
import { ActionButtonModel, UiButtonComponent } from '@/ui/kit';

/** The filled button of a document that waits to be signed or sent, for the footer of its page. */
@Component({
  selector: 'vn-history-main-action',
  imports: [UiButtonComponent],
  template: `<vn-ui-button [model]="action()" [loading]="running()" (onClick)="start($event)" />`,
})
export class HistoryMainActionComponent {
  readonly model = input.required<DocumentReference>();
  readonly action = input.required<ActionButtonModel>();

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
