import { ServerRecord } from '@/core/utilities';
import {
  DocModule,
  DocumentModelBase,
  DocumentType,
  PaymentTemplate,
  TemplateDescriptionModel,
  findName,
} from '@/documents';
import { TemplatePlanModel } from './template-plan-model';

/** A payment that the company keeps to repeat it. */
export class TemplateModel implements PaymentTemplate {
  Id?: string;
  DocModule?: DocModule;
  DocType?: DocumentType;
  readonly TemplateDescription = new TemplateDescriptionModel();
  /** When the bank pays by it on its own. */
  readonly Plan = new TemplatePlanModel();
  /** The payment itself; lists don't have it at once. */
  DocumentDetail?: DocumentModelBase;
  OrderNum = 0;
  StatusCaption = '';
  /** Why the bank can't pay by it. */
  ErrorMessage = '';
  IsPlanned = false;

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
      this.IsPlanned = sent.text('status') === 'planed';
    }
  }

  static fromDocument(document: DocumentModelBase, description: TemplateDescriptionModel): TemplateModel {
    const template = new TemplateModel();
    const { DocModule, DocType } = document;
    Object.assign(template, { DocModule, DocType, DocumentDetail: document });
    Object.assign(template.TemplateDescription, description);
    return template;
  }
}
