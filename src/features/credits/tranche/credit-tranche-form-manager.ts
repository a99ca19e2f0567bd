import { Injectable, inject } from '@angular/core';
import { subDays } from 'date-fns';
import { EMPTY, Observable, catchError, forkJoin, map, switchMap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';
import { DateUtils } from '@/core/utilities';
import {
  DocumentFormManagerBase,
  DocumentFormParams,
  DocumentIdentity,
  DocumentModelBase,
  DocumentSaver,
  DocumentType,
} from '@/documents';
import { HistoryService } from '@/history';
import { PaymentOrderModelBase } from '@/payments/orders';
import { ProductService } from '@/products';
import { DateRange } from '@/ui/forms';
import { CreditPurposes } from './credit-purposes';
import { CreditTrancheClaimModel } from './credit-tranche-claim-model';
import { CreditTrancheFormModel } from './credit-tranche-form-model';

/** The number for a new claim: one more than the highest that can be read. */
export function incrementDocNumber(claims: readonly Pick<DocumentModelBase, 'DocNumber'>[]): number {
  return Math.max(0, ...claims.map(({ DocNumber }) => Number(DocNumber)).filter(Number.isFinite)) + 1;
}

/** Fills the form of a tranche claim. A repeated claim is first copied at the bank, and the form saves into the copy. */
@Injectable({ providedIn: 'root' })
export class CreditTrancheFormManager extends DocumentFormManagerBase<CreditTrancheFormModel> {
  protected override readonly needsAllFiles = true;

  private readonly history = inject(HistoryService);
  private readonly productService = inject(ProductService);
  private readonly purposes = inject(CreditPurposes);
  private readonly documentSaver = inject(DocumentSaver);

  protected override fillModel(form: CreditTrancheFormModel): Observable<CreditTrancheFormModel> {
    return forkJoin({
      lines: this.productService.getCreditLines({ fresh: true }),
      accounts: this.productService.getAccountList(),
      purposes: this.purposes.getAll(),
      orders: this.getDocumentsLast2Weeks('doc_platpor').pipe(map((orders) => orders.filter(waitsForCredit))),
      claims: this.getDocumentsLast2Weeks(form.DocType),
    }).pipe(
      map(({ claims, ...sources }) => {
        form.offer(sources);
        form.DocNumber = `${incrementDocNumber(claims)}`;
        return form;
      }),
    );
  }

  protected override initializeModel(form: CreditTrancheFormModel): Observable<CreditTrancheFormModel> {
    return this.fillModel(form).pipe(map(() => this.watchDate(form)));
  }

  protected override initializeModelWithHistory(
    form: CreditTrancheFormModel,
    { docId = '' }: DocumentFormParams,
  ): Observable<CreditTrancheFormModel> {
    return this.fillModel(form).pipe(
      switchMap(() => this.documentService.copyDocument(docId)),
      switchMap((copyId) => this.findDocument(form, { docId: copyId || docId })),
      map((claim) => {
        if (!(claim instanceof CreditTrancheClaimModel)) {
          throw ErrorModel.notFound('Документ не найден');
        }
        const nextNumber = form.DocNumber;
        form.fromModel(claim);
        // Without a copy the earlier claim only lends its content: it must not be written over or deleted.
        if (claim.Id === docId) {
          form.DocNumber = nextNumber;
        } else {
          form.Id = claim.Id;
          form.setAttachments(claim.Attachments);
          this.subscriberForDeleteAttach(form);
        }
        return this.watchDate(form);
      }),
    );
  }

  /** A claim that isn't signed goes, also the copy of a repeated one; the next save makes a new one. */
  protected override cancelDocCreating(form: CreditTrancheFormModel): Promise<boolean> {
    return this.documentSaver.delete(form);
  }

  /** A day that the bank doesn't accept gives way to the one that it offers. Only the latest answer counts. */
  private watchDate(form: CreditTrancheFormModel): CreditTrancheFormModel {
    const url = DocumentEndpoints.Instance.EndPoints.ClaimOpenTrancheCheckDates;
    const check = (day: Date) =>
      this.documentService
        .checkTrancheDate('check_tranche_date', DateUtils.toIsoDate(day), url)
        .pipe(catchError(() => EMPTY));
    form.providingDate.ValueChanges.pipe(switchMap((day) => (day ? check(day) : EMPTY))).subscribe(
      ({ Offered }) => {
        const chosen = form.providingDate.getValue();
        if (Offered && DateUtils.toIsoDate(Offered) !== DateUtils.toIsoDate(chosen)) {
          form.providingDate.setValue(Offered);
        }
      },
    );
    return form;
  }

  private getDocumentsLast2Weeks(kind: DocumentType): Observable<readonly DocumentModelBase[]> {
    const range = new DateRange({ from: subDays(new Date(), 14), to: new Date() });
    return this.history
      .getDocumentList(new DocumentIdentity('qorsaul', kind), range, true)
      .pipe(map(({ Documents }) => Documents));
  }
}

function waitsForCredit(order: DocumentModelBase): order is PaymentOrderModelBase {
  return (
    order instanceof PaymentOrderModelBase && !!order.CreditContractNum && order.Status?.Status === 'send'
  );
}
