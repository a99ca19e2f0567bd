/*
 * Checks where a released strip goes, then runs a menu of numbered panels on fake time. The page
 * collects each reported index, while `usable` lists the panels that aren't inert, which is the
 * shown one. Time must be advanced for effects, idle waits and slides to run.
 */
import { Component, signal, viewChild } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SwipeMenuComponent, SwipeMenuContentDirective } from './swipe-menu';
import { slideAfterRelease } from './swipe-release';

// With three panels, 0.2 isn't above the threshold, so it goes back in 0.2 * 30 = 6 frames, while
// 0.3 goes on in 0.7 * 30 = 21. With two, any shift switches: 0.002 rounds to 0, leaving all 30
// frames.
it.each([
  [0.1, 3, 0, 3],
  [0.2, 3, 0, 6],
  [0.3, 3, 1, 21],
  [-0.3, 3, -1, 21],
  [0.002, 2, 1, 30],
  [1, 3, 1, 1],
])(
  'let go at %d of its width, a strip of %i panels goes to %i in %i frames',
  (shift, panels, end, frames) => {
    expect(slideAfterRelease(shift, panels)).toEqual({ end, frames });
  },
);

@Component({
  imports: [SwipeMenuComponent, SwipeMenuContentDirective],
  template: `
    <vn-swipe-menu (activeItem)="reported.push($event)">
      @for (panel of panels(); track $index) {
        <p swipe-menu-content>{{ $index }}</p>
      }
    </vn-swipe-menu>
  `,
})
class Page {
  readonly panels = signal<unknown[]>([]);
  readonly menu = viewChild.required(SwipeMenuComponent);
  readonly reported: number[] = [];
}

async function open(length: number) {
  const view = TestBed.createComponent(Page);
  view.componentInstance.panels.set(Array.from({ length }));
  await vi.advanceTimersByTimeAsync(20);
  const element: HTMLElement = view.nativeElement;
  const usable = () =>
    [...element.querySelectorAll('p')].filter(({ inert }) => !inert).map((panel) => panel.textContent);
  return { menu: view.componentInstance.menu(), reported: view.componentInstance.reported, element, usable };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('moves on by itself without end, and counts anew after a tap', async () => {
  const { reported, element, usable } = await open(2);
  await vi.advanceTimersByTimeAsync(10_000);
  for (const type of ['pointerdown', 'pointerup']) {
    element.querySelector('p')?.dispatchEvent(new MouseEvent(type, { bubbles: true }));
    await vi.advanceTimersByTimeAsync(50);
  }
  // Some 24 s have passed since opening, but only 14 since the tap, less than the 15 s wait.
  await vi.advanceTimersByTimeAsync(14_000);
  expect(reported).toEqual([]);
  await vi.advanceTimersByTimeAsync(34_000);
  expect(reported).toEqual([1, 0, 1]);
  expect(usable()).toEqual(['1']);
});

it('jumps step by step, and takes no other order meanwhile', async () => {
  const { menu, reported, usable } = await open(5);
  menu.toggleToItem(3);
  menu.toggle(false);
  await vi.advanceTimersByTimeAsync(2000);
  // Going from 0 to 3 takes three slides, and each reports the final index, not the panel it
  // passes. The `toggle(false)` is ignored because the strip is already sliding.
  expect(reported).toEqual([3, 3, 3]);
  expect(usable()).toEqual(['3']);
});

it.each([
  ['with one panel', 1, false],
  ['for those who asked for less motion', 3, true],
])('stands still %s', async (_, panels, matches) => {
  vi.stubGlobal('matchMedia', () => ({ matches }));
  const { reported } = await open(panels);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(reported).toEqual([]);
});
