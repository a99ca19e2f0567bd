import { TestBed } from '@angular/core/testing';
import { EMPTY, Observable, firstValueFrom, of, throwError } from 'rxjs';
import { saltedHash } from '@/core/hashes';
import { ErrorModel, requestService } from '@/core/http';
import { UserCredentialsService } from '@/core/session';
import { ChangeLoginService } from '../logins/change-login-service';
import { ChangePasswordService } from './change-password-service';
import { PasswordSettings } from './password-settings';

const answer = (Data: object) => of({ Data });
const failure = (StatusCode: number) => throwError(() => Object.assign(new ErrorModel(), { StatusCode }));

function serviceWith(bank: Record<string, () => Observable<unknown>>): ChangePasswordService {
  TestBed.configureTestingModule({ providers: [{ provide: requestService, useValue: bank }] });
  return TestBed.inject(ChangePasswordService);
}

it('reads lists of one element', async () => {
  const former = { hashAlg: 'md5', hashedPassword: saltedHash('Zima2025!', 'md5', 's'), salt: 's' };
  const service = serviceWith({
    post: () => answer({ passwdHistoryData: former }),
    get: () => answer({ simplePasswdList: 'Qwerty123!' }),
  });
  const settings = await firstValueFrom(service.getSettings());
  expect(settings.isRepeated('Zima2025!')).toBe(true);
  expect([settings.isSimple('Qwerty123!'), settings.isSimple('Qwerty1')]).toEqual([true, false]);
});

it.each([
  ['made but not answered', failure(599), answer({}), 'new', 'done'],
  ['made and then repeated by the browser', failure(401), answer({}), 'new', 'done'],
  ['lost on its way', failure(599), failure(401), 'old', 'Пароль не изменен'],
  ['of which nothing can be learnt', failure(599), failure(500), 'old', 'Неизвестно'],
  ['refused without a code', answer({ errorText: 'Отказано' }), answer({}), 'old', 'Отказано'],
])('a change %s', async (_, change, proof, kept, told) => {
  const service = serviceWith({ post: () => change, verify: () => proof });
  const credentials = TestBed.inject(UserCredentialsService);
  credentials.set({ login: 'anna', password: 'Aa1!old', pin: '01234' });
  const outcome = await firstValueFrom(
    service.changePassword('Aa1!old', 'Aa1!new', new PasswordSettings({})),
  ).then(
    () => 'done',
    (error: ErrorModel) => error.ErrorText,
  );
  expect(outcome).toContain(told);
  expect(await firstValueFrom(credentials.get())).toEqual({
    login: 'anna',
    password: `Aa1!${kept}`,
    pin: '01234',
  });
});

it('calls no change undone whose answer a logout has cut off', async () => {
  const service = serviceWith({ post: () => EMPTY, verify: () => failure(401) });
  const password = service.changePassword('Aa1!old', 'Aa1!new', new PasswordSettings({}));
  const login = TestBed.inject(ChangeLoginService).changeLogin('anna2027');
  await expect(firstValueFrom(password)).rejects.toMatchObject({
    ErrorText: expect.stringContaining('Неизвестно, изменен ли пароль'),
  });
  await expect(firstValueFrom(login)).rejects.toMatchObject({
    ErrorText: expect.stringContaining('Неизвестно, изменен ли логин'),
  });
});
