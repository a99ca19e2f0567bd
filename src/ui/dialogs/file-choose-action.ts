/*
 * Draws a button for each offered action and passes a tap on through `OnAction`. The opener calls
 * `initialize`, subscribes, and sets `running` while it works. With 'save' running, its button
 * shows the loading state and the others are disabled; null enables them all again.
 */
import { Component, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { FileAction } from '@/core/dialogs';
import { IconName, UiButtonComponent } from '@/ui/kit';
import { ModalComponentBase } from './modal-component-base';

/** Asks what to do with a file. */
@Component({
  selector: 'vn-file-choose-action',
  imports: [UiButtonComponent],
  template: `
    <header class="modal__header">
      <h2 class="modal__title">Выберите вариант</h2>
    </header>
    <div class="modal__content">
      @for (action of offered; track action) {
        <vn-ui-button
          type="secondary"
          [icon]="looks[action].icon"
          [loading]="running() === action"
          [enabled]="!running() || running() === action"
          (onClick)="OnAction.next(action)"
          >{{ looks[action].title }}</vn-ui-button
        >
      }
    </div>
  `,
  styles: `
    .modal__content {
      display: grid;
      gap: var(--s3);
    }
  `,
})
export class FileChooseActionComponent extends ModalComponentBase {
  /**
   * A tap is only reported; closing the sheet is left to the subscriber.
   */
  readonly OnAction = new Subject<FileAction>();
  /** The action that is being done: nothing else can be chosen meanwhile. */
  readonly running = signal<FileAction | null>(null);

  protected readonly looks: Readonly<Record<FileAction, { title: string; icon: IconName }>> = {
    share: { title: 'Отправить', icon: 'send' },
    open: { title: 'Открыть', icon: 'open' },
    save: { title: 'Сохранить', icon: 'save' },
  };
  /**
   * A plain field, not a signal: a later change doesn't ask for a redraw by itself, so fill it
   * before the sheet opens.
   */
  protected offered: readonly FileAction[] = [];

  override initialize(offered: readonly FileAction[]): void {
    this.offered = offered;
  }
}
