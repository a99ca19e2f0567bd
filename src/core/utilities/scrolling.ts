/** What scrolls on the screen now: the topmost dialog, else the visible page's content, else the document. */
export function getScrollArea(): Element {
  const shown = (selector: string) =>
    [...document.querySelectorAll(selector)].filter((element) => !element.closest('.ion-page-hidden')).at(-1);
  return shown('.modal__scroll') ?? shown('vn-content .content') ?? document.documentElement;
}

/** Brings the page, or the open dialog, to its top. */
export function scrollToTop(duration?: number): Promise<void> {
  return animateScrollTop(getScrollArea(), 0, duration);
}

/** Brings the element to the top of the page or of the open dialog, `offset` pixels further down the content. */
export function scrollToElement(element: Element, duration?: number, offset = 0): Promise<void> {
  const area = getScrollArea();
  const areaTop = area === document.documentElement ? 0 : area.getBoundingClientRect().top;
  const target = area.scrollTop + element.getBoundingClientRect().top - areaTop + offset;
  return animateScrollTop(area, target, duration);
}

/** Moves the element's scroll position; done when it has arrived. */
export function animateScrollTop(element: Element, target: number, duration = 500): Promise<void> {
  const from = element.scrollTop;
  const start = performance.now();
  return new Promise((resolve) => {
    const drawFrame = () => {
      const passed = performance.now() - start;
      element.scrollTop = easeInOutCubic(from, target, passed, duration);
      if (passed > duration) {
        resolve();
      } else {
        requestAnimationFrame(drawFrame);
      }
    };
    requestAnimationFrame(drawFrame);
  });
}

/** Where a movement stands after the time that has passed. */
export function easeInOutCubic(start: number, end: number, passed: number, duration: number): number {
  if (passed > duration) {
    return end;
  }
  const time = passed / duration;
  const progress = time < 0.5 ? 4 * time ** 3 : (time - 1) * (2 * time - 2) ** 2 + 1;
  return start + (end - start) * progress;
}

/** The element's place in the whole document, in whole pixels. */
export function getElementOffset(element: Element): { top: number; left: number } {
  const box = element.getBoundingClientRect();
  const { clientTop, clientLeft } = document.documentElement;
  return {
    top: Math.round(box.top + window.scrollY - clientTop),
    left: Math.round(box.left + window.scrollX - clientLeft),
  };
}

/** Brings a tapped tab into view within its strip. */
export function scrollToTab(event: Event): void {
  const tab = (event.target as Element).closest('button, a, [role=tab]');
  tab?.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'center' });
}
