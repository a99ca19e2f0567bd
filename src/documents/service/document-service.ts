import { Injectable, inject } from '@angular/core';
import {
  Observable,
  catchError,
  defaultIfEmpty,
  forkJoin,
  from,
  map,
  of,
  switchMap,
  tap,
  throwError,
} from 'rxjs';
import { ContentType, ErrorModel, OperationResult, readData, requestService } from '@/core/http';
import {
  ApiPaths,
  ConfirmationEndpoints,
  DocumentEndpoints,
  HistorySettings,
  TemplateSettings,
} from '@/core/settings';
import { DateUtils, ServerRecord, asList, asRecords, fileToDataUrl, unwrapFirstList } from '@/core/utilities';
import { ImageService } from '@/products';
import { DocumentIdentity, DocumentReference } from '../kinds/document-identity';
import { SignStatus } from '../kinds/document-status';
import { DocumentType } from '../kinds/document-type';
import { getSetupRequest } from '../kinds/kind-paths';
import { DocumentAttachment } from '../models/document-attachment';
import { DocumentKinds } from '../models/document-kinds';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentRevokeRequest } from '../models/document-revoke-request';
import {
  CommissionResult,
  ConversionRequest,
  ConversionResult,
  RateResult,
  TrancheDateResult,
} from './calculations';
import { ConfirmationResult } from './confirmation-result';
import { DocumentDeclinedError } from './document-declined-error';
import { DocumentIdsGroup } from './document-ids-group';
import { DocumentProductsSetup } from './document-products-setup';
import { MissingSignaturesError } from './missing-signatures-error';
import { SavedDocument, readSaved, unwrapDocuments } from './read-answer';

export type { SavedDocument };

/** A document whose amount the bank can convert. */
export interface RatedDocument extends DocumentReference {
  toDtoForRate(): object;
}

const kindsWithoutReceipt: readonly (DocumentType | undefined)[] = [
  'doc_currbuy',
  'doc_currsell',
  'doc_platpor_conv',
];

/** How far ahead payments are dated, as a rule. */
const daysAhead = 30;

/** Everything that the bank does with documents but signing. Failures are `ErrorModel`s, the bank's refusals too. */
@Injectable({ providedIn: 'root' })
export class DocumentService {
  private readonly requestService = inject(requestService);
  private readonly imageService = inject(ImageService);
  private readonly kinds = inject(DocumentKinds);
  /** The documents whose saving was answered in this run: none of them is a lost one. */
  private readonly answered = new Set<string>();

  private get endpoints() {
    return DocumentEndpoints.Instance.EndPoints;
  }

  saveDocument(kind: DocumentType, body: object): Observable<SavedDocument> {
    return this.save(this.kinds.getDocTypeString(kind), body);
  }

  /** Saves a document of a feature that has its own path below the bank's authorised interface. */
  saveDocumentWithUrl(body: object, path: string): Observable<SavedDocument> {
    return this.save(ApiPaths.ClientRestPath + path, body);
  }

  /** Saves a document at a full address. It must be the bank's own, since the request carries the user's proof. */
  saveDocumentWithFullUrl(body: object, url: string): Observable<SavedDocument> {
    const resolve = (address: string) => new URL(address, location.href).href;
    return resolve(url).startsWith(resolve(ApiPaths.RestPath))
      ? this.save(url, body)
      : throwError(() => ErrorModel.create('Документ можно сохранить только по адресу банка'));
  }

  /** Whether the bank has signatures on all of these documents; false as well when it doesn't say. */
  areSigned(documents: DocumentReference | readonly DocumentReference[]): Observable<boolean> {
    return this.getDocumentByIds(documents).pipe(
      map((found) => includesAll(found, documents, ({ Status }) => Status?.SignStatus === SignStatus.signed)),
      catchError(() => of(false)),
      defaultIfEmpty(false),
    );
  }

  /**
   * What the bank lists of a kind around today, without the documents whose saving was answered in this run, except for
   * `ids`. The bank's day may be another than the phone's, and payments are often dated ahead.
   */
  getUnknownDocuments(
    { DocModule: doc_module, DocType: doc_type }: DocumentReference,
    {
      days = [],
      ids = [],
      isQuiet,
    }: { days?: readonly Date[]; ids?: readonly string[]; isQuiet?: boolean } = {},
  ): Observable<DocumentModelBase[]> {
    const today = new Date();
    const times = [today, DateUtils.addDays(today, daysAhead), ...days].map(Number);
    const date_from = DateUtils.toCompactDate(DateUtils.addDays(Math.min(...times), -1));
    const date_to = DateUtils.toCompactDate(DateUtils.addDays(Math.max(...times), 1));
    const params = { doc_module, doc_type, date_from, date_to };
    const url = HistorySettings.Instance.EndPoints.GetDocumentListWithAction;
    return readData(this.requestService.get<object>(url, { params, isQuiet })).pipe(
      this.kinds.loadFactories(),
      map((answer) => {
        if (!answer) {
          // No list isn't an empty one.
          throw new ErrorModel();
        }
        return unwrapFirstList<object>(answer)
          .map((record) => this.createDocumentFromDto(record))
          .filter(({ Id }) => ids.includes(`${Id}`) || !this.answered.has(`${Id}`));
      }),
    );
  }

  /**
   * Hands signed documents to the bank, one request for each kind and module. Successful only if the bank took them
   * all; otherwise it has the first refusal. Never fails.
   */
  sendDocuments(documents: DocumentReference | readonly DocumentReference[]): Observable<OperationResult> {
    const groups = DocumentIdsGroup.create(documents);
    return forkJoin(groups.map((group) => this.sendGroup(group))).pipe(
      map((results) => results.find(({ IsSuccess }) => !IsSuccess) ?? results[0]),
    );
  }

  /** Asks the bank not to carry out a document; delivers the request that it made of this, to be signed and sent. */
  cancelDocument(request: DocumentRevokeRequest): Observable<DocumentIdentity> {
    const answer = this.requestService.postLocked<SavedDocument>(
      this.endpoints.CancelDocument,
      request.toDto(),
    );
    return readSaved(answer).pipe(map((created) => DocumentIdentity.fromDto(created)));
  }

  /** Delivers the id of the copy, or "" when the bank names none. */
  copyDocument(id: string): Observable<string> {
    const url = `${this.endpoints.CopyDocument}/${encodeURIComponent(id)}`;
    return readData(this.requestService.postLocked<object>(url, {})).pipe(
      map((copy) => new ServerRecord(copy).text('id')),
    );
  }

  deleteDocumentById(id: string): Observable<void> {
    this.answered.delete(id);
    const url = this.endpoints.DeleteDocument + encodeURIComponent(id);
    return readData(this.requestService.deleteLocked(url)).pipe(map(() => undefined));
  }

  deleteDocumentsByIds(ids: readonly string[]): Observable<void> {
    const params = { doc_ids: ids.join(';') };
    return readData(this.requestService.deleteLocked(this.endpoints.DeleteDocuments, { params })).pipe(
      map(() => undefined),
    );
  }

  /** The documents themselves, read anew. Ends without a value when none is named. */
  getDocumentByIds(
    documents: DocumentReference | readonly DocumentReference[],
    options?: { isQuiet?: boolean },
  ): Observable<DocumentModelBase[]> {
    const groups = DocumentIdsGroup.create(documents).filter(({ Ids }) => Ids.length > 0);
    return forkJoin(groups.map((group) => this.loadGroup(group, options))).pipe(map((lists) => lists.flat()));
  }

  /** The document that a template makes. */
  loadDocumentForTemplate(
    templateId: string,
    options?: { isQuiet?: boolean },
  ): Observable<DocumentModelBase> {
    const params = { template_id: templateId };
    const url = TemplateSettings.Instance.EndPoints.TemplateGetById;
    return readData(this.requestService.getLocked<object>(url, { ...options, params })).pipe(
      this.kinds.loadFactories(),
      map((record) => this.createDocumentFromDto(record)),
    );
  }

  /** The model of a document that the bank sent, with all that can be done with it. */
  createDocumentFromDto(record: object): DocumentModelBase {
    const document = this.kinds.createDocumentFromDto(record);
    const { Actions, DocType, IsOrder, Status } = document;
    const hasReceipt =
      Status?.Complete && !IsOrder && Actions.includes('print') && !kindsWithoutReceipt.includes(DocType);
    if (hasReceipt) {
      document.Actions = [...Actions, 'show_receipt'];
    }
    return document;
  }

  /** The products and settings for a new document. */
  getAffordableProducts(kind: DocumentType): Observable<DocumentProductsSetup> {
    const [method, suffix] = getSetupRequest(kind);
    const url = this.kinds.getDocTypeString(kind) + suffix;
    const answer =
      method === 'GET'
        ? this.requestService.getLocked<object>(url)
        : this.requestService.postLocked<object>(url, {});
    return readData(answer).pipe(map((setup) => new DocumentProductsSetup(setup, this.imageService)));
  }

  /** What the bank would charge for the document as it stands. */
  getCommission(document: DocumentModelBase): Observable<CommissionResult> {
    const body = document.toDto();
    delete body['id'];
    return this.calculate('commission', document.DocType, body).pipe(
      map((answer) => new CommissionResult(answer)),
    );
  }

  getRate(document: RatedDocument): Observable<RateResult> {
    return this.calculate('rate', document.DocType, document.toDtoForRate()).pipe(
      map((answer) => new RateResult(answer)),
    );
  }

  /** Whether a tranche or a deposit may be returned on this day (YYYY-MM-DD). */
  checkTrancheDate(
    kind: DocumentType,
    date: string,
    url = this.kinds.getDocTypeString(kind),
  ): Observable<TrancheDateResult> {
    const answer = this.requestService.getLocked<object>(url, { params: { date } });
    return readData(answer).pipe(map((verdict) => new TrancheDateResult(verdict)));
  }

  /** Asks how a saved document is to be confirmed. One that needs no code is confirmed by the question itself. */
  documentConfirmation(documentId: string): Observable<ConfirmationResult> {
    const params = { doc_id: documentId };
    const answer = this.requestService.getLocked<object>(ConfirmationEndpoints.GetConfirmationTypes, {
      params,
    });
    return readData(answer).pipe(map((confirmation) => new ConfirmationResult(confirmation)));
  }

  /** The address of the documents' receipt as a web page. */
  getHtmlPaymentReceiptUrl(ids: string | readonly string[]): string {
    return `${this.endpoints.PrintDocument}html?doc_ids=${asList(ids).map(encodeURIComponent).join(',')}`;
  }

  /** What a new currency document needs, as the bank sends it. */
  getAffordableProductsForCurrency(kind: DocumentType): Observable<object> {
    return readData(this.requestService.postLocked<object>(this.kinds.getDocTypeString(kind), {}));
  }

  getConversion(request: ConversionRequest): Observable<ConversionResult> {
    const answer = this.requestService.get<object>(this.endpoints.Conversion, { params: request });
    return readData(answer).pipe(map((conversion) => new ConversionResult(conversion)));
  }

  addAttachFile(
    file: File,
    documentId: string,
    url = this.endpoints.AttachFile,
    inBase64 = this.endpoints.AttachmentInBase64,
  ): Observable<unknown> {
    if (!inBase64) {
      const contentType = ContentType.MultipartFormData;
      return readData(this.requestService.post(url, { file, id: documentId }, { contentType }));
    }
    return from(fileToDataUrl(file)).pipe(
      switchMap((address) => {
        const [, content] = address.split('base64,');
        if (!content) {
          throw ErrorModel.create('Ошибка при конвертировании файла');
        }
        const fileType = file.name.slice(file.name.lastIndexOf('.') + 1);
        const body = { id: documentId, fileName: file.name, fileType, file: content };
        return readData(this.requestService.post(url, body));
      }),
    );
  }

  getAttachFiles(documentId: string): Observable<DocumentAttachment[]> {
    const url = `${this.endpoints.GetAttachFile}/${encodeURIComponent(documentId)}`;
    return readData(this.requestService.get<{ attachmentModelList?: object | object[] } | null>(url)).pipe(
      map((answer) => DocumentAttachment.prepareData(asRecords(answer?.attachmentModelList), documentId)),
    );
  }

  deleteAttachFile(
    { DocumentId, Id }: DocumentAttachment,
    url = this.endpoints.DeleteAttachFile,
  ): Observable<void> {
    const path = [DocumentId, Id].map(encodeURIComponent).join('/');
    return readData(this.requestService.delete(`${url}/${path}`)).pipe(map(() => undefined));
  }

  private save(url: string, body: object): Observable<SavedDocument> {
    return readSaved(this.requestService.post<SavedDocument>(url, body)).pipe(
      tap(({ id, ownerId }) => this.answered.add(`${ownerId ?? id}`)),
    );
  }

  private calculate(
    mode: 'commission' | 'rate',
    kind: DocumentType = 'unknown',
    body = {},
  ): Observable<object> {
    return readData(
      this.requestService.postLocked<object>(this.kinds.getDocTypeString(kind), body, { params: { mode } }),
    );
  }

  private sendGroup(group: DocumentIdsGroup): Observable<OperationResult> {
    const answer = this.requestService.putLocked(this.endpoints.SendDocument, {}, { params: group.toDto() });
    return readData(answer).pipe(
      switchMap((data) =>
        data && typeof data === 'object'
          ? of(new OperationResult().success())
          : this.checkSent(group, new ErrorModel()),
      ),
      catchError((error) => this.checkSent(group, ErrorModel.safeCast(error))),
      // A request that was dropped may have reached the bank.
      defaultIfEmpty(unanswered(new ErrorModel())),
    );
  }

  /**
   * Documents whose sending failed may have arrived all the same, also when a colleague was faster, or wait for the
   * signatures of others: whatever the answer said, their status tells.
   */
  private checkSent(group: DocumentIdsGroup, error: ErrorModel): Observable<OperationResult> {
    const failed = unanswered(error);
    return this.loadGroup(group).pipe(
      switchMap((found) => {
        const waiting = found.filter(({ Status }) => Status?.SignStatus === SignStatus.partial_signed);
        if (waiting.length > 0) {
          return this.sendOthers(found, waiting);
        }
        const declined = found.find(({ Status }) => Status?.IsDeclined);
        if (declined) {
          return of(new OperationResult().error(new DocumentDeclinedError(declined)));
        }
        const haveArrived = includesAll(found, group.Documents, ({ Status }) => !!Status?.IsTaken);
        return of(haveArrived ? new OperationResult().success() : failed);
      }),
      catchError(() => of(failed)),
    );
  }

  /** The bank refuses documents that lack signatures together with those that don't: the latter go by themselves. */
  private sendOthers(
    found: readonly DocumentModelBase[],
    waiting: readonly DocumentModelBase[],
  ): Observable<OperationResult> {
    const missing = new OperationResult().error(new MissingSignaturesError(waiting));
    const others = found.filter((document) => !waiting.includes(document) && !document.Status?.IsTaken);
    return others.length > 0
      ? this.sendDocuments(others).pipe(map((result) => (result.IsSuccess ? missing : result)))
      : of(missing);
  }

  private loadGroup(
    group: DocumentIdsGroup,
    options?: { isQuiet?: boolean },
  ): Observable<DocumentModelBase[]> {
    const params = { ...group.toDto(), doc_ids: group.Ids.sort().join(';') };
    const url = this.endpoints.GetDocumentActions;
    return readData(this.requestService.get<object>(url, { ...options, params })).pipe(
      this.kinds.loadFactories(),
      map((answer) => {
        if (!answer) {
          // No list isn't an empty one.
          throw new ErrorModel();
        }
        return unwrapDocuments(answer, group.DocType).map((record) => this.createDocumentFromDto(record));
      }),
    );
  }
}

/** Each of the documents is among those that the bank sent, and passes the test there. */
function includesAll(
  found: readonly DocumentModelBase[],
  documents: DocumentReference | readonly DocumentReference[],
  test: (document: DocumentModelBase) => boolean,
): boolean {
  return asList(documents).every(({ Id }) => found.some((one) => one.Id === Id)) && found.every(test);
}

function unanswered(error: ErrorModel): OperationResult {
  return new OperationResult().error(
    error.explainUnanswered('Отправлен ли документ, покажет его статус. Если нет, отправьте его ещё раз.'),
  );
}
