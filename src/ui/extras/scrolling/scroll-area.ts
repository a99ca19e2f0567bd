import { DestroyRef, afterNextRender, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { from, fromEvent, map, startWith, switchMap } from 'rxjs';

/** What scrolls the element: the nearest block around it that scrolls, else its page's content. The window never does. */
export async function findScrollArea({ parentElement: parent }: Element): Promise<Element> {
  if (!parent) {
    return document.documentElement;
  }
  if (parent.matches('ion-content')) {
    return scrollAreaOf(parent);
  }
  return /auto|scroll/.test(getComputedStyle(parent).overflowY) ? parent : findScrollArea(parent);
}

/** What scrolls in a `vn-content` or an `ion-content`; any other element scrolls itself. */
export async function scrollAreaOf(element: Element): Promise<Element> {
  const frame = element.matches('vn-content') ? element.firstElementChild : element;
  return frame?.matches('ion-content') ? frame.getScrollElement() : element;
}

/** The scroll offset at which the element stands at the top of the area. */
export function offsetWithin(area: Element, element: Element): number {
  const areaTop = area === document.documentElement ? 0 : area.getBoundingClientRect().top;
  return area.scrollTop + element.getBoundingClientRect().top - areaTop;
}

/** Tells the listener once the view is drawn and after every scroll of the area. Call it in a constructor. */
export function watchScroll(findArea: () => Promise<Element>, listener: (area: Element) => void): void {
  const destroyRef = inject(DestroyRef);
  const scrollsOf = (area: Element) =>
    fromEvent(area, 'scroll', { passive: true }).pipe(
      startWith(undefined),
      map(() => area),
    );
  afterNextRender(() =>
    from(findArea()).pipe(switchMap(scrollsOf), takeUntilDestroyed(destroyRef)).subscribe(listener),
  );
}
