import { Injectable, Injector, inject } from '@angular/core';
import {
  EMPTY,
  EmptyError,
  Observable,
  catchError,
  concatMap,
  defaultIfEmpty,
  defer,
  every,
  from,
  map,
  of,
  switchMap,
  take,
  tap,
  throwError,
} from 'rxjs';
import { ErrorModel, ResponseEnvelope, hasErrorCode, readData, requestService } from '@/core/http';
import { SecuritySettings, SigningSettings } from '@/core/settings';
import { ServerRecord, cleanDto, ifItComes, isEmpty, unwrapFirstList } from '@/core/utilities';
import { ChangeGuard, DocumentIdsGroup, DocumentReference, DocumentService } from '@/documents';
import { CryptoCertificate, CryptoLibService, DocumentSignature } from '@/signing/certificates';
import {
  CryptoSecurityModel,
  OtpSecurityModel,
  PayControlSecurityModel,
  SecurityModel,
} from '@/signing/confirmation';
import { CacheType, Company, DataService, UserService } from '@/user';
import { CatchUp } from '@/user/presence';
import { DeviceSigningService } from './device-signing-service';
import { SignRequest } from './sign-request';

/** The header of an answer to a wrong code. */
const wrongCode = 'Need-ValidKey';

/** What the bank does with signatures. It shows nothing. */
@Injectable({ providedIn: 'root' })
export class SigningService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);
  private readonly userService = inject(UserService);
  private readonly catchUp = inject(CatchUp);
  private readonly cryptoLibService = inject(CryptoLibService);
  private readonly documentService = inject(DocumentService);
  private readonly changeGuard = inject(ChangeGuard);
  private readonly injector = inject(Injector);

  /**
   * Sends one step. Whether the documents are signed now, or what the bank waits for, stands in the request's model
   * then. A wrong code is no failure: the model says so. Nor is a failure whose documents turn out to be signed: then
   * only the answer to the right code was lost.
   */
  signDocument(request: SignRequest): Observable<SecurityModel> {
    const { model, signature } = request;
    if (model instanceof CryptoSecurityModel) {
      return this.signByToken(request, model);
    }
    const paths = SigningSettings.Instance.EndPoints;
    const answer = signature
      ? this.requestService.postLocked(paths.DeleteSignDocument, toDeletion(request, signature), {
          params: { sign_id: signature.SignId },
        })
      : this.requestService.postLocked(paths.getSigRestForType(model.Type), toSigning(request));
    return answer.pipe(
      map((envelope) => {
        // An answer without content proves no signature: the document itself has to.
        if (!signature && saysNothing(envelope, model)) {
          throw new ErrorModel();
        }
        return applyAnswer(model, envelope);
      }),
      catchError((error) => this.checkSigned(request, ErrorModel.safeCast(error))),
    );
  }

  /**
   * Whether the documents are signed, or at least bear this certificate's signature: one that needs two signatures is
   * signed only after the other. False as well when the bank doesn't say.
   */
  areSigned(documents: DocumentIdsGroup, certificate: CryptoCertificate): Observable<boolean> {
    return this.documentService.areSigned(documents.Documents).pipe(
      switchMap((areSigned) => (areSigned ? of(true) : this.bearSignature(documents, certificate))),
      defaultIfEmpty(false),
    );
  }

  getSigns(documentId: string): Observable<DocumentSignature[]> {
    const params = { doc_id: documentId };
    return readData(
      this.requestService.get<object | null>(SigningSettings.Instance.EndPoints.GetSignature, { params }),
    ).pipe(map((answer) => unwrapFirstList<object>(answer).map((record) => new DocumentSignature(record))));
  }

  /** The user's certificates that may sign this document or, without an id, those of its kind. */
  getAvailableCertificates({ DocModule, DocType, Id }: DocumentReference): Observable<CryptoCertificate[]> {
    const key = { key: `SIGNING_CERTIFICATES_${DocType}${Id ? `_${Id}` : ''}`, type: CacheType.Personal };
    return this.dataService.runCached(key, () =>
      this.cryptoLibService.getCryptoServicesList().pipe(
        switchMap((certificates) =>
          this.getAllowedIds({ docModule: DocModule, docType: DocType, ...(Id && { ids: Id }) }).pipe(
            map((ids) => certificates.filter(({ Id }) => !ids || ids.includes(Id))),
          ),
        ),
        // As with all certificates, that there is none isn't kept.
        tap(({ length }) => length || this.dataService.removeByKey(key.key)),
      ),
    );
  }

  /** "SUCCEEDED", "DECLINED", or anything else while the user hasn't decided or the bank can't say. */
  getPaycontrolTransactionStatus(id: string): Observable<string> {
    const { GetPaycontrolTransactionStatus } = SigningSettings.Instance.EndPoints;
    return readData(
      this.requestService.get<object | null>(GetPaycontrolTransactionStatus, { params: { id } }),
    ).pipe(
      map((answer) => new ServerRecord(answer).text('status')),
      catchError(() => of('')),
    );
  }

  /** The bank forgets what waits for the user's word in PayControl, unless they have given it already. */
  payControlDeclineTransaction(
    certId: string,
    docId: string,
    declineReason = 'canceled',
  ): Observable<unknown> {
    const { PaycontrolDeclineTransaction } = SecuritySettings.Instance.EndPoints;
    return readData(
      this.requestService.postLocked(PaycontrolDeclineTransaction, { certId, docId, declineReason }),
    );
  }

  /**
   * Fails when the user has read something else than what the bank has now. It shows nobody the documents of another
   * company than the one it works for: only when it has shown none does that need a question of its own.
   */
  checkUnchanged({ Documents }: DocumentIdsGroup): Observable<unknown> {
    const other = defer(() => this.userService.findCompanyChosenElsewhere());
    return this.changeGuard.readUnchanged(Documents).pipe(
      // Without a connection this question fails as well. Only the first failure says that nothing is signed.
      catchError((error: unknown) =>
        this.requireNone(ifItComes(other)).pipe(switchMap(() => throwError(() => error))),
      ),
      switchMap((found) => (found.length > 0 ? of(found) : this.requireNone(other))),
    );
  }

  /** Fails when the bank would take the signature for another company than the one that the user sees. */
  private requireNone(chosenElsewhere: Observable<Company | undefined>): Observable<unknown> {
    return chosenElsewhere.pipe(
      switchMap((other) => {
        if (!other) {
          return of(undefined);
        }
        this.catchUp.run({ isTold: true });
        return this.catchUp.onStart.pipe(
          take(1),
          map(() => {
            throw ErrorModel.create(
              `В другом окне или на другом устройстве Вы перешли к компании ${other.Name}, поэтому ничего не подписано.`,
              undefined,
              'Выбрана другая компания',
            );
          }),
        );
      }),
    );
  }

  /** The model has no `Success` when the user gave no PIN. */
  private signByToken(request: SignRequest, model: CryptoSecurityModel): Observable<SecurityModel> {
    const deviceSigning = this.injector.get(DeviceSigningService);
    return defer(() => deviceSigning.signOnDevice(request, model)).pipe(
      // The token has signed what the bank had by then. That has to be what the user has read.
      switchMap((signed) =>
        signed && !request.signature
          ? this.checkUnchanged(request.documents).pipe(map(() => signed))
          : of(signed),
      ),
      switchMap((signed) =>
        signed && request.beginWriting?.() !== false
          ? defer(() => deviceSigning.write(request, signed)).pipe(
              map(() => Object.assign(model, { Success: true })),
              catchError((error) =>
                error instanceof EmptyError ? EMPTY : this.checkSigned(request, ErrorModel.safeCast(error)),
              ),
            )
          : of(model),
      ),
      catchError((error) => {
        // A logout or a company switch dropped a request.
        if (error instanceof EmptyError) {
          return EMPTY;
        }
        throw error;
      }),
    );
  }

  private checkSigned(request: SignRequest, failure: ErrorModel): Observable<SecurityModel> {
    const { model, signature } = request;
    return this.isSignedInSpiteOf(failure, request).pipe(
      map((isSigned) => {
        if (!isSigned) {
          throw failure.explainUnanswered(
            signature
              ? 'Удалена ли подпись, покажет статус документа.'
              : 'Неизвестно, принял ли он подпись. Не создавайте документ заново, а попробуйте ещё раз. Что уже подписано, осталось только отправить.',
          );
        }
        return Object.assign(model, { Success: true });
      }),
    );
  }

  private isSignedInSpiteOf(
    { IsUnanswered }: ErrorModel,
    { certificate, documents, model, signature }: SignRequest,
  ): Observable<boolean> {
    if (signature) {
      return of(false);
    }
    if (IsUnanswered) {
      return this.areSigned(documents, certificate);
    }
    // "Already signed" may mean a colleague's signature: only what the user has signed before counts.
    const hasSigned = !!model.Input || model instanceof CryptoSecurityModel;
    return hasSigned ? this.bearSignature(documents, certificate) : of(false);
  }

  /** Whether each of the documents bears this certificate's signature; false as well when the bank doesn't say. */
  private bearSignature({ Ids }: DocumentIdsGroup, certificate: CryptoCertificate): Observable<boolean> {
    return from(Ids).pipe(
      // A logout ends the question without an answer.
      concatMap((id) => this.getSigns(id).pipe(defaultIfEmpty([]))),
      every((signatures) => signatures.some((one) => one.isMadeWith(certificate))),
      map((bear) => bear && Ids.length > 0),
      catchError(() => of(false)),
    );
  }

  /** Nothing where the bank restricts nobody. */
  private getAllowedIds(params: object): Observable<string[] | undefined> {
    const { GetCryptoLibIdsForDocumentIdentity } = SigningSettings.Instance.EndPoints;
    if (!GetCryptoLibIdsForDocumentIdentity) {
      return of(undefined);
    }
    return readData(
      this.requestService.get<object | null>(GetCryptoLibIdsForDocumentIdentity, { params }),
    ).pipe(
      map((answer) => new ServerRecord(new ServerRecord(answer).list('docs')[0]).textList('certIds')),
      catchError(() => of(undefined)),
    );
  }
}

function toSigning({ documents, certificate, model }: SignRequest): object {
  const [docId, ...others] = documents.Ids;
  const token = model instanceof OtpSecurityModel ? model.SelectedToken : undefined;
  return cleanDto({
    certId: certificate.Id,
    ...(others.length > 0 ? { docIds: documents.Ids } : { docId }),
    docModule: documents.DocModule,
    docType: documents.DocType,
    deviceId: token?.Id,
    deviceSerial: token?.Serial,
    inputCode: model.Input || undefined,
    actionId: model instanceof PayControlSecurityModel ? model.TransactionId : undefined,
  });
}

function toDeletion({ documents, certificate, model }: SignRequest, signature: DocumentSignature): object {
  return cleanDto({
    libId: certificate.LibId,
    id: documents.Ids[0],
    docType: documents.DocType,
    docModule: documents.DocModule,
    certSerial: signature.Serial,
    inputCode: model.Input || undefined,
    deviceSerial: model instanceof OtpSecurityModel ? model.SelectedToken?.Serial : undefined,
  });
}

/** The first request may be answered with a bare `{}`: then the bank waits for the code that it has sent. */
function saysNothing({ Data, Headers }: ResponseEnvelope, { Input }: SecurityModel): boolean {
  const isRecord = typeof Data === 'object' && Data !== null;
  return !Headers.has(wrongCode) && (!isRecord || (!!Input && isEmpty(Data)));
}

function applyAnswer(model: SecurityModel, { Data, Headers }: ResponseEnvelope): SecurityModel {
  if (hasErrorCode(Data)) {
    throw new ErrorModel(Data);
  }
  const answer = new ServerRecord(Data as object | null);
  const reason = answer.text('errorText') || answer.text('errorMessage');
  // Only where a code went out can a reason mean that it was wrong.
  if (reason && !model.Input) {
    throw new ErrorModel({ errorText: reason });
  }
  const isWrongCode = Headers.has(wrongCode) || !!reason;
  // A deleted signature is answered without content.
  const isSigned = Data === null || Data === '' || !isEmpty(answer.record('signed'));
  model.Success = isSigned && !isWrongCode;
  model.ErrorText = isWrongCode ? SecuritySettings.Instance.Sms.CodeErrorMessage : undefined;
  if (model instanceof OtpSecurityModel && answer.has('tokens')) {
    model.Remote = answer.flag('synchronizationRequired');
    model.OtpTokens = answer
      .list<{ id: string; serial: string }>('tokens')
      .map(({ id, serial }) => ({ Id: id, Serial: serial }));
  }
  if (model instanceof PayControlSecurityModel && !model.Input) {
    const transaction = new ServerRecord(answer.list('transactions')[0]);
    model.TransactionId = transaction.text('id') || undefined;
    model.QrCode = transaction.text('qrCode');
  }
  return model;
}
