import { Component } from '@angular/core';
import { ModalComponentBase } from './modal-component-base';

export interface ContextMenuAction {
  readonly Title: string;
  readonly Description?: string;
  /** The row's picture, by class. */
  readonly CssClass?: string;
  /** Reported when the row is tapped. */
  readonly Action: string;
}

/** A list of actions as a sheet; it reports the tapped one by `submit` and leaves the closing to its opener. */
@Component({
  selector: 'vn-context-menu-modal',
  template: ``,
})
export class ContextMenuModalComponent extends ModalComponentBase {
  protected actions: readonly ContextMenuAction[] = [];

  initialize(actions: readonly ContextMenuAction[]): void {
    this.actions = actions;
  }

  protected closeModal(action: ContextMenuAction): void {
    this.submit.next(action.Action);
  }
}
