import { Directive, computed, inject, input, signal } from '@angular/core';
import { CabinetLayoutService } from '../frames/cabinet-layout-service';
import { injectHost } from '../host-element';
import { findScrollArea, offsetWithin, watchScroll } from './scroll-area';

/** Gives its element the named class while the page is scrolled so far that the element has reached the header. */
@Directive({ selector: '[fixedScroll]', exportAs: 'fixedScroll', host: { '[class]': 'fixedClass()' } })
export class FixedScrollDirective {
  readonly fixedScroll = input('');

  private readonly hasReachedHeader = signal(false);
  readonly IsFixed = this.hasReachedHeader.asReadonly();
  protected readonly fixedClass = computed(() => (this.IsFixed() ? this.fixedScroll() : ''));

  constructor() {
    const host = injectHost();
    const layout = inject(CabinetLayoutService);
    watchScroll(
      () => findScrollArea(host),
      (area) =>
        this.hasReachedHeader.set(offsetWithin(area, host) - area.scrollTop <= (layout.HeaderHeight ?? 0)),
    );
  }
}
