import { Component, inject, input, linkedSignal } from '@angular/core';
import { DocumentActionService } from '@/documents';
import { IconComponent, UiButtonComponent } from '@/ui/kit';
import type { TotalGroupModel } from '../../list/total-group-model';

/** How many operations are selected, and what can be done with all of them: signing and sending. */
@Component({
  selector: 'history-group-total-panel',
  imports: [IconComponent, UiButtonComponent],
  template: `
    @if (model().CountLength; as count) {
      <div class="panel" role="region" aria-label="Выбранные операции" animate.enter="fade-in">
        <button type="button" class="icon-button" aria-label="Снять выделение" (click)="model().clear()">
          <vn-icon name="close" />
        </button>
        <span class="text-strong" role="status">Выбрано: {{ count }}</span>
        @if (canSign()) {
          <vn-ui-button [loading]="signing()" (onClick)="sign()">Подписать и отправить</vn-ui-button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      position: sticky;
      bottom: 0;
      z-index: 2;
      display: block;
    }
    /* The end of a page leaves room for the phone's buttons, too. */
    :host(:has(.panel)) {
      margin-bottom: calc(-1 * var(--ion-safe-area-bottom));
    }
    .panel {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--s2);
      min-height: 66px;
      margin-inline: calc(-1 * var(--s4));
      padding: var(--s2) var(--s4) max(var(--s2), var(--ion-safe-area-bottom)) var(--s1);
      border-top: 1px solid var(--line);
      background: var(--card);
    }
    .text-strong {
      flex: 1;
      white-space: nowrap;
    }
    vn-ui-button {
      flex: 1 1 auto;
      margin-left: var(--s3);
    }
  `,
})
export class HistoryGroupTotalPanelComponent {
  readonly model = input.required<TotalGroupModel>();

  protected readonly signing = linkedSignal({ source: () => this.model(), computation: () => false });

  private readonly actions = inject(DocumentActionService);

  protected canSign(): boolean {
    return this.model().Actions.some(({ Action }) => Action === 'sign_and_send');
  }

  /** What was signed leaves the selection when its list is read anew. */
  protected sign(): void {
    this.signing.set(true);
    this.actions.signAndSendDocument(this.model().Documents).subscribe({
      complete: () => this.signing.set(false),
    });
  }
}
