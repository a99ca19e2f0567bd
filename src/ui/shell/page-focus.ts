import { DOCUMENT, Injectable, inject } from '@angular/core';

/**
 * Takes along those who hear the app or work with the keyboard: a page that has come has the focus on its heading, and
 * one that is seen again on what was tapped there. What already has the focus keeps it: a field, a tab, a dialog.
 */
@Injectable({ providedIn: 'root' })
export class PageFocus {
  private readonly document = inject(DOCUMENT);
  private readonly tapped = new WeakMap<Element, HTMLElement>();

  /** Begins to follow the pages; called once, when the app starts. */
  start(): void {
    // The events of pages don't bubble, but they are heard on their way down.
    this.document.addEventListener('ionViewWillLeave', ({ target }) => this.leave(target as Element), true);
    this.document.addEventListener('ionViewDidEnter', ({ target }) => this.enter(target as Element), true);
  }

  private leave(page: Element): void {
    const focused = this.document.activeElement;
    if (page.contains(focused) && focused?.matches('a, button')) {
      this.tapped.set(page, focused as HTMLElement);
    }
  }

  private enter(page: Element): void {
    const focused = this.document.activeElement;
    const pageOfFocus = focused?.closest('.ion-page');
    const isElsewhere = focused === this.document.body || (pageOfFocus && !pageOfFocus.contains(page));
    if (!isElsewhere || page.contains(focused)) {
      return;
    }

    const heading = page.querySelector<HTMLElement>('h1');
    if (heading) {
      heading.tabIndex = -1;
    }
    (this.tapped.get(page) ?? heading)?.focus({ preventScroll: true });
  }
}
