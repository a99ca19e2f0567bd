import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { ErrorModel, requestService } from '@/core/http';
import { DocumentIdentity, DocumentIdsGroup } from '@/documents';
import { CryptoCertificate } from '@/signing/certificates';
import { provideTestPhone } from '@/testing';
import { DeviceSigningService } from './device-signing-service';

it.each([
  [{ id: '2' }, 'signed'],
  [
    { errorCode: '3303', errorText: 'Подпись неверна' },
    'Подпись неверна<br>Подписано, но не отправлено: 1 из 2.',
  ],
  [null, 'Подписано, но не отправлено: 1 из 2.'],
])('several documents are signed only when each is; the second answer is %j', async (second, outcome) => {
  const post = (_url: string, { id }: { id: string }) => of({ Data: id === '2' ? second : { id } });
  TestBed.configureTestingModule({
    providers: [provideTestPhone({}), { provide: requestService, useValue: { post } }],
  });
  const certificate = new CryptoCertificate({ cryptoTypeCode: 'AKTIV_RUTOKEN' });
  const ids = ['1', '2'];
  const [documents] = DocumentIdsGroup.create(
    ids.map((id) => new DocumentIdentity('doc', 'doc_platpor', id)),
  );
  const writing = TestBed.inject(DeviceSigningService).write(
    { certificate, documents, model: certificate.toSecurityModel()! },
    ids.map((id) => ({ id, data: 'AA==', signature: 'AQ==' })),
  );
  expect(
    await writing.then(
      () => 'signed',
      ({ ErrorText }: ErrorModel) => ErrorText,
    ),
  ).toBe(outcome);
});
