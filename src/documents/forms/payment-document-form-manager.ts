import { inject } from '@angular/core';
import { Observable, finalize, forkJoin, map } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { toNumber } from '@/core/utilities';
import { TemplateServiceBase } from '../contracts/template-service-base';
import { MoneyDocumentModel } from '../models/money-document-model';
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

/** The form manager of documents that move money. */
export class PaymentDocumentFormManager<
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

  protected override intializeModel(form: Form, _params: Params): Observable<Form> {
    return this.whileLoading(
      form,
      this.documentService.getAffordableProducts(form.DocType).pipe(
        map(({ AccIdProducts, CorrAccIdProducts }) => {
          form.initialize(AccIdProducts.AllProducts, CorrAccIdProducts.AllProducts);
          form.setButtonModel(['create_new', 'save_template']);
          return form;
        }),
      ),
    );
  }

  protected override intializeModelWithTemplate(form: Form, params: Params): Observable<Form> {
    const template = this.templateService.getById(params.templateId!);
    return this.whileLoading(
      form,
      forkJoin([this.intializeModel(form, params), template]).pipe(
        map(([filled, found]) => {
          filled.fromTemplate(found, params.editMode);
          return filled;
        }),
      ),
    );
  }

  protected override intializeModelWithHistory(form: Form, params: Params): Observable<Form> {
    const document = this.historyService.getDocument(form.toIdentity(params.docId), false);
    return this.whileLoading(
      form,
      forkJoin([this.intializeModel(form, params), document]).pipe(
        map(([filled, found]) => {
          if (!found) {
            throw ErrorModel.create('Документ не найден');
          }
          filled.fromModel(found as MoneyDocumentModel);
          filled.Id = params.editMode ? found.Id : undefined;
          return filled;
        }),
      ),
    );
  }

  /** A template that was made, or saved anew, shows in the lists of templates. */
  protected override setDocumentAfterSubmit(form: Form, saved: SavedDocument): void {
    super.setDocumentAfterSubmit(form, saved);
    if (saved.template?.id) {
      form.TemplateId = `${saved.template.id}`;
    }
    if (form.TemplateForm.NeedCreateTemplate || (form.Id && form.Id === form.TemplateId)) {
      this.templateService.templateListChange();
    }
  }

  private whileLoading(form: Form, work: Observable<Form>): Observable<Form> {
    form.Loading = true;
    return work.pipe(finalize(() => (form.Loading = false)));
  }
}
