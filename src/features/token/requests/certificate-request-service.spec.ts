import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { requestService } from '@/core/http';
import { SecuritySettings } from '@/core/settings';
import { base64ToBytes, bytesToBase64 } from '@/core/utilities';
import { CryptoTypeCode } from '@/signing/confirmation';
import { CryptoService } from '@/signing/token';
import { CertificateRequestService } from './certificate-request-service';

const hex = (base64: string) =>
  Array.from(base64ToBytes(base64), (byte) => byte.toString(16).padStart(2, '0')).join('');

/** Its request is SEQUENCE { INTEGER 7 }, and its signature is what it was given to sign. */
const connector = {
  getCSR: async () => bytesToBase64(Uint8Array.of(0x30, 3, 2, 1, 7)),
  findCerticate: async (_device: string, serial: string) => (serial === 'AB' ? 'handle' : undefined),
  sign: async (_device: string, _certificate: string, data: string) => data,
};

async function send(old?: string) {
  const postLocked = vi.fn((_url: string, _body: { filedata: string }) => of({ Data: { id: 5 } }));
  const runAndLock = (_device: unknown, work: (given: object) => Promise<string>) => work(connector);
  TestBed.configureTestingModule({
    providers: [
      { provide: requestService, useValue: { postLocked } },
      { provide: CryptoService, useValue: { runAndLock } },
    ],
  });
  await TestBed.inject(CertificateRequestService).sendCSR(
    {
      CryptoId: '21',
      Type: CryptoTypeCode.AKTIV_RUTOKEN,
      CSRData: {},
      SubjectType: 'LEGAL_ENTITY_EMPLOYEE',
      OldCryptoUuid: old && '171',
      OldCertHexSerial: old,
    },
    { Id: '0', Name: '', Serial: '77' },
  );
  const [url, body] = postLocked.mock.calls[0];
  return { path: url.split('crypto/')[1], ...body, filedata: hex(body.filedata) };
}

beforeEach(() => SecuritySettings.setOptions({ cryptoProvider: { signRegeneratePKCS10: true } }));
afterEach(() => SecuritySettings.setOptions({ cryptoProvider: { signRegeneratePKCS10: false } }));

it('files a first request as the token wrote it', async () => {
  expect(await send()).toEqual({
    path: 'certificate_request/create',
    cryptoId: '21',
    deviceId: '77',
    subjectType: 'LEGAL_ENTITY_EMPLOYEE',
    filedata: '3003020107',
  });
});

it('signs the request for a re-issue, in its envelope, with the old certificate', async () => {
  expect(await send('ab')).toEqual({
    path: 'certificate_regen_request/create',
    cryptoId: '21',
    deviceId: '77',
    oldCryptoUuid: '171',
    filedata: ['3010', '3000', '3008a006', '020102', '020107', '3000', '3000'].join(''),
  });
});

it('files no re-issue when the token lacks the old certificate', async () => {
  await expect(send('cd')).rejects.toMatchObject({ ErrorText: 'Сертификат не найден' });
});
