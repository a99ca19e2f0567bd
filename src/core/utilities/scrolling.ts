/** The frame of a page, which keeps its scrolling element to itself. */
interface PageFrame extends Element {
  getScrollElement(): Promise<Element>;
}

/** What scrolls on the screen now: the topmost dialog, else the visible page's content, else the document. */
export async function getScrollArea(): Promise<Element> {
  const dialog = [...document.querySelectorAll('.modal__scroll')].at(-1);
  const page = document.querySelector<PageFrame>('ion-content:not(.ion-page-hidden *)');
  return dialog ?? (await page?.getScrollElement()) ?? document.documentElement;
}

/** Brings the page, or the open dialog, to its top. */
export async function scrollToTop(duration?: number): Promise<void> {
  return animateScrollTop(await getScrollArea(), 0, duration);
}

/** Brings the element to the top of the page or the open dialog; a negative offset leaves room above it. */
export async function scrollToElement(element: Element, duration?: number, offset = 0): Promise<void> {
  const area = await getScrollArea();
  const areaTop = area === document.documentElement ? 0 : area.getBoundingClientRect().top;
  const distance = element.getBoundingClientRect().top - areaTop;
  return animateScrollTop(area, area.scrollTop + distance + offset, duration);
}

/** The user asked the phone for less motion. */
export function prefersLessMotion(): boolean {
  return window.matchMedia?.('(prefers-reduced-motion: reduce)').matches;
}

/** Where the element stands in the document, in whole pixels. */
export function getElementOffset(element: Element): { top: number; left: number } {
  const { top, left } = element.getBoundingClientRect();
  const { clientTop, clientLeft } = document.documentElement;
  return { top: Math.round(top + scrollY - clientTop), left: Math.round(left + scrollX - clientLeft) };
}

/** The position after the time passed, on a way that is gone fastest in its middle. */
export function easeInOutCubic(start: number, end: number, passed: number, duration: number): number {
  if (passed >= duration) {
    return end;
  }
  const time = passed / duration;
  return start + (end - start) * (time < 0.5 ? 4 * time ** 3 : 1 - 4 * (1 - time) ** 3);
}

/** Moves the scroll position; done when it has arrived. */
export function animateScrollTop(area: Element, target: number, duration = 500): Promise<void> {
  if (prefersLessMotion()) {
    area.scrollTop = target;
    return Promise.resolve();
  }
  const from = area.scrollTop;
  const start = performance.now();
  return new Promise((resolve) => {
    const drawFrame = () => {
      const passed = performance.now() - start;
      area.scrollTop = easeInOutCubic(from, target, passed, duration);
      if (passed < duration) {
        requestAnimationFrame(drawFrame);
      } else {
        resolve();
      }
    };
    requestAnimationFrame(drawFrame);
  });
}

/** Brings a tapped tab into view within its strip. */
export function scrollToTab(event: Event): void {
  const tab = (event.target as Element).closest('button, a, [role=tab]');
  tab?.scrollIntoView({
    behavior: prefersLessMotion() ? 'auto' : 'smooth',
    block: 'nearest',
    inline: 'center',
  });
}
