import { Directive, input } from '@angular/core';
import { animateScrollTop } from '@/core/utilities';
import { injectHost } from '../host-element';
import { findScrollArea, offsetWithin, scrollAreaOf } from './scroll-area';

/** A tap scrolls to `scrollYTarget`, else to the element of `scrollTargetSelector`, else to that of the link's "#id". */
@Directive({ selector: '[scrollTo]:not([slimScroll])', host: { '(click)': 'scroll($event)' } })
export class ScrollToDirective {
  /** What scrolls, if not the area around the target. "html" and "body" mean the page's content. */
  readonly scrollableElementSelector = input('');
  readonly scrollTargetSelector = input('');
  /** An offset in px. */
  readonly scrollYTarget = input<number | string>('');

  private readonly host = injectHost();

  protected scroll(click: Event): void {
    click.preventDefault();
    const offset = this.scrollYTarget() === '' ? undefined : Number(this.scrollYTarget());
    if (Number.isNaN(offset)) {
      throw new Error('scrollYTarget must have numerical values');
    }
    const target = offset === undefined ? this.findTarget() : this.host;
    if (!target) {
      return;
    }
    void this.findArea(target)?.then((area) => animateScrollTop(area, offset ?? offsetWithin(area, target)));
  }

  private findTarget(): Element | null | undefined {
    if (this.scrollTargetSelector()) {
      return this.page.querySelector(this.scrollTargetSelector());
    }
    const id = /#(.+)/.exec(this.host.getAttribute('href') ?? '')?.[1];
    return [...this.page.querySelectorAll('[id]')].find((element) => element.id === id);
  }

  private findArea(target: Element): Promise<Element> | undefined {
    const selector = this.scrollableElementSelector().replace(/^(html|body)$/, 'ion-content');
    if (!selector) {
      return findScrollArea(target);
    }
    const element = this.page.querySelector(selector);
    return element ? scrollAreaOf(element) : undefined;
  }

  /** Covered pages stay in the document, and may have the same elements. */
  private get page(): ParentNode {
    return this.host.closest('.ion-page') ?? document;
  }
}
