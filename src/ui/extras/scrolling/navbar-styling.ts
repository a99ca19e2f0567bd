import { Directive, input } from '@angular/core';
import { injectHost } from '../host-element';
import { scrollAreaOf, watchScroll } from './scroll-area';

/** On a page's content: a header is transparent while the content is at its top, and filled from then on. */
@Directive({ selector: '[navbar-styling]' })
export class NavbarStylingDirective {
  /** The header's element, or whoever knows it. */
  readonly header = input.required<Element | { getNativeElement(): Element }>({ alias: 'navbar-styling' });

  constructor() {
    const content = injectHost();
    watchScroll(
      () => scrollAreaOf(content),
      ({ scrollTop }) => this.restyle(scrollTop <= 0),
    );
  }

  private restyle(isAtTop: boolean): void {
    const header = this.header();
    const { classList } = header instanceof Element ? header : header.getNativeElement();
    classList.add('header_transform');
    classList.toggle('header_transparent', isAtTop);
    classList.toggle('header_fill', !isAtTop);
  }
}
