import { Component, input } from '@angular/core';
import { IconComponent, IconName, actionIcons } from '@/ui/kit';
import { ModalComponentBase } from './modal-component-base';

export interface ContextMenuAction {
  readonly Title: string;
  readonly Description?: string;
  /** With "isLocked" the row shows a padlock: what it does isn't available yet. */
  readonly CssClass?: string;
  readonly Action: string;
  /** In place of the action's usual icon. */
  readonly Icon?: IconName;
}

/** A list of actions. Its result is the tapped one. */
@Component({
  selector: 'vn-context-menu-modal',
  imports: [IconComponent],
  templateUrl: './context-menu-modal.html',
})
export class ContextMenuModalComponent extends ModalComponentBase<string> {
  readonly actions = input.required<readonly ContextMenuAction[]>();

  protected icon({ Action, CssClass, Icon }: ContextMenuAction) {
    return CssClass?.includes('isLocked') ? 'lock' : (Icon ?? actionIcons[Action] ?? 'plus');
  }
}
