/*
 * Takes the service through login, later requests and logout against a fake server that records in
 * `http.sent` what it receives. Each test starts with empty storage and a server that grants a
 * CSRF token; some then replace `http.answer`. Results are read from three places: the requests
 * sent, the credentials record and localStorage.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { AuthEndpointOptions } from '@/core/http';
import { UserCredentialsService } from '@/core/session';
import { applySettings } from '@/core/settings';
import { firstValueIfAny } from '@/core/utilities';
import { MemoryStore } from '@/platform';
import { TestHttp, provideTestPhone } from '@/testing';
import { SessionRequestService } from '.';

const anna = { login: 'anna', password: 'пароль' };
const stored = () => firstValueFrom(TestBed.inject(UserCredentialsService).get());
let http: TestHttp;
let service: SessionRequestService;

beforeEach(() => {
  localStorage.clear();
  applySettings({ apiEndpoint: 'https://bank.test/' });
  http = new TestHttp(() => ({ headers: { 'X-CSRF-TOKEN': 'csrf' } }));
  const secrets = new MemoryStore();
  TestBed.configureTestingModule({
    providers: [provideTestPhone({ system: 'web', http, secureStorage: { open: async () => secrets } })],
  });
  service = TestBed.inject(SessionRequestService);
});

it('logs in once for a double tap, keeps no password, and proves later requests by cookie and token', async () => {
  service.authenticate(anna);
  await firstValueFrom(service.authenticate(anna));
  expect(await stored()).toEqual({ login: 'anna', demo: false });

  // The login passes through `send` as well and has noted its time, so without this the last check
  // would prove nothing about the payment.
  localStorage.removeItem('loginTime');
  await firstValueFrom(service.post('/pay', { sum: 1 }));
  const [login, pay] = http.sent;
  // The header carries the UTF-8 bytes in Base64; `btoa` alone throws on Cyrillic letters.
  expect(login.headers.get('Authorization')).toBe('Basic YW5uYTrQv9Cw0YDQvtC70Yw=');
  expect(pay).toMatchObject({ url: '/pay', body: '{"sum":1}', withCredentials: true });
  expect(['X-CSRF-TOKEN', 'Pragma', 'Authorization'].map((name) => pay.headers.get(name))).toEqual([
    'csrf',
    'no-cache',
    null,
  ]);
  expect(localStorage.getItem('loginTime')).toMatch(/^\d{13}$/);
});

it('sends no password over a connection that others can read', async () => {
  applySettings({ apiEndpoint: 'http://bank.test/' });
  await expect(firstValueFrom(service.authenticate(anna))).rejects.toBeDefined();
  // A rejection isn't enough: it could also come after the password had left.
  expect(http.sent).toEqual([]);
});

// The record is written only after `readData` accepts the answer, so a refusal by status or by
// error code leaves null.
it.each([
  [{ status: 401 }, null],
  [{ body: { errorCode: '1005' } }, null],
  [{}, { login: 'anna', demo: false }],
])('after the answer %o to an "HDigest" login keeps %o', async (answer, expected) => {
  http.answer = () => answer;
  service.refreshOptions(new AuthEndpointOptions('HDigest'));
  expect(await firstValueFrom(service.authenticate(anna)).catch(() => false)).toBe(!!expected);
  expect(http.sent[0].headers.get('Authorization')).toBe('HDigest username="anna"');
  expect(await stored()).toEqual(expected);
});

it('forgets the session at logout, also when the server is out of reach', async () => {
  await firstValueFrom(service.authenticate(anna));
  // The slow request never gets an answer, so its stream can end only because the logout cuts it
  // off.
  http.answer = ({ url }) => (url.endsWith('logout') ? { status: 0 } : new Promise(() => {}));
  const running = firstValueIfAny(service.get('/slow'));
  // Nobody subscribes here, yet the logout starts with the call; the next call joins the same
  // promise, hence one request.
  service.logout();
  await expect(firstValueFrom(service.logout())).rejects.toMatchObject({ IsUnanswered: true });
  expect(http.sent.filter(({ url }) => url.endsWith('logout'))).toHaveLength(1);
  expect([await running, await stored(), service.xsfrToken]).toEqual([undefined, null, null]);
});
