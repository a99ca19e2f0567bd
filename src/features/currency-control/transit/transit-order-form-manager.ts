import { Injectable } from '@angular/core';
import { Observable, forkJoin, map, of, shareReplay, switchMap } from 'rxjs';
import { DateUtils } from '@/core/utilities';
import { DocumentFormParams, DocumentModelBase } from '@/documents';
import { CurrencyControlSettings } from '@/payments/contracts';
import { DictionaryType } from '@/user';
import { ApplicationFormManager } from '../forms/application-form-manager';
import { CurrencyReceiptNoticeModel } from '../notices/currency-receipt-notice-model';
import { TransitOrderFormModel } from './transit-order-form-model';
import { TransitOrderModel } from './transit-order-model';

type Notice = CurrencyReceiptNoticeModel | undefined;

@Injectable({ providedIn: 'root' })
export class TransitOrderFormManager extends ApplicationFormManager<TransitOrderFormModel> {
  /** A saved order is read once, to fill its form and to find its notice. */
  private readonly saved = new WeakMap<TransitOrderFormModel, Observable<DocumentModelBase | undefined>>();

  protected override fillModel(
    form: TransitOrderFormModel,
    params: DocumentFormParams,
  ): Observable<TransitOrderFormModel> {
    form.swift.searchWith((swift) => this.dictionaryService.getBanksInt(swift));
    return this.startWith(
      form,
      forkJoin({
        debitAccounts: this.documentService
          .getAffordableProducts(form.DocType)
          .pipe(map(({ DebitAccounts }) => DebitAccounts)),
        creditAccounts: this.getAccounts(),
        dealPass: this.contractService.getContractList(),
        currOperTypes: this.dictionaryService.requireDictionary(DictionaryType.curr_oper_type_181),
        transit: this.findNotice(form, params),
      }),
    );
  }

  protected override findDocument(form: TransitOrderFormModel, params: DocumentFormParams) {
    const order = this.saved.get(form) ?? super.findDocument(form, params).pipe(shareReplay(1));
    this.saved.set(form, order);
    return order;
  }

  private findNotice(form: TransitOrderFormModel, params: DocumentFormParams): Observable<Notice> {
    if (!CurrencyControlSettings.Instance.CurrencyControlOptions.UseTransferNotice) {
      return of(undefined);
    }
    return params.docId
      ? this.findDocument(form, params).pipe(
          switchMap((order) =>
            order instanceof TransitOrderModel ? this.findNoticeOf(order) : of(undefined),
          ),
        )
      : this.findIfNamed(form.TransitId, (id) => this.controlService.getTransferToTransitById(id));
  }

  /** A notice of the same number but another day or amount would change what the order was saved with. */
  private findNoticeOf({
    NoticeNumber,
    NoticeDate,
    TransAmountTotal,
  }: TransitOrderModel): Observable<Notice> {
    const isSame = (notice: Notice) =>
      notice?.Amount === TransAmountTotal &&
      DateUtils.toIsoDate(notice?.DocDate) === DateUtils.toIsoDate(NoticeDate);
    return this.findIfNamed(NoticeNumber, (number) =>
      this.controlService.getTransferToTransitByNumber(number),
    ).pipe(map((notice) => (isSame(notice) ? notice : undefined)));
  }
}
