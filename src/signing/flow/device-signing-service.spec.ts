import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { ErrorModel, requestService } from '@/core/http';
import { DocumentIdentity, DocumentIdsGroup } from '@/documents';
import { CryptoCertificate } from '@/signing/certificates';
import type { CryptoSecurityModel } from '@/signing/confirmation';
import { CryptoProviderRegistry, CryptoService } from '@/signing/token';
import { TestRequests, provideTestPhone } from '@/testing';
import { DeviceSigningService } from './device-signing-service';

const certificate = new CryptoCertificate({ cryptoTypeCode: 'AKTIV_RUTOKEN' });
const ids = ['1', '2'];
const [documents] = DocumentIdsGroup.create(ids.map((id) => new DocumentIdentity('doc', 'doc_platpor', id)));
const model = certificate.toSecurityModel()! as CryptoSecurityModel;

it.each([
  ['stays open', ['1', '2'], 1],
  ['closes before the token signs', undefined, 0],
  ['closes while the token signs', undefined, 1],
])('delivers signatures only to an open dialog: it %s', async (when, signed, signings) => {
  let isClosed = when.includes('before');
  const signData = vi.fn(async (_model: unknown, data: string[]) => {
    isClosed = when.includes('while');
    return data;
  });
  TestBed.configureTestingModule({
    providers: [
      new TestRequests(() => 'AA==').providers,
      { provide: CryptoProviderRegistry, useValue: { getDevices: async () => [{}] } },
      { provide: CryptoService, useValue: { signData } },
    ],
  });
  const request = { certificate, documents, model, isClosed: () => isClosed };
  const signatures = await TestBed.inject(DeviceSigningService).signOnDevice(request, model);
  expect([signatures?.map(({ id }) => id), signData.mock.calls.length]).toEqual([signed, signings]);
});

it.each([
  [{ id: '2' }, 'signed'],
  [
    { errorCode: '3303', errorText: 'Подпись неверна' },
    'Подпись неверна<br>Подписано, но не отправлено: 1 из 2.',
  ],
  [null, 'Подписано, но не отправлено: 1 из 2.'],
  [{}, 'Подписано, но не отправлено: 1 из 2.'],
])('several documents are signed only when each is; the second answer is %j', async (second, outcome) => {
  const post = (_url: string, { id }: { id: string }) => of({ Data: id === '2' ? second : { id } });
  TestBed.configureTestingModule({
    providers: [provideTestPhone({}), { provide: requestService, useValue: { post } }],
  });
  const writing = TestBed.inject(DeviceSigningService).write(
    { certificate, documents, model },
    ids.map((id) => ({ id, data: 'AA==', signature: 'AQ==' })),
  );
  expect(
    await writing.then(
      () => 'signed',
      ({ ErrorText }: ErrorModel) => ErrorText,
    ),
  ).toBe(outcome);
});
