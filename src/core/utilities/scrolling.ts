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

/** Moves the scroll position, faster in the middle of the way; done when it has arrived. */
export function animateScrollTop(area: Element, target: number, duration = 500): Promise<void> {
  if (prefersLessMotion()) {
    area.scrollTop = target;
    return Promise.resolve();
  }
  const from = area.scrollTop;
  const start = performance.now();
  return new Promise((resolve) => {
    const drawFrame = () => {
      const time = Math.min((performance.now() - start) / duration, 1);
      const progress = time < 0.5 ? 4 * time ** 3 : 1 - 4 * (1 - time) ** 3;
      area.scrollTop = from + (target - from) * progress;
      if (time < 1) {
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
