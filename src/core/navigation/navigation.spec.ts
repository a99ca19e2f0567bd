/*
 * Tests the recorded history and the back button with Angular's own router, while Ionic's
 * navigation, the phone and the dialogs are stubs. Recording starts before each test's first
 * navigation, because earlier arrivals would be missed. `visit` opens pages and lets each be
 * recorded, so a test begins with a known history. After going back, a test has to call `settle`
 * before it reads the history.
 */
import { Location } from '@angular/common';
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular';
import { Subject } from 'rxjs';
import { Dialogs } from '@/core/dialogs';
import { Phone } from '@/platform';
import { GoBackService, RoutingStateService } from '.';

@Component({ template: '' })
class AnyPage {}

const exit = vi.fn();
let agreed: Subject<void>;
/**
 * `false` means that no dialog was there to close. `askToExit` reads `agreed` when it is called,
 * so it gets the subject of the current test.
 */
const dialogs = { goBack: vi.fn(() => false), askToExit: vi.fn(() => agreed) };

let routing: RoutingStateService;

beforeEach(() => {
  vi.clearAllMocks();
  agreed = new Subject();
  TestBed.configureTestingModule({
    providers: [
      provideRouter([
        { path: 'slow', loadComponent: () => new Promise<never>(() => {}) },
        { path: 'lost', loadComponent: () => Promise.reject(new Error('No connection')) },
        { path: '**', component: AnyPage },
      ]),
      {
        provide: NavController,
        // The router is looked up only when a page is opened. Options such as `replaceUrl` are
        // dropped, but the router's result is passed on, and `replaceWith` needs it to decide
        // whether to forget pages.
        useFactory: () => {
          const go = (url: string) => TestBed.inject(Router).navigateByUrl(url);
          return { navigateBack: go, navigateForward: go };
        },
      },
      { provide: Phone, useValue: { application: { exit } } },
      { provide: Dialogs, useValue: dialogs },
    ],
  });
  routing = TestBed.inject(RoutingStateService);
  routing.loadRouting();
});

/** Opens the pages one after another and waits until the last is recorded. */
async function visit(...urls: string[]): Promise<void> {
  for (const url of urls) {
    await TestBed.inject(Router).navigateByUrl(url);
    await settle();
  }
}

/**
 * Longer than the 10 ms for which the service holds back an address; with a shorter wait, quick
 * visits would merge into the last one.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 15));

it.each([
  [
    ['/a', '/b', '/c'],
    ['/a', '/b', '/c'],
  ],
  [
    ['/a', '/b', '/c', '/b'],
    ['/a', '/c', '/b'],
  ],
])('keeps the way through %o as %o', async (urls, expected) => {
  await visit(...urls);
  expect(routing.getHistory()).toEqual(expected);
});

it('leaves out or overwrites the steps within a page', async () => {
  await visit('/a', '/b');
  routing.OverwriteLastState = true;
  await visit('/c');
  routing.StopRoutingState = true;
  await visit('/d');
  expect(routing.getHistory()).toEqual(['/a', '/c']);
});

it('goes back one page, however quickly back is pressed', async () => {
  await visit('/a', '/b', '/c');
  // The first call takes "/b" and "/c" off the history at once. Without the guard, the second
  // would find only "/a", remove that as well and head for "/".
  await Promise.all([routing.toBack(), routing.toBack()]);
  await settle();
  expect(routing.getHistory()).toEqual(['/a', '/b']);
});

it.each(['/slow', '/lost'])('goes back from a page as long as %s has not replaced it', async (next) => {
  await visit('/a', '/b');
  // "/slow" never finishes loading, so awaiting this would hang; "/lost" rejects, which is
  // swallowed here. Neither arrives, so "/b" stays in the history and back still leads to "/a".
  routing.replaceWith(next).catch(() => {});
  await settle();
  await routing.toBack();
  expect(TestBed.inject(Router).url).toBe('/a');
});

it('goes once where a page wants it, and keeps the way so far', async () => {
  await visit('/a', '/b');
  routing.RoutingUrlBack = '/list';
  await routing.toBack();
  await settle();
  expect(routing.getHistory()).toEqual(['/a', '/b', '/list']);
  expect(routing.RoutingUrlBack).toBeUndefined();
});

it('goes from the tabs to the main page, and from there nowhere', async () => {
  routing.UrlsOffBack = [(routing.MainUrl = '/cabinet/main')];
  routing.UrlsToMain = ['/cabinet/payments'];
  // Back from payments skips "/cabinet/other", as payments is listed in `UrlsToMain`. The second
  // back stops at once, because the main page is in `UrlsOffBack`.
  await visit('/cabinet/main', '/cabinet/other', '/cabinet/payments');
  await routing.toBack();
  await settle();
  await routing.toBack();
  expect(TestBed.inject(Router).url).toBe('/cabinet/main');
});

it('leads from a page that was opened by its address to the start', async () => {
  await visit('/account/restore');
  await routing.toBack();
  expect(TestBed.inject(Router).url).toBe('/');
});

it('follows the browser’s own back button', async () => {
  TestBed.inject(Router).setUpLocationChangeListener();
  await visit('/a', '/b', '/c');
  // A step by the browser's button is handled before this switch is looked at, so "/c" is cut off
  // even while recording is stopped.
  routing.StopRoutingState = true;
  TestBed.inject(Location).back();
  await vi.waitFor(() => expect(TestBed.inject(Router).url).toBe('/b'));
  await settle();
  expect(routing.getHistory()).toEqual(['/a', '/b']);
});

describe('the back button', () => {
  const press = () => TestBed.inject(GoBackService).goBack();

  it('closes a dialog and does nothing else', async () => {
    await visit('/account/login');
    dialogs.goBack.mockReturnValueOnce(true);
    press();
    expect(exit).not.toHaveBeenCalled();
    press();
    expect(exit).toHaveBeenCalledOnce();
  });

  it('goes to the previous page of the cabinet', async () => {
    await visit('/cabinet/main', '/cabinet/mail');
    press();
    await vi.waitFor(() => expect(TestBed.inject(Router).url).toBe('/cabinet/main'));
  });

  // In the first case the previous page lies outside the cabinet; in the second the current one
  // ends in "main". Either is enough to ask instead of going back.
  it.each([
    ['/account/login', '/cabinet/mail'],
    ['/cabinet/mail', '/cabinet/main'],
  ])('after %s asks on %s whether to close the app', async (previous, current) => {
    await visit(previous, current);
    press();
    expect(dialogs.askToExit).toHaveBeenCalledOnce();
    expect(exit).not.toHaveBeenCalled();
    agreed.next();
    expect(exit).toHaveBeenCalledOnce();
  });

  it('does nothing while anybody keeps going back disabled', async () => {
    await visit('/account/login');
    // Each call has a lock of its own, so releasing the first twice leaves the second in force; a
    // plain counter would already be at 0.
    const [releaseFirst, releaseSecond] = [0, 1].map(() => TestBed.inject(GoBackService).disableGoingBack());
    releaseFirst();
    releaseFirst();
    press();
    expect(exit).not.toHaveBeenCalled();
    releaseSecond();
    press();
    expect(exit).toHaveBeenCalledOnce();
  });
});
