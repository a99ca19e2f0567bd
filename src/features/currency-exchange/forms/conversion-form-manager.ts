import { Injectable, Injector, inject } from '@angular/core';
import {
  Observable,
  catchError,
  defaultIfEmpty,
  firstValueFrom,
  forkJoin,
  map,
  of,
  startWith,
  switchMap,
  tap,
} from 'rxjs';
import { ErrorModel } from '@/core/http';
import { formatAmount, ifItComesSoon } from '@/core/utilities';
import { DocumentFormManagerBase, TemplateServiceBase, toNewDocument } from '@/documents';
import type { ActionOutcome, ConversionRequest, DocumentFormParams, FormAction } from '@/documents';
import { CurrencyConversionDocument } from '../orders/currency-conversion-document';
import { ConversionFormModelBase, Quote } from './conversion-form-model-base';

const noAnswer: Quote = { errorText: 'Банк не сообщил курс.' };

/** Fills the forms of purchases and sales, keeps their rubles in step with the amount, and sends them. */
@Injectable({ providedIn: 'root' })
export class ConversionFormManager extends DocumentFormManagerBase<ConversionFormModelBase> {
  protected override readonly UseDeleteOnCancel = true;

  private readonly injector = inject(Injector);

  /** The bank takes no rate that is out of date, so that another try needs a new one. */
  override applyAction(
    form: ConversionFormModelBase,
    action: FormAction,
    cancelEvent = false,
  ): Observable<ActionOutcome> {
    return super.applyAction(form, action, cancelEvent).pipe(tap({ error: () => form.askAgain() }));
  }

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

  protected override initializeModelWithTemplate(
    form: ConversionFormModelBase,
    { templateId = '' }: DocumentFormParams,
  ): Observable<ConversionFormModelBase> {
    return forkJoin([
      this.fillModel(form),
      this.injector.get(TemplateServiceBase).getById(templateId, true),
    ]).pipe(
      map(([, template]) => {
        if (!template?.DocumentDetail) {
          throw ErrorModel.notFound('Шаблон не найден');
        }
        form.fromModel(toNewDocument(template.DocumentDetail) as CurrencyConversionDocument);
        return form;
      }),
    );
  }

  /**
   * While it saves an order, the bank may work out its rubles anew. What is paid stands in what the user signs; what a
   * sale brings doesn't, so the user is asked.
   */
  protected override async completeDocument(form: ConversionFormModelBase): Promise<void> {
    const { amount } = form.rubles;
    const shown = amount.CurrentValue;
    const reading = this.documentService.getDocumentByIds(form, { isQuiet: true });
    const [order] = (await firstValueFrom(ifItComesSoon(reading))) ?? [];
    if (order instanceof CurrencyConversionDocument) {
      form.takeRubles(order);
    }
    if (amount.CurrentValue === shown || form.rubles === form.debit || form.IsLeft) {
      return;
    }
    const isAccepted = await this.modalService.confirm({
      title: 'Курс изменился',
      message: `Теперь Вы получите ${inRubles(amount.CurrentValue)} вместо ${inRubles(shown)}.`,
      yes: 'Продолжить',
    });
    if (!isAccepted) {
      await this.cancelDocCreating(form);
      // There is nothing to tell: the user knows.
      throw Object.assign(new ErrorModel(), { IsShown: true });
    }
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

/** No line of a question ends within the sum. */
function inRubles(sum: number): string {
  return `${formatAmount(sum)} ₽`.replaceAll(' ', '\u00a0');
}
