import { Directive, output } from '@angular/core';
import { injectHost } from '../host-element';
import { scrollAreaOf, watchScroll } from './scroll-area';

/** Lets a page hear how far its content is scrolled: `<vn-content (scroll)="…">`. */
@Directive({ selector: 'vn-content[scroll]' })
export class ContentScrollDirective {
  readonly scroll = output<{ detail: { scrollTop: number } }>();

  constructor() {
    const content = injectHost();
    watchScroll(
      () => scrollAreaOf(content),
      ({ scrollTop }) => this.scroll.emit({ detail: { scrollTop } }),
    );
  }
}
