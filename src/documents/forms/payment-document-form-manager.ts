import { inject } from '@angular/core';
import { EMPTY, Observable, catchError, debounceTime, filter, forkJoin, from, map, tap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { firstValueIfAny, toNumber } from '@/core/utilities';
import { TemplateServiceBase } from '../abstract/template-service-base';
import { SavedDocument } from '../service/document-service';
import { saysYes } from './says-yes';
import { DocumentFormManagerBase, DocumentFormParams } from './document-form-manager-base';
import { ActionOutcome } from './form-actions';
import { TransferFormModel } from './transfer-form-model';

/** What pages fill into a new payment. */
export interface PaymentFormParams extends DocumentFormParams {
  amount?: string | number;
  /** The product that pays, by its id or number. */
  srcId?: string;
  srcAccNum?: string;
  /** The own product that is paid. */
  tgtId?: string;
  tgtAccNum?: string;
}

/** Milliseconds without a change after which the commission is asked for. */
const typingPause = 1000;

/**
 * The form manager of documents that move money. A kind that needs more than the paying products says so in its own
 * `fillModel`, and calls `afterInitialize` there if it has a commission. Templates, copies and
 * edited documents then go into the form through its `fromTemplate` and `fromModel`.
 */
export abstract class PaymentDocumentFormManager<
  Form extends TransferFormModel = TransferFormModel,
  Params extends PaymentFormParams = PaymentFormParams,
> extends DocumentFormManagerBase<Form, Params> {
  protected readonly templateService = inject(TemplateServiceBase);

  protected override readonly UseDeleteOnCancel = true;

  /** Fills in what the page's address asks for. */
  loadDefaultValue(form: Form, { amount, srcId, srcAccNum, tgtId, tgtAccNum }: Params): void {
    if (amount) {
      form.setAmount(toNumber(amount));
    }
    form.setTgtId(tgtId, true);
    form.setAccId(srcId, true);
    form.setTgtfromAccNum(tgtAccNum, true);
    if (!form.getFormValue('AccId')) {
      form.setSrcfromAccNum(srcAccNum, true);
    }
  }

  override refresh(form: Form): Observable<unknown> {
    return this.documentService.getAffordableProducts(form.DocType).pipe(
      filter(() => !form.ActionRunning),
      tap(({ AccIdProducts, DebitAccounts }) =>
        form.renewProducts([...AccIdProducts.AllProducts, ...DebitAccounts]),
      ),
      catchError(() => EMPTY),
    );
  }

  /** Asks for the user's consent, then saves and confirms. A bank that wants a code after all gets one asked for. */
  confirmAndSubmit(form: Form): Observable<ActionOutcome> {
    return this.act(form, async () => {
      if (!form.checkValid()) {
        form.markAsTouched();
        return undefined;
      }
      const consent = this.confirmationService.showOnlySubmitConfirmation(form.toRequisites(), true);
      return (await saysYes(consent)) ? this.performUntilSent(form, ['save', 'confirm']) : undefined;
    });
  }

  /** Asks what a well filled form would cost, and delivers it then. A failure stands in `CommissionErrorText`. */
  getComission(form: Form): Observable<Form> {
    const document = form.checkValid() ? form.toModel() : undefined;
    if (!document) {
      form.commission.set({});
      return EMPTY;
    }
    return from(form.commission.follow(this.documentService.getCommission(document)).then(() => form));
  }

  /** Lets the bank say the amount of a well filled form. It stays when the bank doesn't, or the form has changed. */
  convertAmount(form: Form): Observable<Form> {
    const document = form.checkValid() ? form.toModel() : undefined;
    if (!document) {
      return EMPTY;
    }
    const readForm = () => JSON.stringify([form.toModel()?.toDto(), form.getFormValue('PayAmount')]);
    const asked = readForm();
    document.Amount = 0;
    const answer = firstValueIfAny(this.documentService.getRate(document)).catch(() => undefined);
    return from(
      answer.then((rate) => {
        if (rate && readForm() === asked) {
          form.Rate = rate;
          form.setAmount(rate.Amount || (form.getFormValue<number>('PayAmount') ?? form.amount.CurrentValue));
        }
        return form;
      }),
    );
  }

  /** From now on the commission follows the form. A quick form asks only once, and its buttons never wait again. */
  protected afterInitialize(form: Form): void {
    this.getComission(form);
    form.Form.valueChanges
      .pipe(
        tap(() => {
          form.PayAmountError = false;
          form.getControl('PayAmount')?.setSilently(0);
          form.commission.set({ isPending: !form.IsQuick && !form.Form.invalid });
        }),
        debounceTime(typingPause),
        filter(() => !form.IsQuick),
      )
      .subscribe(() => this.getComission(form));
  }

  protected override fillModel(form: Form, _params: Params): Observable<Form> {
    return this.documentService.getAffordableProducts(form.DocType).pipe(
      map(({ AccIdProducts, CorrAccIdProducts }) => {
        form.initialize({ products: AccIdProducts.AllProducts, corrProducts: CorrAccIdProducts.AllProducts });
        form.setButtonModel(['create_new', 'save_template']);
        this.afterInitialize(form);
        return form;
      }),
    );
  }

  protected override initializeModelWithTemplate(form: Form, params: Params): Observable<Form> {
    const template = this.templateService.getById(params.templateId!, true);
    return forkJoin([this.fillModel(form, params), template]).pipe(
      map(([filled, found]) => {
        if (!found) {
          throw ErrorModel.notFound('Шаблон не найден');
        }
        filled.fromTemplate(found, params.editMode);
        return filled;
      }),
    );
  }

  /** A template that was made, or saved anew, shows in the lists of templates. */
  protected override setDocumentAfterSubmit(form: Form, saved: SavedDocument): void {
    super.setDocumentAfterSubmit(form, saved);
    if (saved.template?.id) {
      form.TemplateId = `${saved.template.id}`;
    }
    if (form.TemplateForm.NeedCreateTemplate || form.EditTemplate) {
      this.templateService.templateListChange();
      // The next save would make the template once more.
      form.TemplateForm.setNeedCreate(form.IsTemplate);
    }
  }
}
