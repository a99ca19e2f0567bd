import { HttpHeaders } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { EMPTY, Observable, firstValueFrom, of, throwError } from 'rxjs';
import { ErrorModel, requestService } from '@/core/http';
import { DocumentIdentity, DocumentIdsGroup, DocumentModelBase, DocumentService } from '@/documents';
import { CryptoCertificate } from '@/signing/certificates';
import { TestRequests } from '@/testing';
import { UserService } from '@/user';
import { SigningService } from './signing-service';

const refusal = () => new ErrorModel({ errorCode: '3102', errorText: 'Документ уже подписан' });
const mine = { certHexSerial: 'A1' };
const others = { certHexSerial: 'B7' };

function paymentOf(id: string): DocumentModelBase {
  return Object.assign(new DocumentModelBase('qorsaul', 'doc_platpor'), { Id: id });
}

/** Signs a document and tells how it ended. */
function sign(
  answer: object | string | null,
  { isSigned = false, signature = [] as object[] | null, code = '', headers = {} } = {},
): { outcome: string; areSigned: () => void } {
  const areSigned = vi.fn((): Observable<boolean> => of(isSigned));
  TestBed.configureTestingModule({
    providers: [
      {
        provide: requestService,
        useValue: {
          postLocked: () =>
            answer instanceof ErrorModel
              ? throwError(() => answer)
              : of({ Data: answer, Headers: new HttpHeaders(headers) }),
          get: () => (signature ? of({ Data: { signature } }) : EMPTY),
        },
      },
      { provide: DocumentService, useValue: { areSigned } },
    ],
  });
  const certificate = new CryptoCertificate({ id: '1', cryptoTypeCode: 'INPUT_CODE', hexSerial: 'A1' });
  const [documents] = DocumentIdsGroup.create(new DocumentIdentity('qorsaul', 'doc_platpor', '7'));
  const model = Object.assign(certificate.toSecurityModel()!, { Input: code });
  let outcome = '';
  TestBed.inject(SigningService)
    .signDocument({ documents, certificate, model })
    .subscribe({
      next: ({ Success, ErrorText }) => (outcome = Success ? 'signed' : ErrorText ? 'wrong code' : 'open'),
      error: ({ ErrorTitle, ErrorText }: ErrorModel) => (outcome = ErrorTitle ?? ErrorText ?? ''),
    });
  return { outcome, areSigned };
}

it.each([
  ['the answer to the right code was lost', new ErrorModel(), { isSigned: true }, 'signed'],
  ['an empty answer is borne out', null, { isSigned: true }, 'signed'],
  ['an empty answer is not', null, {}, 'Банк не ответил'],
  ['the code never arrived', new ErrorModel(), {}, 'Банк не ответил'],
  ['the first of two signatures is the user’s', null, { signature: [mine] }, 'signed'],
  ['the first of two signatures is somebody else’s', null, { signature: [others] }, 'Банк не ответил'],
])('looks at the document when %s', (_, answer, state, expected) => {
  const { outcome, areSigned } = sign(answer, state);
  expect(outcome).toBe(expected);
  expect(areSigned).toHaveBeenCalledOnce();
});

it.each([
  ['the user’s own signature, after a code', { code: '123456', signature: [mine] }, 'signed'],
  ['a colleague’s signature, after a code', { code: '123456', signature: [others] }, 'Документ уже подписан'],
  [
    'signatures that a logout keeps it from reading',
    { code: '123456', signature: null },
    'Документ уже подписан',
  ],
  ['any signature, before a code', { signature: [mine] }, 'Документ уже подписан'],
])('takes the refusal "already signed" for what it is: %s', (_, state, expected) => {
  expect(sign(refusal(), { isSigned: true, ...state }).outcome).toBe(expected);
});

it.each([
  [{ errorText: 'Нет прав' }, 'Нет прав', 'wrong code'],
  [{ errorMessage: 'Нет прав' }, 'Нет прав', 'wrong code'],
  [{ errorCode: '3015', errorText: 'Нет прав' }, 'Нет прав', 'Нет прав'],
  [{ signed: {} }, 'open', 'open'],
  [{}, 'open', 'Банк не ответил'],
  ['OK', 'Банк не ответил', 'Банк не ответил'],
])('understands %j by whether a code was sent', (answer, withoutCode, withCode) => {
  expect(sign(answer).outcome).toBe(withoutCode);
  TestBed.resetTestingModule();
  expect(sign(answer, { code: '123456' }).outcome).toBe(withCode);
});

it('hears of a wrong code also in an answer without content', () => {
  expect(sign(null, { code: '123456', headers: { 'Need-ValidKey': 'true' } }).outcome).toBe('wrong code');
});

it('lets those sign who had no certificate at first', () => {
  let certificate: object[] = [];
  TestBed.configureTestingModule({ providers: new TestRequests(() => ({ certificate })).providers });
  const payment = new DocumentIdentity('qorsaul', 'doc_platpor');
  const counts: number[] = [];
  const count = () =>
    TestBed.inject(SigningService)
      .getAvailableCertificates(payment)
      .subscribe(({ length }) => counts.push(length));
  count();
  certificate = [{ id: '1', cryptoTypeCode: 'INPUT_CODE' }];
  count();
  expect(counts).toEqual([0, 1]);
});

it.each([
  ['known by its id alone', new DocumentIdentity('qorsaul', 'request_cancel', '7'), true],
  ['that the bank shows', paymentOf('7'), false],
])(
  'asks which company the bank works for before it signs a document %s: %s',
  async (_, document, isAsked) => {
    const findCompanyChosenElsewhere = vi.fn(() => of(undefined));
    TestBed.configureTestingModule({
      providers: [
        ...new TestRequests(() => ({})).providers,
        { provide: DocumentService, useValue: { getDocumentByIds: () => of([paymentOf('7')]) } },
        { provide: UserService, useValue: { findCompanyChosenElsewhere } },
      ],
    });
    const [documents] = DocumentIdsGroup.create(document);
    await firstValueFrom(TestBed.inject(SigningService).checkUnchanged(documents));
    expect(findCompanyChosenElsewhere).toHaveBeenCalledTimes(isAsked ? 1 : 0);
  },
);

it('says without a connection that nothing is signed', async () => {
  const fail = () => throwError(() => new ErrorModel());
  TestBed.configureTestingModule({
    providers: [
      ...new TestRequests(() => ({})).providers,
      { provide: DocumentService, useValue: { getDocumentByIds: fail } },
      { provide: UserService, useValue: { findCompanyChosenElsewhere: fail } },
    ],
  });
  const [documents] = DocumentIdsGroup.create(paymentOf('7'));
  const reading = firstValueFrom(TestBed.inject(SigningService).checkUnchanged(documents));
  await expect(reading).rejects.toMatchObject({ ErrorText: expect.stringContaining('ничего не подписано') });
});
