import { Component, input } from '@angular/core';
import { IconComponent } from '../icons/icon';
import type { IconName } from '../icons/icons';
import { ClickAnimationDirective } from '../interaction/click-animation';

export interface MenuEntry {
  readonly title: string;
  readonly icon: IconName;
  /** What a tap does. */
  readonly run: () => void;
}

/** A card of rows that each lead somewhere. */
@Component({
  selector: 'vn-menu-list',
  imports: [ClickAnimationDirective, IconComponent],
  template: `
    @for (entry of entries(); track entry.title) {
      <button type="button" class="row" (clickAnimation)="entry.run()">
        <span class="mark"><vn-icon [name]="entry.icon" /></span>
        <span class="row__text">{{ entry.title }}</span>
        <vn-icon class="arrow" name="right" />
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow: hidden;
    }
    .row {
      min-height: 56px;
      padding-block: var(--s2);
    }
  `,
  host: { class: 'card' },
})
export class MenuListComponent {
  readonly entries = input.required<readonly MenuEntry[]>();
}
