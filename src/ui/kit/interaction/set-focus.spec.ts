import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SetFocusDirective } from './set-focus';

@Component({ imports: [SetFocusDirective], template: `<input [setFocus]="focused()" />` })
class Host {
  readonly focused = signal(false);
}

describe('setFocus', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it.each([
    ['appears within a second', 250, true],
    ['appears too late', 1500, false],
  ])('a field that %s', (_, appearsAfter, focused) => {
    const page = TestBed.createComponent(Host);
    const field: HTMLInputElement = page.nativeElement.querySelector('input');
    const focus = vi.spyOn(field, 'focus');
    const shownAt = Date.now() + appearsAfter;
    Object.defineProperty(field, 'offsetHeight', { get: () => (Date.now() >= shownAt ? 20 : 0) });

    page.componentInstance.focused.set(true);
    page.detectChanges();
    vi.advanceTimersByTime(3000);
    expect(focus).toHaveBeenCalledTimes(focused ? 1 : 0);
  });
});
