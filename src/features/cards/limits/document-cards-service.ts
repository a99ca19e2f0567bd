import { Injectable, inject } from '@angular/core';
import { Observable, catchError, forkJoin, map, of, switchMap, tap, throwError } from 'rxjs';
import { ErrorModel } from '@/core/http';
import {
  DocumentFormManagerBase,
  DocumentModelBase,
  DocumentSaver,
  DocumentType,
  SavedDocument,
} from '@/documents';
import { DocumentCardLimitService } from './card-limit-service';
import { CardLimitsFormModel } from './card-limits-form';

/** Fills the form of a card's limits, and sends the change from the row and the dialog alike. */
@Injectable({ providedIn: 'root' })
export class DocumentCardsService extends DocumentFormManagerBase<CardLimitsFormModel> {
  private readonly limitService = inject(DocumentCardLimitService);
  private readonly documentSaver = inject(DocumentSaver);

  protected override fillModel(form: CardLimitsFormModel): Observable<CardLimitsFormModel> {
    return forkJoin({
      kinds: this.limitService.getKindLimits(),
      periods: this.limitService.getTermsLimits(),
      types: this.limitService.getTypesLimits(),
      limits: this.limitService.getCardLimitsInfo(form.AccId),
      settings: this.limitService.getChangeLimitsDocInfo(),
    }).pipe(map((sources) => form.fill(sources)));
  }

  /** The request's body has no id, so the bank can't save over that of an earlier try: that one is deleted first. */
  protected override requestDocument(
    kind: DocumentType,
    request: DocumentModelBase,
  ): Observable<SavedDocument> {
    return this.deleteEarlier(request).pipe(switchMap(() => super.requestDocument(kind, request)));
  }

  /** Every try saves a request of its own, which goes when the user doesn't sign it. */
  protected override cancelDocCreating(form: CardLimitsFormModel): Promise<boolean> {
    return this.documentSaver.delete(form);
  }

  /**
   * Deletes an earlier request. One that the bank refuses to delete is gone already, or signed, and is no reason to
   * stop.
   */
  private deleteEarlier(request: DocumentModelBase): Observable<unknown> {
    const { Id } = request;
    if (!Id) {
      return of(undefined);
    }
    return this.documentService.deleteDocumentById(Id).pipe(
      catchError((error: unknown) =>
        ErrorModel.safeCast(error).IsUnanswered ? throwError(() => error) : of(undefined),
      ),
      tap(() => (request.Id = undefined)),
    );
  }
}
