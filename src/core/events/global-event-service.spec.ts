import { GlobalEventService } from '.';

let events: GlobalEventService;
const heard = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  heard.mockClear();
  events = new GlobalEventService();
});
afterEach(() => vi.useRealTimers());

it('tells each listener once of an end that several parts noticed', () => {
  events.unauthorizationEvent();
  events.onUnauthorize().subscribe(heard);
  expect(heard).not.toHaveBeenCalled();
  vi.advanceTimersByTime(200);
  events.unauthorizationEvent();
  vi.advanceTimersByTime(200);
  expect(heard).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(200);
  events.unauthorizationEvent();
  vi.advanceTimersByTime(200);
  expect(heard).toHaveBeenCalledTimes(2);
});

it('announces a company that was chosen again, though its id is the same', () => {
  const changed = vi.fn();
  events.setCompany('1001');
  events.onSetCompany().subscribe(heard);
  events.getCompany().ValueChanges.subscribe(changed);
  events.setCompany('1001');
  expect(heard).toHaveBeenCalledOnce();
  expect(changed).not.toHaveBeenCalled();
  expect(events.getCompany().Value).toBe('1001');
});

it.each([
  ['request_open_contr', 0, 1],
  ['doc_platpor', 1, 0],
])('announces a changed %s to the right history', (kind, documents, deposits) => {
  const depositsHeard = vi.fn();
  events.onEndChangeHistory().subscribe(heard);
  events.onEndChangeHistoryByDocType('request_open_contr').subscribe(depositsHeard);
  events.endChangeHistoryByDocType(kind);
  expect(heard).toHaveBeenCalledTimes(documents);
  expect(depositsHeard).toHaveBeenCalledTimes(deposits);
});
