import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { CredentialsStore } from '@/core/http';
import { InsecureDeviceError, UserCredentials, UserCredentialsService } from '@/core/session';
import { BiometricsError, MemoryStore, Phone } from '@/platform';
import { SecurityService } from './security-service';

describe('SecurityService', () => {
  const store = new MemoryStore();
  const phone = {
    system: 'android',
    secureStorage: { open: async () => store },
    biometrics: {},
  } as unknown as Phone;
  const credentials = () => TestBed.inject(UserCredentialsService);
  const checkPin = (pin: string) => firstValueFrom(TestBed.inject(SecurityService).checkPinCode(pin));
  const attempts = async () => (await firstValueFrom(credentials().get()))?.pinCodeAttempsRemaining;

  const providers = [
    { provide: Phone, useValue: phone },
    { provide: CredentialsStore, useExisting: UserCredentialsService },
  ];

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers });
    await firstValueFrom(
      credentials().set({ login: 'ivanova', password: 'x', pin: '01234', pinCodeAttempsRemaining: 3 }),
    );
  });

  it('counts wrong PINs, and a right one gives all attempts back', async () => {
    expect(await checkPin('1234')).toEqual({ Success: false, AttemptsRemaining: 2 });
    expect(await attempts()).toBe(2);
    expect(await checkPin('01234')).toEqual({ Success: true, AttemptsRemaining: 3 });
    expect(await attempts()).toBe(3);
  });

  it('takes no PIN after the last attempt, not even the right one', async () => {
    for (const left of [2, 1, 0]) {
      expect(await checkPin('99999')).toEqual({ Success: false, AttemptsRemaining: left });
    }
    expect(await checkPin('01234')).toEqual({ Success: false, AttemptsRemaining: 0 });
  });

  it.each<[string, UserCredentials, boolean]>([
    ['a PIN', { login: 'ivanova', pin: '01234' }, true],
    ['only a password', { login: 'ivanova', password: 'x' }, false],
    ['a key but no user', { payControlKeyPassword: 'x' }, false],
  ])('on a phone, %s lets in: %s -> %s', async (_, record, expected) => {
    await firstValueFrom(credentials().set(record));
    expect(await firstValueFrom(TestBed.inject(SecurityService).checkAuthorized())).toBe(expected);
  });

  it('takes no finger that was asked for before the entry was decided anew', async () => {
    let accept = () => {};
    phone.biometrics.available = async () => 'finger';
    phone.biometrics.confirm = () => new Promise((resolve) => (accept = resolve));
    const service = TestBed.inject(SecurityService);
    const finger = firstValueFrom(service.checkFingerPrint());
    await firstValueFrom(service.checkAuthorized());
    accept();
    expect(await finger).toBe(false);
  });

  it.each([true, false])(
    'on a phone that knows no finger, opens its settings if asked to: %s',
    async (opens) => {
      const openSecuritySettings = vi.fn();
      Object.assign(phone, { application: { openSecuritySettings } });
      phone.biometrics.available = () => Promise.reject(new BiometricsError('BIOMETRIC_NOT_ENROLLED'));
      expect(await firstValueFrom(TestBed.inject(SecurityService).checkFinger(opens))).toBe(false);
      expect(openSecuritySettings).toHaveBeenCalledTimes(opens ? 1 : 0);
    },
  );

  it('tells a phone without a screen lock apart, and tries again later', async () => {
    const open = vi
      .spyOn(phone.secureStorage, 'open')
      .mockRejectedValueOnce(new Error('Device is not secure'));
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({ providers });
    const check = () => firstValueFrom(TestBed.inject(SecurityService).checkAuthorized());
    await expect(check()).rejects.toBeInstanceOf(InsecureDeviceError);
    expect(await check()).toBe(true);
    open.mockRestore();
  });
});
