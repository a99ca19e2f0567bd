import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { UserCredentialsService } from '@/core/session';
import { TestRequests } from '@/testing';
import { ChangeLoginFormModel } from '@/user/logins';
import { ConfirmedLoginChangeService } from './confirmed-login-change-service';

it.each([
  [{ confirmResult: { success: 'true' } }, 'changed', 'anna2027'],
  [{ confirmResult: { success: 'false', message: 'Отказано' } }, 'failed', 'anna'],
  [{}, 'failed', 'anna'],
  [{ errorCode: '1009' }, 'failed', 'anna'],
])('a change that needs no code and is answered %j has %s', async (verdict, expected, login) => {
  const requests = new TestRequests(({ url }) =>
    url.endsWith('request') ? { docId: 7, confirmData: { type: 'NONE' } } : verdict,
  );
  TestBed.configureTestingModule({ providers: requests.providers });
  const credentials = TestBed.inject(UserCredentialsService);
  credentials.set({ login: 'anna', pin: '01234' });
  const form = new ChangeLoginFormModel();
  form.NewLogin.setValue('anna2027');

  const change = firstValueFrom(TestBed.inject(ConfirmedLoginChangeService).changeLoginWithConfirm(form));
  expect(await change.then(() => 'changed').catch(() => 'failed')).toBe(expected);
  expect(await firstValueFrom(credentials.get())).toEqual({ login, pin: '01234' });
  expect(requests.sent).toMatchObject([
    { params: { new_username: 'anna2027' } },
    { body: { docId: '7', type: 'NONE' } },
  ]);
  expect(form.Loading).toBe(false);
});
