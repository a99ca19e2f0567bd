/*
 * Puts five directives on one paragraph and reads their effect from its inline style, each test
 * looking at its own property. Heights, screen size and time are faked, so `open` must run first
 * and every change needs a `settle` before the style is read.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ModalPositionDirective } from './dialogs/modal-position';
import { MobileHideDirective } from './display/mobile-hide';
import { TogglePropertyDirective } from './folding/toggle-property';
import { KeyboardFluidLayoutDirective } from './frames/keyboard-fluid-layout';
import { StickyScrollDirective } from './scrolling/sticky-scroll';

@Component({
  imports: [
    KeyboardFluidLayoutDirective,
    MobileHideDirective,
    ModalPositionDirective,
    StickyScrollDirective,
    TogglePropertyDirective,
  ],
  template: `
    <main style="overflow-y: auto">
      <p
        modalPosition
        visible
        defaultMarginTop="20"
        mobileHide
        keyboardfluidlayout
        style="height: 90%"
        stickyScroll
        [toggleProperty]="isOpen()"
      ></p>
    </main>
  `,
})
class Page {
  readonly isOpen = signal(false);
}

/**
 * The async form also lets promises resolve between timers; the scroll watch needs this, as it
 * finds its area through one.
 */
const settle = (time = 20) => vi.advanceTimersByTimeAsync(time);

/** A block of this height on a phone's screen of 390 by 800 px. */
async function open(height: number) {
  // Mocked before the page is created, because the first drawing already reads both heights.
  vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(height);
  vi.spyOn(Element.prototype, 'clientHeight', 'get').mockReturnValue(800);
  const page = TestBed.createComponent(Page);
  await settle();
  const area: HTMLElement = page.nativeElement.querySelector('main');
  return { area, style: area.querySelector('p')!.style, isOpen: page.componentInstance.isOpen };
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('innerWidth', 390);
  vi.stubGlobal('innerHeight', 800);
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe() {}
      disconnect() {}
    },
  );
});

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

it.each([
  [200, '220px'],
  [540, '20px'],
])('places a panel of %i px at %s', async (height, top) => {
  expect((await open(height)).style.marginTop).toBe(top);
});

it('hides a block on a narrow screen from the start', async () => {
  expect((await open(200)).style.display).toBe('none');
});

it('makes room for the keyboard', async () => {
  const { style } = await open(700);
  // The expected 400px is the block's 700 less the keyboard's 300.
  dispatchEvent(new CustomEvent('ionKeyboardDidShow', { detail: { keyboardHeight: 300 } }));
  await settle();
  expect(style.height).toBe('400px');
});

it('lets a block stick out only once it has stood open for a while', async () => {
  const { style, isOpen } = await open(200);
  const seen = [];
  // 400 ms open is too short and 600 is enough. The closed spell between them shows that the first
  // wait doesn't carry over.
  for (const [state, time] of [
    [true, 400],
    [false, 400],
    [true, 600],
  ] as const) {
    isOpen.set(state);
    await settle(time);
    seen.push(style.overflow);
  }
  expect(seen).toEqual(['hidden', 'hidden', 'visible']);
});

// A sidebar of 500 px fits into 800 and stays at 0. One of 1000 exceeds it by 200, so its lowest
// top is -(200 + 87) = -287: scrolling to 100 gives -100, to 900 stops at -287, and 50 px back
// gives -237.
it.each([
  [500, ['0px', '0px', '0px']],
  [1000, ['-100px', '-287px', '-237px']],
])('keeps a sidebar of %i px in sight on the way down and back', async (height, expected) => {
  const { area, style } = await open(height);
  const tops = [];
  for (const offset of [100, 900, 850]) {
    area.scrollTop = offset;
    area.dispatchEvent(new Event('scroll'));
    await settle();
    tops.push(style.top);
  }
  expect(tops).toEqual(expected);
});
