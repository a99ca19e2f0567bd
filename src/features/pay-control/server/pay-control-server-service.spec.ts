import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { AnonymousRequestService } from '@/core/http';
import { ApiPaths } from '@/core/settings';
import { PayControlServerService } from './pay-control-server-service';

function setUp(endpoint: string, statuses: string[] = []) {
  vi.spyOn(ApiPaths, 'PaycontrolEndpoint', 'get').mockReturnValue(endpoint);
  const getLocked = vi.fn(() => of({ Data: { status: statuses.shift() } }));
  TestBed.configureTestingModule({
    providers: [{ provide: AnonymousRequestService, useValue: { getLocked } }],
  });
  return { getLocked, service: TestBed.inject(PayControlServerService) };
}

beforeEach(() => vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('sends nothing without the address of the server', async () => {
  const { getLocked, service } = setUp('');
  await expect(firstValueFrom(service.getTransactionState('1', 'pc'))).rejects.toBeDefined();
  expect(getLocked).not.toHaveBeenCalled();
});

it('watches a key once, until the user has decided', () => {
  const { getLocked, service } = setUp('/pc/', ['pushSent', 'odd', 'confirmed']);
  const watcher = service.startWatchTransactionState('1', 'pc', 'key');
  const states: string[] = [];
  watcher.states.subscribe(({ State }) => states.push(State));
  expect(service.startWatchTransactionState('2', 'pc', 'key')).toBe(watcher);
  vi.advanceTimersByTime(60_000);
  expect(states).toEqual(['unknown', 'confirmed']);
  expect(getLocked).toHaveBeenCalledTimes(3);
});

it('ends a watch with the logout', async () => {
  const { getLocked, service } = setUp('/pc/');
  service.startWatchTransactionState('1', 'pc', 'key');
  TestBed.inject(GlobalEventService).unauthorizationEvent();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(getLocked).toHaveBeenCalledOnce();
});
