/*
 * Runs the request services against a fake server, with real login, refusal and sharing logic
 * between them. A test sets `answer`, starts requests and moves the fake clock; `send` notes each
 * request in `sent` and replies a millisecond later, and `follow` writes down what the caller
 * receives. The dialog is fake too: opening it only stores its `retry` function, which the test
 * calls in place of the user. These variables are shared by all tests and set anew before each
 * one, except `closed`, which exists only once a dialog has opened. Requests start without a
 * subscriber, so `answer` must be set before the call.
 */
import { HttpErrorResponse, HttpHeaders, HttpRequest, HttpResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { NEVER, Observable, Subject, map, of, switchMap, throwError, timer } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { AppEnvironment, AppType, AuthType, ClientType, applySettings } from '@/core/settings';
import { Phone } from '@/platform';
import { AnonymousRequestService } from './anonymous-request-service';
import { CredentialsStore } from './credentials-store';
import { requestService } from './digest-request-service';
import { ErrorModel } from './error-model';
import { loadHashes } from './load-hashes';
import { LoginRefusal } from './login-refusal';
import { NoConnectionDialog } from './no-connection-dialog';

/**
 * What the fake server says. Left out, the status is 200, the body null and the headers are empty.
 */
interface Answer {
  status?: number;
  body?: unknown;
  headers?: Record<string, string>;
}

/**
 * Comes with a 401 that asks for a proof. The nonce in it goes into the proof of the next request.
 */
const challenge = { 'WWW-Authenticate': 'SPDigest realm="corp", nonce="1", qop="auth"' };

describe('requests', () => {
  let sent: HttpRequest<unknown>[];
  let answer: (request: HttpRequest<unknown>) => Answer;
  // Stays undefined until a dialog opens, which is how tests tell that none did.
  let retry: (() => Observable<unknown>) | undefined;
  let closed: Subject<void>;
  const stored = { login: 'anna', password: 'x' };
  const credentials = {
    isCheckDeviceNotRegistered: false,
    get: vi.fn(() => of(stored)),
    set: vi.fn(() => of(null)),
  };

  const urls = () => sent.map(({ url }) => url);
  // Ten milliseconds are enough for several exchanges in a row, as each takes one. The async
  // variant also lets promises between the timers finish.
  const settle = () => vi.advanceTimersByTimeAsync(10);
  // Stands for a user who touches the page, which may allow a refused login another try.
  const stir = () => document.dispatchEvent(new Event('pointerdown'));

  // Fake timers don't wait for a file to load.
  beforeAll(loadHashes);
  beforeEach(() => {
    // The clock is replaced before the services exist, so that the times they measure are fake
    // from the start.
    vi.useFakeTimers();
    AppEnvironment.init({ appType: AppType.Mobile, clientType: ClientType.Ul, authType: AuthType.Digest });
    applySettings({ apiEndpoint: '/api/' });
    // One case below makes `get` return another password, so its return value is set again here.
    // `set` only loses its recorded calls and keeps its behaviour.
    credentials.get.mockReset().mockReturnValue(of(stored));
    credentials.set.mockClear();
    credentials.isCheckDeviceNotRegistered = false;
    sent = [];
    retry = undefined;
    // The body is the address as a JSON string, so a parsed answer equals the address that was
    // asked for and shows which request it belongs to.
    answer = ({ url }) => (url.endsWith('ping') ? { status: 401, headers: challenge } : { body: `"${url}"` });
    TestBed.configureTestingModule({
      providers: [
        { provide: CredentialsStore, useValue: credentials },
        { provide: Phone, useValue: { system: 'web', device: {}, http: { send } } },
        { provide: NoConnectionDialog, useValue: { open: openDialog } },
      ],
    });
  });
  afterEach(() => vi.useRealTimers());

  // The request is noted and its answer chosen at the call, not when the timer fires. Changing
  // `answer` later therefore doesn't touch a request under way, and `answer` already finds the
  // current request in `sent`.
  function send(request: HttpRequest<unknown>): Observable<HttpResponse<unknown>> {
    sent.push(request);
    const { status = 200, body = null, headers } = answer(request);
    const response = { status, url: request.url, headers: new HttpHeaders(headers) };
    // As in Angular, a refusal is an error of the stream that carries the body in `error`. Here
    // every status but 200 counts as one.
    return timer(1).pipe(
      switchMap(() =>
        status === 200
          ? of(new HttpResponse({ ...response, body }))
          : throwError(() => new HttpErrorResponse({ ...response, error: body })),
      ),
    );
  }

  // The returned stream stays open until a test completes `closed`, just as a dialog stays until
  // something closes it.
  function openDialog(again: () => Observable<unknown>): Observable<void> {
    retry = again;
    closed = new Subject();
    return closed;
  }

  function logOut(): void {
    TestBed.inject(GlobalEventService).unauthorizationEvent();
  }

  /** Writes down what becomes of a stream. */
  function follow(stream: Observable<unknown>): unknown[] {
    const events: unknown[] = [];
    stream.subscribe({
      // Envelopes are reduced to their data. Values without any, such as the `true` of a login,
      // are kept whole, and so is an envelope whose data is null.
      next: (value) => events.push((value as { Data?: unknown }).Data ?? value),
      // No 'end' follows an error, so a list without it means failure or still waiting.
      error: (error) => events.push(error),
      complete: () => events.push('end'),
    });
    return events;
  }

  it('are two exchanges each: one for the challenge, one with the proof', async () => {
    const events = follow(
      TestBed.inject(requestService).get('/api/rest/corp/account', { params: { id: 1 } }),
    );
    await settle();
    expect(urls()).toEqual(['/api/rest/corp/ping', '/api/rest/corp/account?id=1']);
    // The first request names the user but proves nothing yet. The second proves the login for its
    // exact address, query included, so both must be written alike.
    expect(sent[0].headers.get('Authorization')).toBe('SPDigest username="anna"');
    expect(sent[1].headers.get('Authorization')).toContain('uri="/api/rest/corp/account?id=1", response="');
    expect(events).toEqual(['/api/rest/corp/account?id=1', 'end']);
  });

  it('end as unanswered after a minute of silence, and are not sent again', async () => {
    const silent = vi.spyOn(TestBed.inject(Phone).http, 'send').mockReturnValue(NEVER);
    const events = follow(TestBed.inject(requestService).put('/a'));
    // The limit is 60,000 ms for the first answer: at 59,000 nothing may have happened, at 61,000
    // the failure must be there.
    await vi.advanceTimersByTimeAsync(59_000);
    expect(events).toEqual([]);
    await vi.advanceTimersByTimeAsync(2000);
    expect(events).toMatchObject([{ IsUnanswered: true }]);
    expect(silent).toHaveBeenCalledOnce();
    expect(retry).toBeUndefined();
  });

  it('end with a logout, also in a browser: no file opens for the next user', async () => {
    // The file would arrive after 100 ms. The logout comes before that, and the wait of 200 ms
    // shows that it isn't delivered late.
    const file = new HttpResponse({ body: new Blob(['%PDF']) });
    vi.spyOn(TestBed.inject(Phone).http, 'send').mockReturnValue(timer(100).pipe(map(() => file)));
    const events = follow(TestBed.inject(AnonymousRequestService).get('/a', { responseType: 'blob' }));
    logOut();
    await vi.advanceTimersByTimeAsync(200);
    expect(events).toEqual(['end']);
  });

  it('start by themselves and keep their answer', async () => {
    // Nobody subscribes until the exchange is over. The late subscriber still gets the value and
    // the end, so the answer must be kept.
    const request = TestBed.inject(AnonymousRequestService).get('/a');
    await settle();
    expect(urls()).toEqual(['/a']);
    expect(follow(request)).toEqual(['/a', 'end']);
  });

  it('keep credentials only when the bank accepts them', async () => {
    const requests = TestBed.inject(requestService);
    // Even the request with a proof gets a 401 here, so the login as such is refused. The code
    // arrives as text and is expected as a number.
    answer = () => ({ status: 401, headers: challenge, body: '{"errorCode":"1000","errorText":"Нет"}' });
    const refused = follow(requests.authenticate(stored));
    await settle();
    expect(refused).toEqual([
      expect.objectContaining({ StatusCode: 401, ErrorCode: 1000, ErrorText: 'Нет' }),
    ]);
    expect(credentials.set).not.toHaveBeenCalled();

    // The current request is counted already: an odd count is the challenge, an even one the
    // proof. This works because the refused attempt above leaves an even number behind.
    answer = () => (sent.length % 2 ? { status: 401, headers: challenge } : {});
    const accepted = follow(requests.authenticate(stored));
    await settle();
    expect(accepted).toEqual([true, 'end']);
    expect(credentials.set).toHaveBeenCalledWith(stored);
  });

  // A first refusal with code 1000 may mean only that the proof was spent. Reading again does no
  // harm, so a get is repeated; a post might take effect twice, so its caller learns that the
  // outcome is unknown.
  it.each([
    ['is sent once more', 'get', ['/api/a', 'end']],
    ['says that no answer came', 'post', [expect.objectContaining({ IsUnanswered: true })]],
  ] as const)(
    'whose proof was used up, as when a browser repeats one: it %s (%s)',
    async (_, method, expected) => {
      const refused = { status: 401, body: '{"errorCode":"1000","errorText":"Неверный логин или пароль"}' };
      answer = ({ url, headers }) => {
        const isProven = headers.get('Authorization')?.includes('response=');
        if (!isProven) {
          return { status: 401, headers: challenge };
        }
        // A proven ping is accepted, which shows that the login is good. The page itself is
        // refused the first time and answered from the second time on.
        return urls().filter((one) => one === url).length > 1 || url.endsWith('ping')
          ? { body: `"${url}"` }
          : refused;
      };
      const events = follow(TestBed.inject(requestService)[method]('/api/a'));
      await settle();
      expect(events).toEqual(expected);
      const { reason } = TestBed.inject(LoginRefusal);
      // As the ping was accepted, the refusal of the page mustn't be remembered against the login.
      expect(reason()).toBe('');
      expect(urls().filter((url) => url === '/api/a')).toHaveLength(method === 'get' ? 2 : 1);

      // Now the ping is refused with its proof as well, so the login is really wrong. The user
      // reads a request to log in again instead of the bank's words.
      answer = ({ headers }) =>
        headers.get('Authorization')?.includes('response=') ? refused : { status: 401, headers: challenge };
      const wrong = follow(TestBed.inject(requestService)[method]('/api/b'));
      await settle();
      expect(wrong).toEqual([
        expect.objectContaining({ StatusCode: 401, ErrorText: expect.stringContaining('Войдите снова') }),
      ]);
      expect(reason()).toContain('Войдите снова');

      // Without the logout the remembered refusal would answer the next request, and the new error
      // code would never be seen.
      logOut();
      await vi.advanceTimersByTimeAsync(20);
      // `answer` still refers to this object, so changing its body is enough to change the
      // refusal.
      refused.body = '{"errorCode":"1005","errorText":"Профиль заблокирован"}';
      sent = [];
      const blocked = follow(TestBed.inject(requestService)[method]('/api/c'));
      await settle();
      expect(blocked).toEqual([expect.objectContaining({ ErrorCode: 1005 })]);
      // Code 1005 isn't taken for a spent proof: even a get goes out just once, and the bank's own
      // text becomes the reason.
      expect(urls().filter((url) => url === '/api/c')).toHaveLength(1);
      expect(reason()).toBe('Профиль заблокирован');

      // Each request succeeds from here on, so an accepted ping clears the reason without a
      // logout.
      answer = () => ({});
      TestBed.inject(requestService)[method]('/api/rest/corp/ping');
      await settle();
      expect(reason()).toBe('');
    },
  );

  // Each case names one event that ends the refusal and causes it. In the last one the minute must
  // pass before the touch, since an earlier touch changes nothing.
  it.each([
    ['a ping is accepted', () => void TestBed.inject(requestService).post('/api/rest/corp/ping', {})],
    ['the password is another', () => void credentials.get.mockReturnValue(of({ ...stored, password: 'y' }))],
    ['the user logs in anew', logOut],
    ['the user stirs after a minute', () => (vi.advanceTimersByTime(60_000), stir())],
  ])('try a refused login no further until %s', async (_, helps) => {
    const isProven = ({ headers }: HttpRequest<unknown>) =>
      headers.get('Authorization')?.includes('response=');
    const refusal = { status: 401, body: '{"errorCode":"1005","errorText":"Профиль заблокирован"}' };
    answer = (request) => (isProven(request) ? refusal : { status: 401, headers: challenge });
    // The pages ask at the same time, and `sent` starts empty, so the counts below belong to this
    // round alone.
    const ask = async (...pages: string[]) => {
      sent = [];
      const events = pages.map((url) => follow(TestBed.inject(requestService).get(url)));
      await vi.advanceTimersByTimeAsync(20);
      return events.flat();
    };
    const refused = expect.objectContaining({
      StatusCode: 401,
      ErrorCode: 1005,
      ErrorText: 'Профиль заблокирован',
    });
    expect(await ask('/api/a', '/api/b')).toEqual([refused, refused]);
    expect(sent.filter(isProven)).toHaveLength(3); // one ping for both
    // A page may go on asking by itself.
    for (const [rest, isThere, tries] of [
      [0, true, 0],
      [60_000, false, 0],
      [0, true, 1],
    ] as const) {
      await vi.advanceTimersByTimeAsync(rest);
      if (isThere) {
        stir();
      }
      expect(await ask('/api/a', '/api/b')).toEqual([refused, refused]);
      // The one try is a ping, whose refusal serves both pages; neither page is sent. It also
      // starts a new minute, which is why the last case waits again.
      expect(sent.filter(isProven).map(({ url }) => url)).toEqual(
        Array(tries).fill(expect.stringContaining('ping')),
      );
    }

    // The server now accepts everything, so a page that still fails would be held back by the
    // remembered refusal alone.
    answer = () => ({ body: '1' });
    helps();
    await vi.advanceTimersByTimeAsync(20);
    expect(await ask('/api/a')).toEqual([1, 'end']);
    expect(TestBed.inject(LoginRefusal).reason()).toBe('');
  });

  it('that are refused alone say why, and nothing of the login', async () => {
    answer = ({ url, headers }) => {
      if (!headers.get('Authorization')?.includes('response=')) {
        return { status: 401, headers: challenge };
      }
      // The login passes the ping, and only the card page is refused. With code 3024 the get isn't
      // repeated, and the reason stays empty, as other pages should go on working.
      return url.endsWith('ping')
        ? {}
        : { status: 401, body: '{"errorCode":"3024","errorText":"Нет прав на карты"}' };
    };
    const events = follow(TestBed.inject(requestService).get('/api/card'));
    await settle();
    expect(events).toEqual([expect.objectContaining({ ErrorCode: 3024, ErrorText: 'Нет прав на карты' })]);
    expect(urls().filter((url) => url === '/api/card')).toHaveLength(1);
    expect(TestBed.inject(LoginRefusal).reason()).toBe('');
  });

  it('end the session when the bank has forgotten a phone on which a PIN was set', async () => {
    const unauthorized = vi.fn();
    TestBed.inject(GlobalEventService).onUnauthorize().subscribe(unauthorized);
    const forgotten = { 'WWW-Authenticate': 'SPINDigest nonce="1", deviceIsNotRegistered="true"' };
    answer = ({ url }) => (url.endsWith('ping') ? { status: 401, headers: forgotten } : { body: '1' });

    // The same challenge is harmless while the credentials don't ask for this check: the request
    // goes on and is answered.
    expect(await ask()).toEqual([1, 'end']);
    credentials.isCheckDeviceNotRegistered = true;
    expect(await ask()).toEqual([expect.objectContaining({ StatusCode: 401 })]);
    // The further wait would reveal a second event, which the next line excludes.
    await vi.advanceTimersByTimeAsync(20);
    expect(unauthorized).toHaveBeenCalledOnce();

    async function ask() {
      const events = follow(TestBed.inject(requestService).get('/api/a'));
      await settle();
      return events;
    }
  });

  it('share an answer only when they ask the same', async () => {
    const requests = TestBed.inject(AnonymousRequestService);
    // Equal method, address and parameters share one exchange, so the first two calls send one
    // request and the third its own.
    const first = follow(requests.getLocked('/a', { params: { line: 1 } }));
    const same = follow(requests.getLocked('/a', { params: { line: 1 } }));
    const other = follow(requests.getLocked('/a', { params: { line: 2 } }));
    follow(requests.postLocked('/a', { kind: 'rules' }));
    follow(requests.postLocked('/a', { kind: 'change' }));
    // Two files look the same as JSON, since their content and name don't appear in it. They must
    // still count as different bodies, or one upload would get the answer of the other.
    follow(requests.postLocked('/a', { file: new File(['1'], '1') }));
    follow(requests.postLocked('/a', { file: new File(['2'], '2') }));
    // A token overrules the comparison: page 2 joins the request for page 1 and gets its answer.
    follow(requests.getLocked('/b', { params: { page: 1 }, token: 'b' }));
    const byToken = follow(requests.getLocked('/b', { params: { page: 2 }, token: 'b' }));
    await settle();
    expect(urls()).toEqual(['/a?line=1', '/a?line=2', '/a', '/a', '/a', '/a', '/b?page=1']);
    expect([first[0], same[0], other[0]]).toEqual(['/a?line=1', '/a?line=1', '/a?line=2']);
    expect(byToken[0]).toBe('/b?page=1');

    // Sharing lasts only while a request is under way. The first one is over, so the same question
    // is sent as the eighth request.
    follow(requests.getLocked('/a', { params: { line: 1 } }));
    expect(sent.length).toBe(8);
  });

  it('end without an answer when they are dropped, and can be asked anew', async () => {
    const requests = TestBed.inject(AnonymousRequestService);
    const events = follow(requests.getLocked('/a'));
    requests.unsub();
    // This mustn't join the dropped request, which would never give it a value.
    const next = follow(requests.getLocked('/a'));
    await settle();
    expect(events).toEqual(['end']);
    expect(next).toEqual(['/a', 'end']);
  });

  // Each of these is an address whose last part was never filled in. It fails before anything
  // reaches the phone.
  it.each(['', '?card_id=1', '/api/', '/api/rest/corp/', '/api/rest/corp/?card_id=1'])(
    'refuse the unset address "%s"',
    async (url) => {
      const events = follow(TestBed.inject(AnonymousRequestService).get(url));
      await settle();
      expect(events).toEqual([expect.any(ErrorModel)]);
      expect(sent).toEqual([]);
    },
  );

  it('carry the whole error record of a refusal', async () => {
    const record = {
      errorCode: '3004',
      errorText: 't',
      errorMessage: 'm',
      leftAttempts: 2,
      warningText: 'w',
    };
    answer = () => ({ status: 500, body: JSON.stringify(record) });
    const events = follow(TestBed.inject(AnonymousRequestService).get('/a'));
    await settle();
    expect(events).toEqual([
      expect.objectContaining({
        StatusCode: 500,
        ErrorCode: 3004,
        ErrorText: 't',
        ErrorMessage: 'm',
        LeftAttempts: 2,
        WarningText: 'w',
      }),
    ]);
  });

  it('read XML as plain values', async () => {
    const headers = { 'Content-Type': 'text/xml; charset=utf-8' };
    // The charset after the semicolon mustn't hide the XML type. Repeated elements become a list,
    // attributes go under their own key, and numbers stay text.
    answer = () => ({ headers, body: '<r><i id="7">1</i><i>2</i></r>' });
    const events = follow(TestBed.inject(AnonymousRequestService).get('/a'));
    await settle();
    expect(events[0]).toEqual({ r: { i: [{ '@attributes': { id: '7' }, '#text': '1' }, { '#text': '2' }] } });
  });

  it('give a file or a text, and never an error record for one', async () => {
    const requests = TestBed.inject(AnonymousRequestService);
    const refusal = '{"errorCode":"3003","errorText":"Нет формы"}';
    const file = new Blob(['%PDF'], { type: 'application/pdf' });
    const outcomes = [
      ['blob', file],
      ['blob', new Blob([refusal], { type: 'application/json' })],
      ['text', '{"key":"1"}'],
      ['text', refusal],
    ].map(([responseType, body]) => {
      // Each request takes its answer at once, so replacing the function in the next round doesn't
      // mix up the four.
      answer = () => ({ body });
      return follow(requests.get('/a', { responseType: responseType as 'blob' | 'text' }));
    });
    // Reading a Blob is real asynchronous work that the fake clock doesn't drive, so this polls.
    // Six events are two for each delivery and one for each refusal.
    await vi.waitFor(() => expect(outcomes.flat().length).toBe(6));
    const refused = [expect.objectContaining({ ErrorText: 'Нет формы' })];
    expect(outcomes).toEqual([[file, 'end'], refused, ['{"key":"1"}', 'end'], refused]);
  });

  it('wait for an answer as long as the settings say', async () => {
    // The setting counts seconds: 5 means failure at 5000 ms and not at 4999, long before the
    // general limit of a minute.
    applySettings({ core: { basic: { httpRequestTimeout: 5 } } });
    vi.spyOn(TestBed.inject(Phone).http, 'send').mockReturnValue(NEVER);
    const events = follow(TestBed.inject(AnonymousRequestService).get('/a'));
    await vi.advanceTimersByTimeAsync(4999);
    expect(events).toEqual([]);
    await vi.advanceTimersByTimeAsync(1);
    expect(events).toEqual([expect.any(ErrorModel)]);
    // Lifts the limit again. Otherwise the requests of the next test that should still wait would
    // fail after five seconds.
    applySettings({ core: { basic: { httpRequestTimeout: -1 } } });
  });

  it('wait as long as the caller says, who tells the server nothing of it', async () => {
    const silent = vi.spyOn(TestBed.inject(Phone).http, 'send').mockReturnValue(NEVER);
    const requests = TestBed.inject(AnonymousRequestService);
    // "5" is a limit in seconds. "0" and "soon" set none, so those two are still waiting when the
    // first fails.
    const events = ['5', '0', 'soon'].map((timeout) => follow(requests.get('/a', { headers: { timeout } })));
    await vi.advanceTimersByTimeAsync(5000);
    expect(events).toEqual([[expect.any(ErrorModel)], [], []]);
    expect(silent.mock.calls.some(([{ headers }]) => headers.has('timeout'))).toBe(false);
  });

  it('are not sent without a login', async () => {
    vi.spyOn(TestBed.inject(CredentialsStore), 'get').mockReturnValueOnce(of(null));
    const events = follow(TestBed.inject(requestService).post('/api/pay', {}));
    // The failure is there without any wait. It counts as an answer, so the caller knows for
    // certain that nothing was paid.
    expect(events).toMatchObject([
      { StatusCode: 401, ErrorText: 'Требуется авторизация', IsUnanswered: false },
    ]);
    expect(sent).toEqual([]);
  });

  it('that nobody may join any more leave their successors alone', async () => {
    const requests = TestBed.inject(AnonymousRequestService);
    const first = follow(requests.getLocked('/a'));
    // The running request goes on, but the next equal one can't join it and takes its place in the
    // container.
    requests.clearContainer();
    // Set only now, so the first request still ends normally while its successor never does.
    vi.spyOn(TestBed.inject(Phone).http, 'send').mockReturnValue(NEVER);
    requests.getLocked('/a');
    await settle();
    expect(first).toEqual(['/a', 'end']);
    // When the first request ends it may remove only its own entry. Removing whatever stands under
    // the same key would give 0 here.
    expect(requests.container.Counter.Value).toBe(1);
    requests.unsub();
    expect(requests.container.Counter.Value).toBe(0);
  });

  describe('without a connection', () => {
    const offline = () => ({ status: -6 });

    it('wait for one dialog, and each gets its own answer after another try', async () => {
      const online = answer;
      answer = offline;
      const requests = TestBed.inject(requestService);
      const events = ['/api/a', '/api/b'].map((url) => follow(requests.get(url)));
      // The dialog waits a moment, so that losses close together share it: it is absent after 90
      // ms and open by 140.
      await vi.advanceTimersByTimeAsync(90);
      expect(retry).toBeUndefined();
      await vi.advanceTimersByTimeAsync(50);

      // A failed try is reported to the dialog alone. The two requests hear nothing and keep
      // waiting for the next one.
      const stillOffline = follow(retry!());
      await settle();
      expect(stillOffline).toEqual([expect.objectContaining({ StatusCode: -6 })]);
      expect(events).toEqual([[], []]);

      answer = online;
      const tried = follow(retry!());
      await settle();
      expect(tried.at(-1)).toBe('end');
      expect(events).toEqual([
        ['/api/a', 'end'],
        ['/api/b', 'end'],
      ]);
    });

    it('end when the dialog is gone, whatever closed it, and the next loss opens it again', async () => {
      answer = offline;
      const requests = TestBed.inject(AnonymousRequestService);
      const events = follow(requests.get('/a'));
      await vi.advanceTimersByTimeAsync(150);
      // Stands for a dialog that has gone without a successful try. The waiting requests end
      // without a value or an error.
      closed.complete();
      expect(events).toEqual(['end']);

      // Cleared so that a defined value below can come only from a second opening.
      retry = undefined;
      follow(requests.get('/a'));
      await vi.advanceTimersByTimeAsync(150);
      expect(retry).toBeDefined();
    });

    it('fail at once and without a word when their page can do without them', async () => {
      answer = offline;
      const events = follow(TestBed.inject(AnonymousRequestService).getLocked('/a', { isQuiet: true }));
      await vi.advanceTimersByTimeAsync(150);
      expect(events).toEqual([expect.objectContaining({ StatusCode: -6 })]);
      expect(retry).toBeUndefined();
    });

    it('are not sent again for a user who is gone', async () => {
      answer = offline;
      const requests = TestBed.inject(requestService);
      follow(requests.post('/api/pay', {}));
      await vi.advanceTimersByTimeAsync(150);
      // The payment still waits behind the open dialog when its user leaves. Trying again
      // afterwards must send nothing.
      requests.unsub();
      sent = [];
      follow(retry!());
      await settle();
      expect(sent).toEqual([]);
    });
  });
});
