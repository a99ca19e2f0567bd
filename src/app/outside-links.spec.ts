/*
 * Clicks links in a page body and checks which of them reach the phone's browser. One listener on
 * the document serves all the tests, and they share the mock `open`, so each test clears it before
 * it clicks.
 */
import { TestBed } from '@angular/core/testing';
import { Phone } from '@/platform';
import { openLinksOutside } from './outside-links';

const open = vi.fn();

// Once is enough: the listener sits on the document, which outlives every change of the body, and
// it has taken `browser` from the injector for good.
beforeAll(() => {
  TestBed.configureTestingModule({ providers: [{ provide: Phone, useValue: { browser: { open } } }] });
  TestBed.runInInjectionContext(openLinksOutside);
});

it.each<[markup: string, opened: string[], isPrevented: boolean]>([
  [
    '<label><a href="https://bank.example/rules"><b>условия</b></a></label>',
    ['https://bank.example/rules'],
    true,
  ],
  ['<a href="/tariffs.pdf">тарифы</a>', [`${location.origin}/tariffs.pdf`], true],
  ['<a href="#">подробнее</a>', [], true],
  ['<a href="tel:+78001234567">позвонить</a>', [], false],
  ['<b>текст</b>', [], false],
])('opens %s outside as %j', (markup, opened, isPrevented) => {
  open.mockClear();
  document.body.innerHTML = markup;
  // Where there is a <b>, it takes the click, so the first row needs `closest` to climb from it to
  // the link.
  const target = document.querySelector('b') ?? document.querySelector('a')!;
  // Without `bubbles` the click would never reach the document, and without `cancelable`
  // `defaultPrevented` would stay false.
  const click = new MouseEvent('click', { bubbles: true, cancelable: true });
  target.dispatchEvent(click);
  expect(open.mock.calls.map(([url]) => url)).toEqual(opened);
  expect(click.defaultPrevented).toBe(isPrevented);
});

it('leaves alone the links that the app follows itself', () => {
  open.mockClear();
  document.body.innerHTML = '<a href="/cabinet/mail">почта</a>';
  const link = document.querySelector('a')!;
  // The link's own listener runs before the document's, as the router's would, so the click
  // arrives there already prevented.
  link.addEventListener('click', (event) => event.preventDefault());
  link.click();
  expect(open).not.toHaveBeenCalled();
});
