import { Directive, signal } from '@angular/core';
import { injectHost } from '../host-element';
import { findScrollArea, watchScroll } from './scroll-area';

/** The room that stays below a high sidebar, in px. */
const roomBelow = 87;

/** Keeps a sidebar in sight beside a long page. One that is higher than the screen scrolls along until its end shows. */
@Directive({
  selector: '[stickyScroll]',
  exportAs: 'stickyScroll',
  host: { style: 'position: sticky; align-self: start', '[style.top.px]': 'top()' },
})
export class StickyScrollDirective {
  protected readonly top = signal(0);

  constructor() {
    const sidebar = injectHost();
    let lastOffset = 0;
    watchScroll(
      () => findScrollArea(sidebar),
      ({ scrollTop, clientHeight }) => {
        const excess = sidebar.offsetHeight - clientHeight;
        const highest = excess > 0 ? -(excess + roomBelow) : 0;
        this.top.set(Math.max(highest, Math.min(0, this.top() - (scrollTop - lastOffset))));
        lastOffset = scrollTop;
      },
    );
  }
}
