/*
 * Offers actions on a file as rows and passes on the tapped one. The actions become button models,
 * the list gives back a code, and `choose` turns that into an action again. The sheet doesn't
 * close itself: its opener sets `Loading` and ends it.
 */
import { Component, computed, input, signal } from '@angular/core';
import { FileAction } from '@/core/dialogs';
import { ActionButtonModel, DetailsActionComponent } from '@/ui/kit';
import { LoaderComponent } from '@/ui/shell';
import { ModalComponentBase } from './modal-component-base';

/**
 * The `Record` type makes a new `FileAction` without a caption fail to compile.
 */
const captions: Record<FileAction, string> = { share: 'Отправить', open: 'Открыть', save: 'Сохранить' };

/** Asks what to do with a file; `submit` reports the choice. */
@Component({
  selector: 'vn-file-action-modal',
  imports: [DetailsActionComponent, LoaderComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Выберите вариант</h2></header>
    <details-action [model]="buttons()" (toAction)="choose($event)" />
    <loader [loading]="Loading()" />
  `,
})
export class FileActionModal extends ModalComponentBase<FileAction> {
  readonly actions = input.required<readonly FileAction[]>();
  /** The chosen action is under way. */
  readonly Loading = signal(false);

  protected readonly buttons = computed(() =>
    this.actions().map((action) => new ActionButtonModel(action, captions[action])),
  );

  protected choose(code: string): void {
    // The code is a plain string; the search gives it its type back and ignores one that wasn't
    // offered.
    const action = this.actions().find((offered) => offered === code);
    if (action) {
      this.submit.next(action);
    }
  }
}
