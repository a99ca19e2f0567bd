import { Component, computed, input } from '@angular/core';
import { IconName, icons } from './icons';

/** A picture of the set, in the colour of the text around it; it is never read out, so the control needs a caption. */
@Component({
  selector: 'vn-icon',
  template: `<svg viewBox="0 0 24 24"><path [attr.d]="path()" /></svg>`,
  styles: `
    :host {
      display: inline-block;
      flex: none;
      width: 1.5rem;
      height: 1.5rem;
    }
    svg {
      display: block;
      width: 100%;
      height: 100%;
      fill: none;
      stroke: currentColor;
      stroke-width: 1.8;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
  `,
  host: { 'aria-hidden': 'true' },
})
export class IconComponent {
  readonly name = input.required<IconName>();

  protected readonly path = computed(() => icons[this.name()]);
}
