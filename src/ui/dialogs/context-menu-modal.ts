import { Component } from '@angular/core';
import { IconComponent, actionIcons } from '@/ui/kit';
import { ModalComponentBase } from './modal-component-base';

export interface ContextMenuAction {
  readonly Title: string;
  readonly Description?: string;
  /** With "isLocked" the row shows a padlock: what it does isn't available yet. */
  readonly CssClass?: string;
  readonly Action: string;
}

/** A list of actions. `submit` reports the tapped one; the opener closes the list. */
@Component({
  selector: 'vn-context-menu-modal',
  imports: [IconComponent],
  templateUrl: './context-menu-modal.html',
})
export class ContextMenuModalComponent extends ModalComponentBase<string> {
  protected actions: readonly ContextMenuAction[] = [];

  initialize(actions: readonly ContextMenuAction[]): void {
    this.actions = actions;
  }

  protected icon({ Action, CssClass }: ContextMenuAction) {
    return CssClass?.includes('isLocked') ? 'lock' : (actionIcons[Action] ?? 'plus');
  }
}
