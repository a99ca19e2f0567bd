import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { NEVER } from 'rxjs';
import { SessionLock } from '@/core/session';
import { provideTestPhone } from '@/testing';
import { UserService } from '@/user';
import { PinLock } from './pin-lock';

@Component({ template: '' })
class AnyPage {}

it('shows the way out again to whom a tap on the open page has kept in a locked cabinet', async () => {
  let isSlow = true;
  const isUnlocked = () => TestBed.inject(SessionLock).isUnlocked();
  TestBed.configureTestingModule({
    providers: [
      provideTestPhone({ system: 'android', application: { paused: NEVER, resumed: NEVER } }),
      { provide: UserService, useValue: {} },
      {
        provide: NavController,
        useFactory: () => ({
          navigateRoot: (...way: [string]) => TestBed.inject(Router).navigateByUrl(...way),
        }),
      },
      provideRouter([
        {
          path: 'cabinet',
          canMatch: [() => isUnlocked() || TestBed.inject(Router).parseUrl('/pincode')],
          component: AnyPage,
        },
        {
          path: 'pincode',
          canActivate: [() => (isSlow ? new Promise<boolean>(() => (isSlow = false)) : true)],
          component: AnyPage,
        },
      ]),
    ],
  });
  const router = TestBed.inject(Router);
  TestBed.inject(SessionLock).unlock('pin');
  await router.navigateByUrl('/cabinet');
  TestBed.inject(PinLock).start();

  TestBed.inject(SessionLock).lock();
  void router.navigateByUrl('/pincode');
  await vi.waitFor(() => expect(isSlow).toBe(false));
  await router.navigateByUrl('/cabinet');
  await vi.waitFor(() => expect(router.url).toBe('/pincode'));
});
