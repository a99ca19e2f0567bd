/*
 * Plays short stories of steps and counts the notices shown and the returns told. Each word of a
 * story names an entry in `steps`, which moves the app, the lock, the session or the clock. Every
 * story begins unlocked, in front and in the cabinet.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NEVER, Subject } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { provideTestPhone } from '@/testing';
import { SessionLock } from './session-lock';
import { UserPresence } from './user-presence';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

// In "pause notice resume lock second unlock unlock" the app counts as in front after 1000 ms, but
// the notice waits for the first unlock; the second adds nothing, as `whenPresent` delivers once.
it.each([
  ['notice', 1, 0],
  ['pause notice second', 0, 0],
  ['pause notice resume', 0, 0],
  ['pause notice resume second', 1, 1],
  ['pause notice resume pause second', 0, 0],
  ['pause notice resume lock second', 0, 0],
  ['pause notice resume lock second unlock unlock', 1, 1],
  ['lock notice logout second unlock', 0, 0],
  ['hide notice second', 0, 0],
  ['hide notice show second', 1, 1],
  ['message second', 1, 0],
  ['message pause second', 0, 0],
  ['message logout second unlock', 0, 0],
])('after "%s" has shown %i notices and told of %i returns', (story, notices, returns) => {
  const [paused, resumed] = [new Subject<void>(), new Subject<void>()];
  TestBed.configureTestingModule({
    providers: [
      provideTestPhone({ application: { paused, resumed } }),
      { provide: Router, useValue: { url: '/cabinet/main', events: NEVER } },
    ],
  });
  // Must come before the steps: the constructor subscribes to `paused` and `resumed`, and a
  // Subject doesn't repeat what was missed.
  const [presence, lock] = [TestBed.inject(UserPresence), TestBed.inject(SessionLock)];
  const [shown, returned] = [vi.fn(), vi.fn()];
  const hidden = vi.spyOn(document, 'hidden', 'get');
  const turnPage = (isHidden: boolean) => {
    // Set before the event, because the listeners read `document.hidden` while it is dispatched.
    hidden.mockReturnValue(isHidden);
    document.dispatchEvent(new Event('visibilitychange'));
  };
  const steps: Record<string, () => unknown> = {
    notice: () => presence.whenPresent().subscribe(shown),
    message: () => presence.whenRead().subscribe(shown),
    pause: () => paused.next(),
    resume: () => resumed.next(),
    second: () => vi.advanceTimersByTime(1000),
    hide: () => turnPage(true),
    show: () => turnPage(false),
    lock: () => lock.lock(),
    unlock: () => lock.unlock('return'),
    logout: () => TestBed.inject(GlobalEventService).unauthorizationEvent(),
  };
  lock.unlock('login');
  presence.onReturn.subscribe(returned);
  story.split(' ').forEach((step) => steps[step]());
  expect([shown.mock.calls.length, returned.mock.calls.length]).toEqual([notices, returns]);
  // The document outlives the case, and a spy left on it would reach the next one.
  hidden.mockRestore();
});
