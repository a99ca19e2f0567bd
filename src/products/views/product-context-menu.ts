/*
 * Draws a button for each action it is given and emits the code of the one tapped, leaving it to
 * the parent to carry the action out. An action that is not active stays in view, but its button
 * is disabled and emits nothing. Icons come from the table here first, then from the kit's shared
 * one.
 */
import { Component, input, output } from '@angular/core';
import { IconComponent, actionIcons } from '@/ui/kit';
import type { IconName } from '@/ui/kit';
import type { ProductActionModel } from '../actions/product-action-model';
import type { ProductActionCode } from '../models/product-action';

/** For the actions that only products have. */
const icons: Partial<Record<ProductActionCode, IconName>> = {
  payOrTransfer: 'payment',
  payLoan: 'schedule',
  transfer: 'payment',
  refill: 'income',
  withdraw: 'outcome',
  show: 'eye',
  hide: 'eye-off',
  rename: 'edit',
  lock: 'lock',
  block_card: 'lock',
  unlock: 'key',
  unblockCard: 'key',
  unblock_card: 'key',
  close_contr: 'close',
  close_card: 'close',
  create_card: 'card',
  recreate_card: 'refresh',
  limit_card: 'limits',
  change_limits_card: 'limits',
  set_limits_card: 'limits',
  restore_limits_card: 'limits',
  notification: 'bell',
  graph: 'schedule',
  template: 'template',
};

/**
 * An entry in the table above wins over the kit's for the same code: `rename` gives `edit`
 * whatever the kit holds. A code found in neither gives `settings`, so a new action has an icon
 * even before it is added here.
 */
export function productActionIcon(action: ProductActionCode): IconName {
  return icons[action] ?? actionIcons[action] ?? 'settings';
}

/** The actions behind a product's row, side by side. */
@Component({
  selector: 'product-context-menu, vn-product-context-menu',
  imports: [IconComponent],
  template: `
    @for (item of items(); track item.Action) {
      <button
        type="button"
        class="ionOption__btn"
        [class.isLocked]="!item.Active"
        [disabled]="!item.Active"
        (click)="select.emit(item.Action)"
      >
        <vn-icon [class]="'ionIcon_' + item.CssClass" [name]="iconOf(item.Action)" />
        {{ item.Title }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      background: var(--accent-soft);
    }
    button {
      position: relative;
      display: grid;
      flex: 1 1 auto;
      gap: var(--s1);
      place-content: center;
      justify-items: center;
      min-width: 4.5rem;
      max-width: 100%;
      min-height: var(--tap);
      padding: var(--s3) var(--s2);
      color: var(--accent-ink);
      font: var(--t-note);
      text-align: center;
    }
    .isLocked::before {
      position: absolute;
      top: var(--s2);
      left: calc(50% + 0.75rem);
    }
    button:focus-visible {
      outline-offset: -2px;
    }
  `,
  host: { class: 'productMenu' },
})
export class ProductContextMenuComponent {
  /**
   * The template tracks the buttons by `Action`, so a code should occur only once in the list.
   */
  readonly items = input.required<readonly ProductActionModel[]>();
  readonly select = output<ProductActionCode>();

  /**
   * A template can reach only the members of its component, so the module's function is exposed
   * through a field. It doesn't use `this`, so a plain reference is enough.
   */
  protected readonly iconOf = productActionIcon;
}
