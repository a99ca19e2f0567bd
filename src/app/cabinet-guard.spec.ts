import { TestBed } from '@angular/core/testing';
import { PartialMatchRouteSnapshot, Router } from '@angular/router';
import { Observable, firstValueFrom, of, throwError } from 'rxjs';
import { SessionLock } from '@/core/session';
import { provideTestPhone } from '@/testing';
import { LockLayer } from '@/ui/dialogs';
import { SecurityService } from '@/user';
import { cabinetGuard } from './cabinet-guard';

it.each<[string, 'web' | 'android', Observable<boolean>, boolean, string]>([
  ['a stranger', 'web', of(false), false, '/account'],
  ['a stranger on a phone', 'android', of(false), true, '/account'],
  ['somebody whose storage fails', 'web', throwError(() => new Error()), false, '/account'],
  ['a user in a browser', 'web', of(true), true, 'the cabinet'],
  ['a user who has just opened the app', 'android', of(true), false, '/pincode/login'],
  ['a user who has typed the PIN', 'android', of(true), true, 'the cabinet'],
])('sends %s (%s) to the right page', async (_, system, isAuthorized, isUnlocked, expected) => {
  TestBed.configureTestingModule({
    providers: [
      provideTestPhone({ system }),
      { provide: SecurityService, useValue: { checkAuthorized: () => isAuthorized } },
      { provide: SessionLock, useValue: { isUnlocked: () => isUnlocked } },
    ],
  });
  const decision = TestBed.runInInjectionContext(() =>
    cabinetGuard({}, [], {} as PartialMatchRouteSnapshot),
  ) as Observable<unknown>;
  const target = await firstValueFrom(decision);
  expect(target === true ? 'the cabinet' : TestBed.inject(Router).serializeUrl(target as never)).toBe(
    expected,
  );
});

it.each([
  ['stays open under the lock', true, true],
  ['closes for a user who has just left it', false, '/account'],
])('an open cabinet %s', async (_, isShown, expected) => {
  TestBed.configureTestingModule({
    providers: [
      provideTestPhone({ system: 'android' }),
      { provide: SecurityService, useValue: { checkAuthorized: () => of(false) } },
      { provide: LockLayer, useValue: { isShown } },
    ],
  });
  const router = TestBed.inject(Router);
  vi.spyOn(router, 'url', 'get').mockReturnValue('/cabinet/main');
  const decision = TestBed.runInInjectionContext(() => cabinetGuard({}, [], {} as PartialMatchRouteSnapshot));
  const target = decision instanceof Observable ? await firstValueFrom(decision) : decision;
  expect(target === true || router.serializeUrl(target as never)).toBe(expected);
});
