import { HttpHeaders } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { Observable, of, throwError } from 'rxjs';
import { ErrorModel, requestService } from '@/core/http';
import { DocumentIdentity, DocumentIdsGroup, DocumentService } from '@/documents';
import { CryptoCertificate } from '@/signing/certificates';
import { SigningService } from './signing-service';

const refusal = () => new ErrorModel({ errorCode: '3102', errorText: 'Документ уже подписан' });

it.each([
  ['the answer to the right code was lost', new ErrorModel(), true, 'signed'],
  ['an earlier answer was lost', refusal(), true, 'signed'],
  ['an empty answer is borne out', null, true, 'signed'],
  ['an empty answer is not', null, false, 'Банк не ответил'],
  ['the code never arrived', new ErrorModel(), false, 'Банк не ответил'],
  ['the bank refuses', refusal(), false, 'Документ уже подписан'],
])('looks at the document when %s', (_, failure, isSigned, expected) => {
  const document = new DocumentIdentity('qorsaul', 'doc_platpor', '7');
  const areSigned = vi.fn((): Observable<boolean> => of(isSigned));
  TestBed.configureTestingModule({
    providers: [
      {
        provide: requestService,
        useValue: {
          postLocked: () =>
            failure ? throwError(() => failure) : of({ Data: null, Headers: new HttpHeaders() }),
        },
      },
      { provide: DocumentService, useValue: { areSigned } },
    ],
  });
  const certificate = new CryptoCertificate({ id: '1', cryptoTypeCode: 'INPUT_CODE' });
  const [documents] = DocumentIdsGroup.create(document);
  let outcome = '';
  TestBed.inject(SigningService)
    .signDocument({ documents, certificate, model: certificate.toSecurityModel()! })
    .subscribe({
      next: ({ Success }) => (outcome = Success ? 'signed' : 'open'),
      error: ({ ErrorTitle, ErrorText }: ErrorModel) => (outcome = ErrorTitle ?? ErrorText ?? ''),
    });
  expect(outcome).toBe(expected);
  expect(areSigned).toHaveBeenCalledWith([document]);
});
