/*
 * Checks that changes to the credentials record queue up in the order of their calls, without a
 * subscriber, each building on the one before.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { UserCredentialsService } from './user-credentials-service';

it('loses none of several changes that are made at once', async () => {
  const storage = TestBed.inject(UserCredentialsService);
  storage.set({ login: 'ivanova', password: 'x', payControlUserId: '1' });
  storage.update({ pin: '01234' });
  // JSON has no undefined, so this field disappears from the record.
  storage.update({ payControlKeyPassword: 'key', payControlUserId: undefined });
  expect(await firstValueFrom(storage.get())).toEqual({
    login: 'ivanova',
    password: 'x',
    pin: '01234',
    payControlKeyPassword: 'key',
  });
  expect(storage.isCheckDeviceNotRegistered).toBe(true);
});
