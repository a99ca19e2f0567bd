/*
 * Scrolls the host into view once, after the next render; the switch is read at that moment, so
 * changing it later does nothing.
 */
import { Directive, afterNextRender, booleanAttribute, input } from '@angular/core';
import { prefersLessMotion } from '@/core/utilities';
import { injectHost } from '../host-element';

/** Scrolls its element into sight when it appears. */
@Directive({ selector: '[web-scroll]' })
export class WebScrollDirective {
  /**
   * The bare attribute counts as true, "false" turns it off.
   */
  readonly isOn = input(true, { alias: 'web-scroll', transform: booleanAttribute });

  constructor() {
    const host = injectHost();
    afterNextRender(() => {
      if (this.isOn()) {
        host.scrollIntoView({ block: 'start', behavior: prefersLessMotion() ? 'auto' : 'smooth' });
      }
    });
  }
}
