/*
 * Drives the rating component and its service against a fake request service. Every call of
 * `getLocked` leaves an open `Subject` in `answers`, in the order of the requests, and a test
 * decides when and how each one ends. `show` and `shown` wait for the fixture to settle before
 * they read its text, since an input reaches the request through an effect.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { AnonymousRequestService } from '@/core/http';
import { applySettings } from '@/core/settings';
import { ContragentCheckRatingComponent } from './contragent-check-rating';
import { ContragentRatingService } from './contragent-rating-service';

const reliable = '7709123453';
const doubtful = '7801000005';

let answers: Subject<object>[];
let fixture: ComponentFixture<ContragentCheckRatingComponent>;
/**
 * `push` returns the new length, so the length minus one is the index of the subject just added:
 * the first request gets `answers[0]`.
 */
const getLocked = vi.fn(
  (_url: string, _options: { headers: Record<string, string>; isQuiet: boolean }) =>
    answers[answers.push(new Subject()) - 1],
);

// `getLocked` outlives the single test, so its calls are cleared here; `mockClear` leaves its
// implementation in place. The settings must be there before the component is created, because it
// reads them in a field initializer.
beforeEach(() => {
  applySettings({
    contragentRating: {
      endpoints: { getContragentRating: '/rating' },
      basic: { username: 'vornet', password: 'secret' },
    },
  });
  answers = [];
  getLocked.mockClear();
  TestBed.configureTestingModule({
    providers: [{ provide: AnonymousRequestService, useValue: { getLocked } }],
  });
  fixture = TestBed.createComponent(ContragentCheckRatingComponent);
});

async function show(inn: string): Promise<string> {
  fixture.componentRef.setInput('inn', inn);
  return shown();
}

async function shown(): Promise<string> {
  await fixture.whenStable();
  return fixture.nativeElement.textContent.trim();
}

/**
 * The subject completes after its value, as a single HTTP answer does.
 */
function answer(index: number, Type: number): void {
  answers[index].next({ Data: { Rating: { Type } } });
  answers[index].complete();
}

// The second visit to the first payee sends request 1 although answer 0 was good, because the
// component asks with `refresh`. Its late answer comes when the second payee is already on show
// and must change nothing; only request 2 may.
it('never says of one payee what it knows of another', async () => {
  expect(await show(reliable)).toBe('Проверка контрагента...');
  answer(0, 1);
  expect(await shown()).toBe('Надежный контрагент');
  expect(await show('')).toBe('Для проверки контрагента введите ИНН');

  await show(reliable);
  await show(doubtful);
  answer(1, 1);
  expect(await shown()).toBe('Проверка контрагента...');
  answer(2, 3);
  expect(await shown()).toBe('Ненадежный контрагент');
});

// The first number has the right length but a wrong control digit: the valid one ends in 3.
// `ratedInn` alone would let it through, so this case rests on the component's own check.
it.each(['7709123454', '12345', '0', '0000000000'])('asks nobody about %s', async (inn) => {
  expect(await show(inn)).toBe('Для проверки контрагента введите ИНН');
  expect(getLocked).not.toHaveBeenCalled();
});

// Three ways to get no rating: an error, completion without a value, and a value with nothing in
// it. All must end in the notice with the button, and a click must send a second request for the
// same INN.
it.each<[string, (request: Subject<object>) => void]>([
  ['failed', (request) => request.error(new Error('offline'))],
  ['was dropped', (request) => request.complete()],
  ['says nothing', (request) => request.next({ Data: {} })],
])('tries again after a request that %s', async (_, end) => {
  await show(reliable);
  expect(getLocked.mock.lastCall?.[1].isQuiet).toBe(true);
  end(answers[0]);
  expect(await shown()).toContain('Произошла ошибка');
  fixture.nativeElement.querySelector('button').click();
  expect(await shown()).toBe('Проверка контрагента...');
  answer(1, 2);
  expect(await shown()).toBe('Требующий внимания');
});

// Asks without `refresh`, unlike the component. The answer with an `errorCode` counts as a failure
// and isn't kept, so the second ask sends a request; the third is served from what the second
// brought. Hence three results from two calls.
it('keeps a good answer for others who ask, and no failure', () => {
  const service = TestBed.inject(ContragentRatingService);
  const seen: unknown[] = [];
  const ask = () =>
    service
      .getRating(reliable)
      .subscribe({ next: (rating) => seen.push(rating?.CodeCaption), error: () => seen.push('failed') });
  ask();
  answers[0].next({ Data: { errorCode: '1' } });
  ask();
  answer(1, 1);
  ask();
  expect(seen).toEqual(['failed', 'Надежный контрагент', 'Надежный контрагент']);
  expect(getLocked).toHaveBeenCalledTimes(2);
});

// The pattern is anchored at both ends, so a further field in the header would fail it. A digest
// of 27 characters and one `=` is 20 bytes in base64, the length of SHA-1.
it('proves who asks without the password', async () => {
  await show(reliable);
  const [url, { headers }] = getLocked.mock.lastCall!;
  expect(url).toBe('/rating/7709123453');
  expect(headers['X-WSSE']).toMatch(
    /^UsernameToken Username="vornet", PasswordDigest="[\w+/]{27}=", Nonce="[\w+/=]{44}", Created="\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\+0000"$/,
  );
});
