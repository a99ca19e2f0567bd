/*
 * Drives the event bus with fake timers, since its later events wait 10 ms and its throttle 500.
 * Each test gets a new service from `TestBed`, so no handler or waiting event carries over. The
 * mock `heard` is shared and therefore cleared.
 */
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { FeatureEventService, GlobalEventService } from '.';

let events: GlobalEventService;
const heard = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  heard.mockClear();
  events = TestBed.inject(GlobalEventService);
});
afterEach(() => vi.useRealTimers());

// The events go out at 10, 210 and 610 ms. The first opens a window until 510, which swallows the
// second; the third falls after it and is heard.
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

// `onSetCompany` reports every choice, `ValueChanges` only a different id. The first call precedes
// both subscriptions and counts for neither.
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

// The numbers are the expected calls for the general history and for that of the deposits.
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

// Of the events 0 to 100 the buffer keeps the last hundred, so 0 is lost and the first listener
// gets 1 to 100. It marks each as read, which leaves none for the second.
it('keeps the last hundred deferred events, each for one listener', () => {
  const features = TestBed.inject(FeatureEventService);
  const second = vi.fn();
  Array.from({ length: 101 }, (_, index) => features.activationTokenPassedEvent(index));
  vi.advanceTimersByTime(10);
  features.OnActivationTokenPassed().subscribe(heard);
  features.OnActivationTokenPassed().subscribe(second);
  expect(heard.mock.calls.flat()).toEqual(Array.from({ length: 100 }, (_, index) => index + 1));
  expect(second).not.toHaveBeenCalled();
});

// A handler that fails counts as one that agrees; only a plain refusal stops an event.
it.each([
  ['agrees', of(true), 2],
  ['refuses', of(false), 0],
  ['fails', throwError(() => new Error()), 2],
])('with a handler that %s, delivers plain and deferred events alike', (_, answer, count) => {
  events.registerHandler({ onEvent: () => answer });
  events.listenEvent('Login').subscribe(heard);
  events.triggerEvent({ type: 'Login', data: 'anna' });
  // Raised before anybody listens for it, unlike the plain event above, whose listener had to be
  // there first.
  events.triggerEvent({ type: 'ResetStorage', data: 'anna' }, true);
  events.listenEvent('ResetStorage', true).subscribe(heard);
  expect(heard.mock.calls).toEqual(Array(count).fill(['anna']));
});
