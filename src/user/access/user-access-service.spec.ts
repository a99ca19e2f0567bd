import { TestBed } from '@angular/core/testing';
import { firstValueFrom, forkJoin, of, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { UserCredentials, UserCredentialsService } from '@/core/session';
import { BaseUserService } from '../session/base-user-service';
import { UserAccessService } from './user-access-service';

const authenticate = ({ password }: UserCredentials) => (password ? of(true) : throwError(() => 'refused'));

beforeEach(() => {
  TestBed.configureTestingModule({ providers: [{ provide: BaseUserService, useValue: { authenticate } }] });
});

it('answers from the stored record, and knows nobody once that is cleared', async () => {
  const access = TestBed.inject(UserAccessService);
  const ask = () =>
    firstValueFrom(
      forkJoin([
        access.isAuth(),
        access.isInRoles(['ADMIN', 'SIGNER']),
        access.isInRole('signer'),
        access.isInRoles([]),
        access.pinCodeExist(),
        access.getPinCodeAttempsRemaining(),
      ]),
    );
  TestBed.inject(UserCredentialsService).set({ roles: ['SIGNER'], pin: '01234', pinCodeAttempsRemaining: 0 });
  expect(await ask()).toEqual([true, true, false, false, true, 0]);
  access.clearStore();
  expect(await ask()).toEqual([false, false, false, false, false, 3]);
});

it('announces only a login that the bank accepted', async () => {
  const access = TestBed.inject(UserAccessService);
  const announce = vi.spyOn(TestBed.inject(GlobalEventService), 'authorizationEvent');
  await expect(firstValueFrom(access.login({ login: 'anna' }))).rejects.toBe('refused');
  await firstValueFrom(access.login({ login: 'anna', password: 'Leto2027!' }));
  expect(announce).toHaveBeenCalledOnce();
});
