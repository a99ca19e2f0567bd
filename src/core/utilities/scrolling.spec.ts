import { scrollToElement, scrollToTop } from '.';

/** An element whose top stands this far below the top of the screen. */
function place(parent: Element, className: string, top: number): Element {
  const element = document.createElement('div');
  element.className = className;
  element.getBoundingClientRect = () => new DOMRect(0, top);
  parent.append(element);
  return element;
}

afterEach(() => document.body.replaceChildren());

it('moves the topmost dialog and leaves those under it alone', async () => {
  const [below, dialog] = [100, 200].map((top) => place(document.body, 'modal__scroll', top));
  below.scrollTop = dialog.scrollTop = 50;
  await scrollToElement(place(dialog, '', 500), 20, -10);
  expect([below.scrollTop, dialog.scrollTop]).toEqual([50, 340]);
  await scrollToTop(20);
  expect(dialog.scrollTop).toBe(0);
});

it('moves the content of the page that is seen, not of the one it covers', async () => {
  const [covered, seen] = ['ion-page-hidden', ''].map((className) => {
    const content = document.createElement('ion-content');
    const area = place(content, '', 0);
    area.scrollTop = 50;
    place(document.body, className, 0).append(content);
    return Object.assign(content, { getScrollElement: async () => area }) && area;
  });
  await scrollToTop(20);
  expect([covered.scrollTop, seen.scrollTop]).toEqual([50, 0]);
});
