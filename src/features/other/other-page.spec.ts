/*
 * Checks that a user with a PIN on a phone who taps the exit is locked out and sent to the PIN
 * login.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/common';
import { of } from 'rxjs';
import { SessionLock } from '@/core/session';
import { provideTestPhone } from '@/testing';
import { UserService } from '@/user';
import { OtherPageComponent } from './other-page';

it('locks the cabinet at once for who leaves it, whatever is tapped next', () => {
  const navigateRoot = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideTestPhone({ system: 'android' }),
      { provide: NavController, useValue: { navigateRoot } },
      { provide: UserService, useValue: { getUserCredentials: () => of({ pin: '01234' }) } },
    ],
  });
  // With an empty template no child component is needed, as only the class is tested.
  TestBed.overrideComponent(OtherPageComponent, { set: { template: '', imports: [] } });
  const lock = TestBed.inject(SessionLock);
  // Opened first, so that false at the end shows that the exit closed it.
  lock.unlock('pin');
  const page = TestBed.createComponent(OtherPageComponent).componentInstance;
  // The credentials come synchronously, so the whole exit has run when this line ends.
  page['exits'].find(({ title }) => title === 'Выйти')?.run?.();
  expect([lock.isUnlocked(), navigateRoot.mock.lastCall]).toEqual([false, ['/pincode/login']]);
});
