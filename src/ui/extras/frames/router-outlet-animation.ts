import { Component, Injector, afterNextRender, inject } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { animateScrollTop, prefersLessMotion } from '@/core/utilities';
import { injectHost } from '../host-element';
import { findScrollArea, offsetWithin } from '../scrolling/scroll-area';

const timing = { duration: 400, easing: 'ease-in-out' };

/**
 * An outlet within a page, whose children slide in and out. A child's route says in its data where the page scrolls:
 * `scroll` is "top" (also without it), "self" for the outlet, or "element" for the one whose id is in `element`.
 */
@Component({
  selector: 'router-outlet-animation',
  imports: [RouterOutlet],
  template: `<router-outlet #outlet="outlet" (activate)="activateRoute(outlet)" />`,
  styles: `
    :host {
      position: relative;
      display: grid;
      grid-template-columns: 100%;
      overflow-x: clip;
    }
    router-outlet {
      display: none;
    }
  `,
})
export class RouterOutletAnimationComponent {
  private readonly host = injectHost();
  private readonly injector = inject(Injector);
  private shown?: HTMLElement;

  protected activateRoute({ activatedRouteData }: RouterOutlet): void {
    const { scroll, element } = activatedRouteData as { scroll?: string; element?: string };
    const leaving = this.shown;
    this.shown = this.host.querySelector<HTMLElement>('router-outlet + *') ?? undefined;
    if (!prefersLessMotion()) {
      this.shown?.animate({ opacity: [0, 1], translate: ['35%', '0'] }, timing);
      if (leaving) {
        this.slideOut(leaving);
      }
    }
    afterNextRender(() => void this.scrollToElementTop(scroll || 'top', element), {
      injector: this.injector,
    });
  }

  /** The router has taken the page away already: what it had drawn comes back for the moment. */
  private slideOut(page: HTMLElement): void {
    page.inert = true;
    Object.assign(page.style, { position: 'absolute', inset: '0', overflow: 'hidden' });
    this.host.prepend(page);
    page.animate({ opacity: [1, 0], translate: ['0', '-5%'] }, timing).onfinish = () => page.remove();
  }

  private async scrollToElementTop(mode: string, id = ''): Promise<void> {
    const area = await findScrollArea(this.host);
    const targets: Partial<Record<string, Element | null>> = {
      self: this.host,
      element: document.getElementById(id),
    };
    const target = targets[mode];
    if (target) {
      await animateScrollTop(area, offsetWithin(area, target));
    } else if (mode === 'top') {
      await animateScrollTop(area, 0);
    }
  }
}
