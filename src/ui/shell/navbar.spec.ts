/*
 * Checks where the bar's arrow leads and when it stops the history from being kept. The spies and
 * the bar share the services of one TestBed injector, so a call from the bar lands in the test's
 * list.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { RoutingStateService } from '@/core/navigation';
import { NavbarComponent } from './navbar';

const open = (inputs: Record<string, unknown>) => {
  const fixture = TestBed.createComponent(NavbarComponent);
  Object.entries(inputs).forEach(([name, value]) => fixture.componentRef.setInput(name, value));
  return fixture;
};

// Must come before a bar is created, since its field initializer already starts the 300 ms arrival
// timer.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([
  ['the page that the user came from', {}, ['history']],
  ['an address of its own', { urlBack: '/cabinet/mail' }, ['/cabinet/mail']],
  ['nowhere, when the page itself goes back', { disabledBack: true }, []],
])('leads back to %s', (_, inputs, expected) => {
  const visited: string[] = [];
  vi.spyOn(TestBed.inject(RoutingStateService), 'toBack').mockImplementation(
    async () => void visited.push('history'),
  );
  vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockImplementation(
    async (url) => !!visited.push(`${url}`),
  );
  const bar = open(inputs).componentInstance;
  const afterBack = vi.fn();
  bar.afterBack.subscribe(afterBack);
  bar.toBack();
  expect(visited).toEqual(expected);
  // The event is emitted in all three cases, even when the bar itself goes nowhere.
  expect(afterBack).toHaveBeenCalledOnce();
});

it('keeps the steps within its page out of the history, and no others', () => {
  const routingState = TestBed.inject(RoutingStateService);
  // The page being left is still alive when the new one arrives, so two bars share one routing
  // state.
  const before = open({});
  const page = open({ stopRoutingState: true });
  expect(routingState.StopRoutingState).toBe(false); // the arrival itself is remembered
  vi.advanceTimersByTime(300);
  // This bar didn't ask for the stop, so its end must not lift the one that the new page has set.
  before.destroy();
  expect(routingState.StopRoutingState).toBe(true);
  // The bar that set the stop lifts it when it goes; otherwise later pages would stay out of the
  // history.
  page.destroy();
  expect(routingState.StopRoutingState).toBe(false);
});
