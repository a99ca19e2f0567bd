import { Component, signal } from '@angular/core';
import { FileAction } from '@/core/dialogs';
import { IconComponent, IconName, SpinnerComponent } from '@/ui/kit';
import { ModalComponentBase } from './modal-component-base';

const captions: Record<FileAction, { title: string; icon: IconName }> = {
  share: { title: 'Отправить', icon: 'send' },
  open: { title: 'Открыть', icon: 'open' },
  save: { title: 'Сохранить', icon: 'save' },
};

/** Asks what to do with a file; `submit` reports the choice. */
@Component({
  selector: 'vn-file-action-modal',
  imports: [IconComponent, SpinnerComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Выберите вариант</h2></header>
    @for (button of buttons; track button.action) {
      <button class="row" type="button" [disabled]="!!working()" (click)="submit.next(button.action)">
        <vn-icon [name]="button.icon" />
        <span class="row__text">{{ button.title }}</span>
        @if (working() === button.action) {
          <vn-spinner />
        }
      </button>
    }
  `,
})
export class FileActionModal extends ModalComponentBase<FileAction> {
  /** The action under way. */
  readonly working = signal<FileAction | undefined>(undefined);

  protected buttons: { action: FileAction; title: string; icon: IconName }[] = [];

  initialize(actions: readonly FileAction[]): void {
    this.buttons = actions.map((action) => ({ action, ...captions[action] }));
  }
}
