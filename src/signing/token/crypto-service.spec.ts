/*
 * Runs CryptoService.signData with the real registry over a fake connector and a fake list of
 * libraries. Each case changes one part of a setup that otherwise signs, then looks at the error
 * text, or at the signatures and the calls of logout.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { requestService } from '@/core/http';
import { SecuritySettings } from '@/core/settings';
import { CryptoProviderConnector } from '@/platform';
import { CryptoLibService, CryptoLibrary } from '@/signing/certificates';
import { CryptoSecurityModel, CryptoTypeCode } from '@/signing/confirmation';
import { provideTestPhone } from '@/testing';
import { CryptoService } from './crypto-service';

const Type = CryptoTypeCode.AKTIV_RUTOKEN;

/**
 * The change overrides members of a working connector, while typeCode sets the kind of the bank's
 * only library, so either side of the match can be made to fail.
 */
function sign(change: Partial<CryptoProviderConnector>, typeCode: string = Type) {
  const connector = {
    Type,
    getDevices: async () => [{ Id: '0', Name: '', Serial: '77' }],
    checkAuthState: async () => true,
    // Answers only to upper case: the model below holds 'ab', and signData must turn it into 'AB'.
    // A found handle also spares the certificate request, which the empty requestService could not
    // serve.
    findCerticate: async (_device: string, serial: string) => (serial === 'AB' ? 'handle' : undefined),
    sign: async (_device: string, _certificate: string, data: string) => `signed ${data}`,
    ...change,
  } as CryptoProviderConnector;
  const library = new CryptoLibrary({ typeCode, integrationCode: '2.4' });
  TestBed.configureTestingModule({
    providers: [
      provideTestPhone({ tokens: [connector] }),
      { provide: requestService, useValue: {} },
      { provide: CryptoLibService, useValue: { getCryptoLinkList: () => of([library]) } },
    ],
  });
  return TestBed.inject(CryptoService).signData(new CryptoSecurityModel(Type, '1', 'ab', '77'), ['a', 'b']);
}

// The settings outlive a single test, so the automatic logout is switched off again after each
// one.
afterEach(() => SecuritySettings.setOptions({ cryptoProvider: { autoLogoutAfterCompleteOperation: false } }));

// The cases follow the order of the checks: library, connector, version, listing of devices, and
// last the serial, where '78' is plugged in but '77' is wanted.
it.each([
  [{}, 'JACARTA_GOST', 'Криптопровайдер не найден'],
  [{ Type: 'JACARTA_GOST' }, Type, 'Провайдер не найден'],
  [{ Version: '2.3.9' }, Type, 'Плагин устарел'],
  [{ getDevices: () => Promise.reject(new Error('Нет доступа к USB')) }, Type, 'Нет доступа к USB'],
  [
    { getDevices: async () => [{ Id: '0', Name: '', Serial: '78' }] },
    Type,
    'Устройство криптографии не найдено',
  ],
])('tells why it cannot sign (case %#)', async (change, library, text) => {
  await expect(sign(change, library)).rejects.toHaveProperty('ErrorText', expect.stringContaining(text));
});

it.each([
  [{}, ['signed a', 'signed b']],
  [{ sign: () => Promise.reject(new Error('Сбой')) }, 'failed'],
])('locks the device once after the work, however it ends (case %#)', async (change, outcome) => {
  SecuritySettings.setOptions({ cryptoProvider: { autoLogoutAfterCompleteOperation: true } });
  const logout = vi.fn(async () => undefined);
  // A rejection is turned into a value, so that the test goes on to count the logouts after a
  // failed signature too.
  expect(await sign({ ...change, logout }).catch(() => 'failed')).toEqual(outcome);
  expect(logout).toHaveBeenCalledOnce();
});
