import { Injectable } from '@angular/core';
import { Observable, catchError, defaultIfEmpty, map, of, startWith, switchMap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { DocumentFormManagerBase } from '@/documents';
import type { ConversionRequest } from '@/documents';
import { ConversionFormModelBase, Quote } from './conversion-form-model-base';

const noAnswer: Quote = { errorText: 'Банк не сообщил курс.' };

/** Fills the forms of purchases and sales, keeps their rubles in step with the amount, and sends them. */
@Injectable({ providedIn: 'root' })
export class ConversionFormManager extends DocumentFormManagerBase<ConversionFormModelBase> {
  protected override readonly UseDeleteOnCancel = true;

  protected override fillModel(form: ConversionFormModelBase): Observable<ConversionFormModelBase> {
    return this.documentService.getAffordableProducts(form.DocType).pipe(
      map(({ DebitAccounts, CreditAccounts }) => {
        form.initialize({ debitAccounts: DebitAccounts, creditAccounts: CreditAccounts });
        // Only the answer to the latest question counts, whichever comes last.
        form.ConversionRequests.pipe(
          switchMap((request) => (request ? this.getQuote(request) : of({}))),
        ).subscribe((quote) => form.setQuote(quote));
        return form;
      }),
    );
  }

  private getQuote(request: ConversionRequest): Observable<Quote> {
    return this.documentService.getConversion(request).pipe(
      map(({ Amount, Rate }) => (Amount && Rate ? { rubles: Amount, rate: Rate } : noAnswer)),
      catchError((error) => of({ errorText: ErrorModel.safeCast(error).ErrorText || noAnswer.errorText })),
      defaultIfEmpty(noAnswer),
      startWith({ isAwaited: true }),
    );
  }
}
