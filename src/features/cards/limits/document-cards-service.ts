import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, map, switchMap } from 'rxjs';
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
}
