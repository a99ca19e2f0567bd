import { TestBed } from '@angular/core/testing';
import { firstValueFrom, from, of, tap, throwError } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { SessionLock, UserCredentialsService } from '@/core/session';
import { BuiltInConfig, applySettings } from '@/core/settings';
import { BaseUserService } from '@/user';
import { AdditionalAuthService } from './additional-auth/additional-auth-service';
import { LoginService } from './login-service';

describe('a login that fails', () => {
  const demo = { login: 'demo', password: 'Demo2026!', demo: true };
  const userService = { IsDemoMode: false, authenticate: vi.fn(), checkAuth: vi.fn() };

  beforeEach(() => {
    applySettings(BuiltInConfig);
    TestBed.configureTestingModule({ providers: [{ provide: BaseUserService, useValue: userService }] });
    const storage = TestBed.inject(UserCredentialsService);
    // As the request layer does once the bank has accepted the password.
    userService.authenticate.mockImplementation((credentials) =>
      of(true).pipe(tap(() => storage.set(credentials))),
    );
  });

  const refused = (StatusCode: number, ErrorText?: string) =>
    throwError(() => Object.assign(new ErrorModel(), { StatusCode, ErrorText }));

  it.each([
    ['the password, without a word', refused(401), undefined, /Ошибка в логине или пароле/],
    ['the password, with a reason', refused(401, 'Учётная запись закрыта'), undefined, /закрыта/],
    ['the session', undefined, refused(401), /Некорректный логин или пароль/],
    ['to answer', undefined, refused(500), undefined],
  ])(
    'because the bank refuses %s is explained and leaves nothing behind',
    async (_, authenticate, checkAuth, text) => {
      if (authenticate) {
        userService.authenticate.mockReturnValue(authenticate);
      }
      userService.checkAuth.mockReturnValue(checkAuth);

      const error = await firstValueFrom(TestBed.inject(LoginService).login(demo)).catch(
        (failure) => failure,
      );
      expect(error).toBeInstanceOf(ErrorModel);
      if (text) {
        expect(error.ErrorText).toMatch(text);
      }
      expect(userService.IsDemoMode).toBe(false);
      expect(TestBed.inject(SessionLock).isUnlocked()).toBe(false);
      expect(await firstValueFrom(TestBed.inject(UserCredentialsService).get())).toBeNull();
    },
  );
});

describe('a login for which the bank wants a second factor', () => {
  const asked = { Success: false, Canceled: false, SecurityModel: { LeftAttempts: 3 } };

  it.each([
    ['is accepted', [asked, { ...asked, Success: true }], true],
    ['is given up', [asked, { ...asked, Canceled: true }], 'given up'],
    [
      'runs out of attempts',
      [{ ...asked, SecurityModel: { LeftAttempts: 0, ErrorText: 'Неверный код' } }],
      'Неверный код',
    ],
    ['ends without a verdict', [asked], 'Не удалось подтвердить вход'],
    ['has no service', undefined, 'Нужен второй фактор'],
  ])('goes on only after success: it %s', async (_, models, expected) => {
    const refusal = Object.assign(new ErrorModel(), { StatusCode: 461, ErrorText: 'Нужен второй фактор' });
    const userService = {
      authenticate: () => throwError(() => refusal),
      checkAuth: () => of({ passwordExpired: false }),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: BaseUserService, useValue: userService },
        models
          ? { provide: AdditionalAuthService, useValue: { startAdditionalAuth: () => from(models) } }
          : [],
      ],
    });
    const credentials = { login: 'ivanova', password: 'Vesna2026!' };
    const outcome = await firstValueFrom(TestBed.inject(LoginService).login(credentials), {
      defaultValue: 'given up',
    }).catch((error: ErrorModel) => error.ErrorText);

    expect(outcome).toBe(expected);
    expect(TestBed.inject(SessionLock).isUnlocked()).toBe(expected === true);
    expect(await firstValueFrom(TestBed.inject(UserCredentialsService).get())).toEqual(
      expected === true ? credentials : null,
    );
  });
});
