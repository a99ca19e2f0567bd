import { TemplateSettings } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import {
  DocModule,
  DocumentModelBase,
  DocumentType,
  MoneyDocumentModel,
  PaymentTemplate,
  TemplateDescriptionModel,
  findName,
} from '@/documents';
import { TemplatePlanModel } from './template-plan-model';

/** The bank sends the name. */
export enum TemplateStatus {
  new = 0,
  /** The bank pays by it on its own. */
  planed = 1,
  error = 2,
}

/** A payment that the company keeps to repeat it. */
export class TemplateModel implements PaymentTemplate {
  Id?: string;
  DocModule?: DocModule;
  DocType?: DocumentType;
  readonly TemplateDescription = new TemplateDescriptionModel();
  /** When the bank pays by it on its own. */
  Plan = new TemplatePlanModel();
  /** The bank pays by it on its own. After an error it may still do so: only the plan tells. */
  IsPlanned = false;
  /** The payment itself; lists don't have it at once. */
  DocumentDetail?: DocumentModelBase;
  OrderNum = 0;
  /** Absent until the bank has listed the template. */
  Status?: TemplateStatus;
  StatusCaption = '';
  /** Why the bank can't pay by it. */
  ErrorMessage = '';

  constructor(record?: object) {
    if (record) {
      const sent = new ServerRecord(record);
      this.Id = sent.text('id');
      this.DocModule = findName(DocModule, sent.text('docModule'));
      this.DocType = findName(DocumentType, sent.text('docType'));
      this.TemplateDescription.fromDto(record);
      this.OrderNum = sent.number('orderNum') ?? 0;
      this.StatusCaption = sent.text('statusCaption');
      this.ErrorMessage = sent.text('errorMessage');
      this.Status = [TemplateStatus.new, TemplateStatus.planed, TemplateStatus.error].find(
        (status) => TemplateStatus[status] === sent.text('status'),
      );
      this.IsPlanned = this.Status === TemplateStatus.planed || this.Status === TemplateStatus.error;
    }
  }

  /** The bank pays by it on its own, but didn't tell when. */
  get IsPlanMissing(): boolean {
    return this.IsPlanned && !this.Plan.Planned;
  }

  /** The bank has refused a payment by it, and didn't tell whether others follow. */
  get IsPlanUnsure(): boolean {
    return this.Status === TemplateStatus.error && this.IsPlanMissing;
  }

  /** The payment, if it is loaded and moves money. */
  get Payment(): MoneyDocumentModel | undefined {
    return this.DocumentDetail instanceof MoneyDocumentModel ? this.DocumentDetail : undefined;
  }

  /** Takes over the plan that the bank has, if it came. */
  setPlan(plan?: TemplatePlanModel): void {
    this.Plan = plan ?? new TemplatePlanModel();
    if (plan && this.Status === TemplateStatus.error) {
      this.IsPlanned = plan.Planned;
    }
  }

  /** A copy of the description to be saved, with the amount of the payment. */
  getDescription(payment = this.Payment): TemplateDescriptionModel {
    const description = Object.assign(new TemplateDescriptionModel(), this.TemplateDescription);
    if (payment?.Amount !== undefined && TemplateSettings.Instance.TemplateOptions.UseAmountInDescription) {
      description.setAmount(`${payment.Amount}`, payment.CurrCodeIso || 'RUB');
    }
    return description;
  }

  static fromDocument(document: DocumentModelBase, description: TemplateDescriptionModel): TemplateModel {
    const template = new TemplateModel();
    const { DocModule, DocType } = document;
    Object.assign(template, { DocModule, DocType, DocumentDetail: document });
    Object.assign(template.TemplateDescription, description);
    return template;
  }
}
