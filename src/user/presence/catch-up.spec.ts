import { TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { Subject, of, throwError } from 'rxjs';
import { ErrorModel, UnauthorizedError } from '@/core/http';
import { SessionLock } from '@/core/session';
import { provideTestPhone } from '@/testing';
import { DataLoadingScheduler } from '../cache/data-loading-scheduler';
import { DataService } from '../cache/data-service';
import { UserService } from '../company/user-service';
import { CatchUp } from './catch-up';

beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 11, 26, 23, 50) }));
afterEach(() => vi.useRealTimers());

/** Lets the user live through these steps, and tells what was read anew: everything, or what had become old. */
function play(story: string) {
  const [paused, resumed] = [new Subject<void>(), new Subject<void>()];
  const events = new Subject<NavigationEnd>();
  let failure: ErrorModel | undefined;
  const followActiveCompany = () => (failure ? throwError(() => failure) : of(false));
  TestBed.configureTestingModule({
    providers: [
      provideTestPhone({ application: { paused, resumed } }),
      { provide: Router, useValue: { url: '/cabinet/main', events } },
      { provide: NavController, useValue: {} },
      { provide: UserService, useValue: { followActiveCompany } },
    ],
  });
  const load = vi.fn(() => of(undefined));
  TestBed.inject(DataLoadingScheduler).register(load);
  const renewOld = vi.spyOn(TestBed.inject(DataService), 'renewOld');
  const lock = TestBed.inject(SessionLock);
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('visible');
  const turnScreen = (state: DocumentVisibilityState) => {
    visibility.mockReturnValue(state);
    document.dispatchEvent(new Event('visibilitychange'));
  };
  const steps: Record<string, () => unknown> = {
    '1min': () => vi.advanceTimersByTime(60_000),
    '2min': () => vi.advanceTimersByTime(2 * 60_000),
    '4min': () => vi.advanceTimersByTime(4 * 60_000),
    '6min': () => vi.advanceTimersByTime(6 * 60_000),
    stir: () => document.dispatchEvent(new Event('pointermove')),
    open: () => events.next(new NavigationEnd(1, '/cabinet/documents', '/cabinet/documents')),
    hide: () => turnScreen('hidden'),
    show: () => turnScreen('visible'),
    pause: () => paused.next(),
    resume: () => resumed.next(),
    lock: () => lock.lock(),
    unlock: () => lock.unlock('return'),
    offline: () => (failure = new ErrorModel()),
    online: () => (failure = undefined),
    refused: () => (failure = new UnauthorizedError()),
  };
  lock.unlock('login');
  TestBed.inject(CatchUp).watch();
  story.split(' ').forEach((step) => steps[step]());
  return { load, renewOld };
}

it.each([
  ['4min stir', 0],
  ['6min stir stir', 1],
  ['4min hide 4min show', 1],
  ['6min hide 4min show', 1],
  ['hide 4min show', 0],
  ['6min lock stir', 0],
  ['6min pause stir', 0],
  ['6min pause resume stir', 1],
  ['6min offline stir stir', 0],
  ['6min offline stir online 1min', 1],
  ['6min refused stir stir 1min', 1],
  ['6min 6min', 1], // midnight
  ['lock 6min 6min unlock 1min', 1],
  ['6min 6min 6min', 1],
])('after "%s" the data was read anew %i times', (story, times) => {
  expect(play(story).load).toHaveBeenCalledTimes(times);
});

it.each([
  ['1min open', 0],
  ['2min 1min', 0],
  ['2min open open 1min open', 1],
  ['2min open 2min open', 2],
  ['2min lock open', 0],
  ['2min offline open online open', 1],
  ['4min 4min stir open', 0], // who comes back finds everything new
])('after "%s" old balances and documents were read anew %i times, and nothing else', (story, times) => {
  const { load, renewOld } = play(story);
  expect(renewOld).toHaveBeenCalledTimes(times);
  expect(load).toHaveBeenCalledTimes(story.includes('stir') ? 1 : 0);
});
