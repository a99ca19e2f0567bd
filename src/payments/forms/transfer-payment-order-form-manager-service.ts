import { Injectable, inject } from '@angular/core';
import {
  EMPTY,
  Observable,
  auditTime,
  catchError,
  filter,
  forkJoin,
  map,
  merge,
  of,
  switchMap,
  tap,
  throwError,
} from 'rxjs';
import { ErrorModel } from '@/core/http';
import { ServerRecord, ifItComes } from '@/core/utilities';
import { PaymentFormSettings, toNewDocument } from '@/documents';
import type { ContragentType, DocumentModelBase, PaymentFormParams } from '@/documents';
import { SmsSubscriptionRecords } from '@/products/sms-subscriptions';
import { BankService, DictionaryType } from '@/user';
import { PaymentOrderFormManagerBase, PaymentOrderModelBase } from '../orders';
import type { KnownSetup } from '../orders';
import { ContragentService } from '../payees';
import type { BudgetDictionaries } from './budget-codes';
import { isBudgetKind, offeredPayees, toFormKind } from './form-kinds';
import type { FormKind } from './form-kinds';
import { FormTypeRedirectModalComponent } from './form-type-redirect-modal';
import { TransferPaymentOrderFormModel } from './transfer-payment-order-form-model';
import type { PaymentOrderSetup } from './transfer-payment-order-form-model';

/** What a payment in rubles is made from, besides a template or a document of the history. */
export interface PaymentOrderParams extends PaymentFormParams, KnownSetup {
  /** The kind of payee that the page is for. */
  corrType?: ContragentType;
  /** An order that was begun in another form. */
  doc?: PaymentOrderModelBase;
  /** Somebody of the directory, and which of their accounts is paid. */
  contragentId?: string;
  contragentAcc?: string;
  /** A line of a statement: its payer gets the money back. */
  transactionId?: string;
  /** What that line says: the other side's account, and the sum. */
  lineAccount?: string;
  lineAmount?: string;
  /** `docId` is a line of a statement. */
  createTemplateByTransaction?: boolean;
  /** The payee's account and bank. */
  tgtNumber?: string;
  tgtBankBik?: string;
  urgentType?: string;
  /** The field of the payee's name counts its characters. */
  controlsWithCounter?: boolean;
}

/** Fills the form of payment orders in rubles from wherever a payment begins, and carries out its buttons. */
@Injectable({ providedIn: 'root' })
export class TransferPaymentOrderFormManagerService extends PaymentOrderFormManagerBase<
  TransferPaymentOrderFormModel,
  PaymentOrderParams
> {
  private readonly bankService = inject(BankService);
  private readonly contragentService = inject(ContragentService);
  private readonly smsSubscriptions = inject(SmsSubscriptionRecords);

  override initialize(
    form: TransferPaymentOrderFormModel,
    params: PaymentOrderParams = {},
  ): Observable<TransferPaymentOrderFormModel> {
    return super.initialize(form, params).pipe(
      tap(() => {
        // A payee of the directory changes account and bank at once; one question is enough.
        form.Redirect.pipe(auditTime(0)).subscribe((kind) => this.offerOtherForm(form, kind));
        form.checkKind();
      }),
    );
  }

  override loadDefaultValue(form: TransferPaymentOrderFormModel, params: PaymentOrderParams): void {
    super.loadDefaultValue(form, params);
    if (params.tgtBankBik) {
      form.destination.bik.setValue(params.tgtBankBik);
    }
    if (params.tgtNumber) {
      form.destination.account.setValue(params.tgtNumber);
    }
    if (params.urgentType) {
      form.sending.priority.prefillCode(params.urgentType);
    }
  }

  /** Colleagues may have corrected the payee meanwhile. */
  override refresh(form: TransferPaymentOrderFormModel): Observable<unknown> {
    return merge(super.refresh(form), this.refreshPayees(form));
  }

  refreshPayees(form: TransferPaymentOrderFormModel): Observable<unknown> {
    return this.contragentService.getCorrespondentList().pipe(
      filter(() => !form.ActionRunning),
      tap((directory) => {
        if (form.offerPayees(directory)) {
          this.modalService.showInTurn(() =>
            this.modalService.showAttention(
              'Счёт получателя изменили в справочнике. Проверьте его в платеже.',
            ),
          );
        }
      }),
      catchError(() => EMPTY),
    );
  }

  /** Saves the order and has it confirmed in the place of signing, and tells the user what came of it. */
  confirmAndTell(form: TransferPaymentOrderFormModel): void {
    form.CreateDoc = true;
    this.submitAndConfirm(form).subscribe({
      next: () => this.modalService.showSuccess('Платеж создан и проведен.'),
      error: (error: unknown) => this.modalService.showError(error),
    });
  }

  /** Saves anew an order that the bank has already. */
  updatePlatPor(form: TransferPaymentOrderFormModel): Observable<TransferPaymentOrderFormModel> {
    return form.Id ? this.submit(form) : throwError(() => ErrorModel.create('Документ не найден'));
  }

  protected override initializeModel(
    form: TransferPaymentOrderFormModel,
    params: PaymentOrderParams,
  ): Observable<TransferPaymentOrderFormModel> {
    if (params.transactionId) {
      return this.fillOpposite(form, params, params.transactionId);
    }
    if (params.contragentId) {
      return this.fillForPayee(form, params, params.contragentId);
    }
    return this.fillModel(form, params).pipe(
      tap(() => {
        if (params.doc) {
          form.fromModel(params.doc);
          form.Id = params.doc.Id;
          form.stored.seen = params.doc.Seen;
        }
      }),
    );
  }

  protected override fillModel(
    form: TransferPaymentOrderFormModel,
    params: PaymentOrderParams,
  ): Observable<TransferPaymentOrderFormModel> {
    const kind = toFormKind(params.corrType ?? params.doc?.CorrType);
    return this.load(form, kind, params).pipe(
      map((setup) => {
        form.initialize(setup);
        form.setControlsWithCounter(!!params.controlsWithCounter);
        return form;
      }),
    );
  }

  protected override findDocument(
    form: TransferPaymentOrderFormModel,
    params: PaymentOrderParams,
  ): Observable<DocumentModelBase | undefined> {
    return params.createTemplateByTransaction
      ? this.historyService.getStatementDocumentById(params.docId!)
      : super.findDocument(form, params);
  }

  /** Pays back what came in. */
  private fillOpposite(
    form: TransferPaymentOrderFormModel,
    params: PaymentOrderParams,
    lineId: string,
  ): Observable<TransferPaymentOrderFormModel> {
    return this.historyService.getStatementDocumentById(lineId).pipe(
      switchMap((found) => {
        if (!(found instanceof PaymentOrderModelBase)) {
          throw ErrorModel.notFound('Документ не найден');
        }
        if (!isOfLine(found, params)) {
          throw ErrorModel.create('Банк прислал реквизиты другой операции. Создайте новый платёж.');
        }
        const corrType = found.CorrType ?? params.corrType;
        return this.fillModel(form, { ...params, corrType }).pipe(
          tap(() => {
            form.fromModel(toNewDocument(found));
            if (PaymentFormSettings.Instance.Form.ClearSomeFieldsOnRepeat) {
              form.purpose.text.prefill('');
              form.amount.prefill(null);
            }
          }),
        );
      }),
    );
  }

  private fillForPayee(
    form: TransferPaymentOrderFormModel,
    params: PaymentOrderParams,
    payeeId: string,
  ): Observable<TransferPaymentOrderFormModel> {
    // The form has the directory read anew.
    return this.fillModel(form, params).pipe(
      switchMap(() => this.contragentService.getById(payeeId)),
      map((payee) => {
        if (!payee) {
          throw ErrorModel.notFound('Контрагент не найден');
        }
        form.payee.choose(payee, params.contragentAcc);
        return form;
      }),
    );
  }

  /** Asks the bank for everything that the form offers. */
  private load(
    form: TransferPaymentOrderFormModel,
    kind: FormKind,
    known: KnownSetup,
  ): Observable<PaymentOrderSetup> {
    return forkJoin({
      common: this.loadSetup(form, known),
      payees: ifItComes(this.contragentService.getCorrespondentList(true)),
      smsAccounts: ifItComes(this.smsSubscriptions.load()).pipe(
        map((records) => records?.map((record) => new ServerRecord(record).text('accNumber'))),
      ),
      banks: this.bankService.getBanksRu(),
      // The user has to choose one, so this form can't do without them.
      vatKinds: this.dictionaryService.requireDictionary(DictionaryType.ru_rko_nds_type),
      priorities: this.dictionaryService.getDictionary(DictionaryType.ru_rko_urgent_type),
      sendTypes: this.dictionaryService.getDictionary(DictionaryType.ru_rko_send_type),
      currencyOperations: this.dictionaryService.getDictionary(DictionaryType.curr_oper_type_181),
      budget: isBudgetKind(kind) ? this.loadBudgetCodes(form) : of(undefined),
    }).pipe(
      map(({ common, payees, ...own }) => ({
        ...common,
        ...own,
        kind,
        directory: payees && offeredPayees(kind, payees),
      })),
    );
  }

  private loadBudgetCodes({ FormClassic }: TransferPaymentOrderFormModel): Observable<BudgetDictionaries> {
    return forkJoin({
      kbk: this.dictionaryService.getDictionary(DictionaryType.pay_kbk),
      stats: this.dictionaryService.requireDictionary(DictionaryType.pay_stat),
      grounds: this.dictionaryService.requireDictionary(DictionaryType.pay_ground),
      periods: this.dictionaryService.requireDictionary(DictionaryType.pay_taxperiod),
      types: FormClassic ? this.dictionaryService.getDictionary(DictionaryType.pay_type) : of([]),
    });
  }

  /** The payee's account belongs in another form: the user goes there with what is filled in, or takes it back. */
  private offerOtherForm(form: TransferPaymentOrderFormModel, target: FormKind): void {
    const dialog = this.modalService.show(FormTypeRedirectModalComponent, { target });
    const { cancel, submit } = dialog.instance;
    const takeBack = () => {
      if (!(PaymentFormSettings.Instance.Form.RussianAllowOnBudget && form.IsBudget)) {
        form.destination.clear();
      }
    };
    submit.subscribe((kind) => {
      dialog.close();
      const order = form.toOtherForm(kind);
      order.Seen = form.stored.seen;
      form.RedirectForm.next(order);
    });
    cancel.subscribe(() => dialog.innerClose());
    dialog.onClose.subscribe(takeBack);
  }
}

/** Whether an order repeats the line that the user has chosen, as far as the line is known. */
function isOfLine(
  { Amount, CorrDirection }: PaymentOrderModelBase,
  { lineAccount, lineAmount }: PaymentOrderParams,
): boolean {
  return (
    (!lineAccount || CorrDirection.CorrAccNumber === lineAccount) &&
    (!lineAmount || Math.abs(Amount ?? 0) === Number(lineAmount))
  );
}
