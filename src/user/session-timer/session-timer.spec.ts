import { TestBed } from '@angular/core/testing';
import { Subject, firstValueFrom, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { SessionLock } from '@/core/session';
import { applySettings, resetSettings } from '@/core/settings';
import { TestRequests, provideTestPhone } from '@/testing';
import { ModalContainer, ModalService } from '@/ui/dialogs';
import { BaseUserService } from '../session/base-user-service';
import { SessionWarning, UserServiceOptions } from '../session/user-service-options';
import { SessionTimer } from './session-timer';

const resumed = new Subject<void>();
const failure = (StatusCode: number) => throwError(() => Object.assign(new ErrorModel(), { StatusCode }));
const pass = (seconds: number) => vi.advanceTimersByTime(seconds * 1000);
const tap = () => document.body.dispatchEvent(new Event('pointerdown'));

function logIn({ session = {}, properties = {}, options = undefined as object | undefined } = {}) {
  applySettings({ apiEndpoint: '/api/', user: { session: { onSessionCheckTimeLife: true, ...session } } });
  const bank = { ping: { passwordExpired: false } as unknown };
  const requests = new TestRequests(({ method }) => (method === 'POST' ? bank.ping : properties));
  TestBed.configureTestingModule({
    providers: [
      requests.providers,
      provideTestPhone({ application: { resumed } }),
      options ? { provide: UserServiceOptions, useValue: options } : [],
    ],
  });
  const logout = vi.spyOn(TestBed.inject(BaseUserService), 'logout').mockImplementation(() => {});
  const show = vi.spyOn(TestBed.inject(ModalService), 'show');
  const timer = TestBed.inject(SessionTimer);
  TestBed.inject(SessionLock).unlock('login');
  timer.setupTimer();
  const warning = () => show.mock.results.at(-1)?.value as ModalContainer<SessionWarning> | undefined;
  const pings = () => requests.sent.filter(({ method }) => method === 'POST').length;
  return { bank, requests, timer, logout, warning, pings };
}

beforeEach(() => {
  resetSettings();
  localStorage.clear();
  vi.useFakeTimers();
});

afterEach(() => {
  TestBed.inject(ModalService).closeEverything();
  vi.useRealTimers();
});

it('does nothing while its option is off', () => {
  const { requests, logout } = logIn({ session: { onSessionCheckTimeLife: false } });
  pass(2000);
  expect([requests.sent, logout.mock.calls, localStorage.getItem('loginTime')]).toEqual([[], [], null]);
});

it('warns 70 seconds before the end, and ends a session whose warning nobody answers', () => {
  const { logout, warning } = logIn();
  expect(localStorage.getItem('loginTime')).toBe(`${Date.now()}`);
  pass(829);
  expect(warning()).toBeUndefined();
  pass(1);
  expect(warning()?.isOpen).toBe(true);
  tap();
  pass(69);
  expect(logout).not.toHaveBeenCalled();
  pass(100);
  expect(logout).toHaveBeenCalledOnce();
  expect(warning()?.isOpen).toBe(false);
});

it.each<[string, (warning: ModalContainer<SessionWarning>) => void, boolean]>([
  ['goes on', ({ instance }) => instance.submit.next(), true],
  ['closes the warning', (warning) => warning.innerClose(), true],
  ['leaves', ({ instance }) => instance.cancel.next(), false],
])('follows a user who %s', (_, answer, goesOn) => {
  const { logout, warning, pings } = logIn();
  pass(830);
  answer(warning()!);
  expect(logout).toHaveBeenCalledTimes(goesOn ? 0 : 1);
  pass(820);
  expect([warning()?.isOpen, pings(), logout.mock.calls.length]).toEqual(
    goesOn ? [false, 2, 0] : [false, 1, 1],
  );
});

it('lets the session run out when there is no warning to show', () => {
  const { logout, warning } = logIn({ options: { sessionWarningComponent: null } });
  pass(900);
  expect(warning()).toBeUndefined();
  expect(logout).toHaveBeenCalledOnce();
});

it.each([
  ['the bank answers', { passwordExpired: false }],
  ['the connection is lost', failure(0)],
  ['the bank is out of order', failure(503)],
])('never disturbs a working user while %s', (_, ping) => {
  const { bank, logout, warning, pings } = logIn();
  bank.ping = ping;
  for (let taps = 0; taps < 10; taps++) {
    pass(400);
    tap();
  }
  expect([warning(), logout.mock.calls]).toEqual([undefined, []]);
  expect(pings()).toBeGreaterThanOrEqual(9);
});

it('logs out when the bank refuses the ping', () => {
  const { bank, logout } = logIn();
  bank.ping = failure(401);
  pass(10);
  tap();
  pass(450);
  expect(logout).toHaveBeenCalledOnce();
});

it.each<[string, (timer: SessionTimer) => unknown]>([
  ['the app is back', () => resumed.next()],
  ['somebody taps', tap],
  ['somebody presses with a screen reader', () => document.body.click()],
  ['the PIN is given', (timer) => timer.setupTimer()],
])('notices that the time ran out while no timers ran, when %s', (_, comeBack) => {
  const { timer, logout } = logIn();
  vi.setSystemTime(Date.now() + 901_000);
  comeBack(timer);
  expect(logout).toHaveBeenCalledOnce();
});

it('takes taps on the PIN lock for no work, and stops with the session', () => {
  const { timer, logout, warning } = logIn();
  TestBed.inject(SessionLock).lock();
  pass(800);
  tap();
  pass(100);
  expect([warning(), logout.mock.calls.length]).toEqual([undefined, 1]);

  timer.setupTimer();
  TestBed.inject(GlobalEventService).endSessionEvent();
  pass(2000);
  expect(logout).toHaveBeenCalledOnce();
});

it.each([
  [{ 'A/MAX_INACTIVE_INTERVAL': '1 800', 'A/TIMEOUT_EXPIRE_MESSAGE_SHOWTIME': 90 }, {}, 1800, 90],
  [{ MAX_INACTIVE_INTERVAL: '0', TIMEOUT_EXPIRE_MESSAGE_SHOWTIME: 'never' }, {}, 900, 60],
  [failure(500), { sessionTimeLife: 300 }, 300, 60],
  [{ MAX_INACTIVE_INTERVAL: 1800 }, { offGetSessionTimeLife: true, sessionMinTime: 30 }, 900, 30],
])(
  'takes its times from the bank (%j) and the settings (%j)',
  async (properties, session, life, warningTime) => {
    const { timer, logout } = logIn({ properties, session });
    expect(await firstValueFrom(timer.getSessionTimeLife())).toEqual({
      TimeLife: life * 1000,
      SessionMinTime: warningTime * 1000,
    });
    pass(life - 1);
    expect(logout).not.toHaveBeenCalled();
    pass(1);
    expect(logout).toHaveBeenCalledOnce();
  },
);
