import { HttpRequest } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { UserCredentialsService } from '@/core/session';
import { applySettings } from '@/core/settings';
import { firstValueIfAny } from '@/core/utilities';
import { MemoryStore } from '@/platform';
import { TestAnswer, TestHttp, provideTestPhone } from '@/testing';
import { IdentityUserStore, TokenRequestService } from '.';

const client = { client_id: 'app', client_secret: 'secret' };
const stored = () => firstValueFrom(TestBed.inject(UserCredentialsService).get());
const forms = () =>
  http.sent.filter(isGrant).map(({ body }) => Object.fromEntries(new URLSearchParams(body as string)));
const isGrant = ({ url }: HttpRequest<unknown>) => url === '/id/connect/token';

let http: TestHttp;
let service: TokenRequestService;
let grant: () => TestAnswer | Promise<TestAnswer>;

beforeEach(() => {
  applySettings({
    identityServerEndpoint: '/id/',
    identityRequestService: { ...client, scope: 'api', request_token: 'fixed' },
  });
  grant = () => ({ body: { access_token: 'new', expires_in: 60 } });
  http = new TestHttp((request) => {
    if (isGrant(request)) {
      return grant();
    }
    return request.headers.get('Authorization') === 'Bearer new'
      ? { body: { role: 'CLIENT' } }
      : { status: 401 };
  });
  const secrets = new MemoryStore();
  TestBed.configureTestingModule({
    providers: [provideTestPhone({ system: 'web', http, secureStorage: { open: async () => secrets } })],
  });
  service = TestBed.inject(TokenRequestService);
  TestBed.inject(UserCredentialsService).set({ login: 'anna', accessToken: 'old', refreshToken: 'again' });
});

it('renews the token once for requests that are refused together, and sends each again', async () => {
  await Promise.all([service.get('/a'), service.post('/b', {})].map((answer) => firstValueFrom(answer)));
  expect(forms()).toEqual([{ ...client, grant_type: 'refresh_token', refresh_token: 'again' }]);
  expect(await stored()).toMatchObject({ accessToken: 'new', refreshToken: 'again', expires_in: 60 });
});

it('gives up when the renewed token is refused, too', async () => {
  grant = () => ({ body: { access_token: 'bad' } });
  await expect(firstValueFrom(service.get('/a'))).rejects.toMatchObject({ StatusCode: 401 });
  expect(http.sent).toHaveLength(3);
});

it.each<[TestAnswer, number]>([
  [{ status: 400, body: { error: 'invalid_grant' } }, 1],
  [{ status: 0 }, 0],
  [{ status: 503, body: { errorCode: '1006' } }, 0],
  [{ body: {} }, 0],
])('after the answer %o to a renewal logs out %i times', async (answer, count) => {
  const logOut = vi.spyOn(TestBed.inject(GlobalEventService), 'unauthorizationEvent').mockReturnValue();
  grant = () => answer;
  await expect(firstValueFrom(service.get('/a'))).rejects.toBeDefined();
  expect(logOut).toHaveBeenCalledTimes(count);
  expect((await stored())?.refreshToken).toBe('again');
});

it('renews a token that is refused while its own grant still runs', async () => {
  const tokens = ['short-lived', 'new'];
  grant = () => ({ body: { access_token: tokens.shift(), refresh_token: 'next' } });
  await firstValueFrom(service.getLPToken({ login: 'anna', password: 'a&b' }));
  expect(forms()).toEqual([
    { ...client, grant_type: 'password', username: 'anna', password: 'a&b', token: 'fixed', scope: 'api' },
    { ...client, grant_type: 'refresh_token', refresh_token: 'next' },
  ]);
  expect((await stored())?.roles).toEqual(['CLIENT']);
});

it('logs in without a request when it has a token, and not at all without a login', async () => {
  expect(await firstValueFrom(service.login())).toBe(true);
  TestBed.inject(UserCredentialsService).clear();
  expect(await firstValueFrom(service.login())).toBe(false);
  expect(await firstValueIfAny(service.revokeToken())).toBeUndefined();
  await expect(firstValueFrom(service.get('/a'))).rejects.toMatchObject({
    ErrorText: 'Не удалось получить access_token',
  });
  expect(http.sent).toEqual([]);
});

it('keeps nothing of a user who has logged out, not even tokens that come late', async () => {
  const users = TestBed.inject(IdentityUserStore);
  users.setUser({ Roles: ['CLIENT'] });
  expect([['', 'client'], ['admin'], []].map((roles) => users.isInRole(roles))).toEqual([true, false, true]);

  grant = () => {
    TestBed.inject(GlobalEventService).triggerEvent({ type: 'Unauthorization' });
    return { body: { access_token: 'new' } };
  };
  await firstValueIfAny(service.getVnToken('anna'));
  await new Promise((resolve) => setTimeout(resolve));
  expect([await stored(), users.getUser(), users.isInRole([])]).toEqual([null, undefined, false]);
});
