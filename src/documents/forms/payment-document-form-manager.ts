import { inject } from '@angular/core';
import { Observable, forkJoin, map } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { toNumber } from '@/core/utilities';
import { TemplateServiceBase } from '../contracts/template-service-base';
import { SavedDocument } from '../service/document-service';
import { DocumentFormManagerBase, DocumentFormParams } from './document-form-manager-base';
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

/**
 * The form manager of documents that move money. A kind says in `fillModel` what its form needs; templates, copies and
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

  protected override initializeModelWithTemplate(form: Form, params: Params): Observable<Form> {
    const template = this.templateService.getById(params.templateId!);
    return forkJoin([this.fillModel(form, params), template]).pipe(
      map(([filled, found]) => {
        if (!found) {
          throw ErrorModel.create('Шаблон не найден');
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
    }
  }
}
