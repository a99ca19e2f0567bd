import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { Phone } from '@/platform';
import { Absence } from './absence';

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'performance'] }));
afterEach(() => void vi.useRealTimers());

it.each([
  ['a short absence', 29_900, 0, false],
  ['30 seconds', 30_000, 0, true],
  ['an hour in which the phone slept', 1000, 3_600_000, true],
  ['a clock set to before the leaving', 1000, -5000, true],
  ['a clock set to just after the leaving', 35_000, -30_000, true],
])('%s', (_, running, clockChange, isLong) => {
  const application = { paused: new Subject<void>(), resumed: new Subject<void>() };
  TestBed.configureTestingModule({ providers: [{ provide: Phone, useValue: { application } }] });
  const absence = TestBed.inject(Absence);
  const heard = vi.fn();
  absence.onReturn.subscribe(heard);

  application.paused.next();
  vi.advanceTimersByTime(running);
  vi.setSystemTime(Date.now() + clockChange);
  expect(absence.isLong).toBe(isLong);
  application.resumed.next();
  expect(heard).toHaveBeenCalledExactlyOnceWith(isLong);
});
