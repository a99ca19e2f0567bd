/*
 * Runs the countdown on fake timers and reads its text after time has passed and the input has
 * changed.
 */
import { TestBed } from '@angular/core/testing';
import { SecondsCountdownComponent } from './seconds-countdown';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// After 5 of 125 seconds 120 are left; a change to 65 takes off 60, which shows 1 : 0.
it.each([
  [125, 0, undefined, '2 : 5'],
  [125, 1, undefined, '2 : 4'],
  [125, 200, undefined, '0 : 0'],
  [0, 0, undefined, '0 : 0'],
  [125, 5, 65, '1 : 0'],
  [125, 10, 5, '0 : 0'],
])('of %i seconds, after %i and a change to %s, shows %s', (whole, passed, changed, text) => {
  const view = TestBed.createComponent(SecondsCountdownComponent);
  view.componentRef.setInput('Seconds', whole);
  view.detectChanges();
  vi.advanceTimersByTime(passed * 1000);
  view.componentRef.setInput('Seconds', changed ?? whole);
  view.detectChanges();
  expect(view.nativeElement.textContent).toBe(text);
});
