import { Directive, signal } from '@angular/core';
import { injectHost } from '../host-element';
import { findScrollArea, watchScroll } from './scroll-area';

/** How far the page must be scrolled beyond the bar's own height, in px. */
const margin = 20;

/** Gives a bar its smaller title once the page is scrolled past it. */
@Directive({ selector: 'vn-navbar[compactOnScroll]', host: { '[class.on-scroll]': 'isCompact()' } })
export class CompactNavbarDirective {
  protected readonly isCompact = signal(false);

  constructor() {
    const bar = injectHost();
    let fullHeight = 0;
    watchScroll(
      () => findScrollArea(bar),
      ({ scrollTop }) => {
        fullHeight ||= bar.offsetHeight;
        this.isCompact.set(scrollTop > fullHeight + margin);
      },
    );
  }
}
