import { Component, input } from '@angular/core';
import { IconComponent } from '../icons/icon';
import { IconName } from '../icons/icons';

/** Why there is nothing to see, or what failed, and what to do about it: put the text and a button inside. */
@Component({
  selector: 'empty-list',
  imports: [IconComponent],
  template: `
    <vn-icon [name]="icon()" />
    @if (title()) {
      <p class="text-strong">{{ title() }}</p>
    }
    <div><ng-content /></div>
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      gap: var(--s2);
      padding: var(--s5) var(--s4);
      text-align: center;
      text-wrap: balance;
    }
    vn-icon {
      width: 40px;
      height: 40px;
      color: var(--ink-3);
    }
    div {
      color: var(--ink-2);
    }
    div:empty {
      display: none;
    }
  `,
})
export class EmptyListComponent {
  readonly icon = input<IconName>('document');
  readonly title = input<string>();
}
