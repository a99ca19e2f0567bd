/*
 * Tests the second-factor form manager with its two services replaced by fakes. `start` sets up
 * the injector, runs `initialize` and returns the view with helpers; each test supplies what the
 * bank asks for and how it answers a code. The tests then drive the manager through the view's
 * forms, and check what is delivered and what was sent.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, Subject, firstValueFrom, of, throwError } from 'rxjs';
import { CryptoCertificate, CryptoLibService } from '@/signing/certificates';
import { CryptoTypeCode, SecurityModel } from '@/signing/confirmation';
import { AdditionalAuthFormManager } from './additional-auth-form-manager';
import { AdditionalAuthSecurityModel } from './additional-auth-security-model';
import { AdditionalAuthModel, AdditionalAuthService } from './additional-auth-service';

const key = (more: Partial<SecurityModel> = {}) => Object.assign(new SecurityModel(CryptoTypeCode.KSK), more);
/**
 * `more` is spread last, so it overrides the defaults of a step that neither succeeded nor was
 * cancelled.
 */
const step = (model: SecurityModel, more = {}) => ({
  Success: false,
  Canceled: false,
  SecurityModel: model,
  ...more,
});
/**
 * A stream that completes without a value resolves to undefined instead of rejecting, which lets
 * the tests check that nothing was delivered.
 */
const outcome = <T>(stream: Observable<T>) => firstValueFrom(stream, { defaultValue: undefined });

/**
 * `verdict` runs anew on each request and receives the code entered in the form, so one test can
 * answer several attempts differently.
 */
async function start(asked: SecurityModel, verdict: (input?: string) => Observable<AdditionalAuthModel>) {
  const service = {
    startAdditionalAuth: vi.fn(() => of(step(asked))),
    additionalAuth: vi.fn((model: AdditionalAuthModel, _extra?: unknown) =>
      verdict(model.SecurityModel.Input),
    ),
  };
  const certificates = ['AKTIV_RUTOKEN', 'NONE', 'KSK'].map(
    (cryptoTypeCode, id) => new CryptoCertificate({ id, cryptoTypeCode, subjectName: 'Иванова' }),
  );
  TestBed.configureTestingModule({
    providers: [
      AdditionalAuthFormManager,
      { provide: AdditionalAuthService, useValue: service },
      { provide: CryptoLibService, useValue: { getCryptoServicesList: () => of(certificates) } },
    ],
  });
  const manager = TestBed.inject(AdditionalAuthFormManager);
  const view = await firstValueFrom(manager.initialize());
  // Works like a user: fills in the code, then submits. If the view has no security form yet,
  // setting the code is skipped.
  const enter = (code: string) => {
    view.SecurityForm()?.setFormValue('Code', code);
    return outcome(manager.submit(view));
  };
  return { service, manager, view, enter };
}

it('takes codes until one is right, also with the last attempt', async () => {
  const { service, view, enter } = await start(key(), (input) =>
    of(
      input === 'right'
        ? step(key({ LeftAttempts: 0 }), { Success: true })
        : step(key({ LeftAttempts: 1, ErrorText: 'Неверный код' })),
    ),
  );
  // An empty code is stopped before the service is called.
  expect(await enter('')).toBeUndefined();
  expect(service.additionalAuth).not.toHaveBeenCalled();
  expect(await enter('wrong')).toBeUndefined();
  expect(view.SecurityForm()?.notice()?.ErrorText).toBe('Неверный код');
  // No attempts are left here, yet success takes precedence and the step doesn't count as failed.
  expect(await enter('right')).toMatchObject({ Success: true, Failed: false });
});

// Covers the two ways to end badly: no attempts left, and cancelled by the bank.
it.each([
  [step(key({ LeftAttempts: 0 })), { Success: false, Failed: true }],
  [step(key(), { Canceled: true }), { Success: false, Canceled: true }],
])('ends without success on %j', async (verdict, state) => {
  const { enter } = await start(key(), () => of(verdict));
  expect(await enter('wrong')).toMatchObject(state);
});

it('sends one code at a time, and can start anew after a failure', async () => {
  // Gives no answer until the test sends one, which keeps the first request open while the second
  // code is entered.
  const answer = new Subject<AdditionalAuthModel>();
  const { service, manager, view, enter } = await start(key(), () => answer);
  const first = enter('1');
  // Resolves at once with nothing, because the view is still loading; hence the single service
  // call counted below.
  await enter('2');
  answer.error('offline');
  await expect(first).rejects.toBe('offline');
  expect([service.additionalAuth.mock.calls.length, view.Loading]).toEqual([1, false]);
  // The restart has to precede `initialize`, which passes the flag on to the service as true.
  view.restart();
  await outcome(manager.initialize(view));
  expect(service.startAdditionalAuth).toHaveBeenLastCalledWith(true);
});

it.each([
  ['Иванова Рутокен', CryptoTypeCode.AKTIV_RUTOKEN, true],
  ['Иванова NONE', CryptoTypeCode.NONE, true],
  ['Иванова КСК-код', CryptoTypeCode.KSK, false],
])('goes on with the certificate "%s"', async (name, type, isSentAtOnce) => {
  const { service, manager, view } = await start(new AdditionalAuthSecurityModel({ data: 'challenge' }), () =>
    throwError(() => 'refused'),
  );
  // No certificate has been chosen yet, so nothing is delivered.
  expect(await outcome(manager.selectSecurityType(view))).toBeUndefined();
  const select = view.SelectSecurityTypeForm();
  select.certificateSelected(select.Certificates.find(({ Name }) => Name === name)!);
  // The refusal is swallowed, since only what was sent matters here.
  await outcome(manager.selectSecurityType(view)).catch(() => undefined);

  const [sent] = service.additionalAuth.mock.calls;
  // A token or a type without user input is submitted straight away, with the model as the second
  // argument. A type that needs a code shows its form first and sends nothing.
  expect(!!sent).toBe(isSentAtOnce);
  expect(isSentAtOnce ? (sent[1] as SecurityModel).Type : view.SecurityForm()?.TypeCode).toBe(type);
});
