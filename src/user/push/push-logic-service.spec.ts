import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { TestRequests, provideTestPhone } from '@/testing';
import { PushLogicService } from './push-logic-service';

function setUp({
  status = null as string | null,
  registered = false as unknown,
  isPermitted = true,
  tokens = ['t'],
}) {
  const stored = { status };
  const requests = new TestRequests(() => ({ registered }));
  const phone = provideTestPhone({
    device: { id: 'phone', name: 'Model' },
    push: {
      isPermitted: async () => false,
      askPermission: async () => isPermitted,
      token: async () => tokens.shift() ?? '',
    },
    preferences: {
      get: async () => stored.status,
      set: async (_key, value) => void (stored.status = value),
      remove: async () => void (stored.status = null),
    },
  });
  TestBed.configureTestingModule({ providers: [phone, requests.providers] });
  return {
    stored,
    methods: () => requests.sent.map(({ method }) => method),
    logic: TestBed.inject(PushLogicService),
  };
}

afterEach(() => vi.useRealTimers());

it.each([
  { given: {}, sent: ['GET', 'PUT'], status: 'true' },
  { given: { registered: 'TRUE' }, sent: ['GET', 'PUT'], status: 'true' },
  { given: { registered: 'True' }, sent: ['GET'], status: null },
  { given: { status: 'false' }, sent: ['GET'], status: 'false' },
  { given: { status: 'true' }, sent: ['GET'], status: 'false' },
  { given: { status: 'false', registered: 1 }, sent: ['GET'], status: 'true' },
  { given: { isPermitted: false }, sent: [], status: null },
])('at an entry with $given sends $sent and keeps $status', async ({ given, sent, status }) => {
  const { logic, stored, methods } = setUp(given);
  const isNew = await firstValueFrom(logic.handlerRegisPush());
  expect([methods(), stored.status, isNew]).toEqual([sent, status, sent.length === 2]);
});

it.each([
  [false, ['GET', 'PUT']],
  [true, ['GET']],
])(
  'after a login with the status from another phone, and registered %s, sends %s',
  async (registered, sent) => {
    const { logic, methods } = setUp({ status: 'true', registered });
    logic.followUser();
    TestBed.inject(GlobalEventService).triggerEvent({ type: 'Authorization' });
    await firstValueFrom(logic.handlerRegisPush());
    expect(methods()).toEqual(sent);
  },
);

it('registers once the push service has a token, asks ever more seldom, and lets the switch wait only so long', async () => {
  vi.useFakeTimers();
  const tokens = [...Array<string>(25).fill(''), 't'];
  const { logic, methods } = setUp({ tokens });
  const error = vi.fn();
  logic.handlerRegisPush().subscribe();
  logic.activeToggle().subscribe({ error });
  await vi.advanceTimersByTimeAsync(10_001);
  expect([error.mock.calls.length, methods()]).toEqual([1, []]);
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(tokens.length).toBeGreaterThan(0);
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(methods()).toEqual(['GET', 'PUT']);
});
