import { Observable } from 'rxjs';
import { DocumentType } from '../kinds/document-type';
import { DocumentModelBase } from '../models/document-model-base';
import { TemplateDescriptionModel } from '../templates/template-description-model';

/** A payment that the company keeps to repeat it. */
export interface PaymentTemplate {
  readonly Id?: string;
  readonly DocType?: DocumentType;
  readonly TemplateDescription: TemplateDescriptionModel;
  readonly DocumentDetail?: DocumentModelBase;
}

/** The company's payment templates. The payments layer provides it. */
export abstract class TemplateServiceBase {
  /**
   * Delivers one value: the template with its document, or undefined when there is none. With `force` the bank is asked
   * again, for a colleague may have changed it.
   */
  abstract getById(templateId: string, force?: boolean): Observable<PaymentTemplate | undefined>;

  /** Says that templates changed: their lists are read again. */
  abstract templateListChange(): void;

  abstract deleteTemplate(templateId: string): Observable<unknown>;

  /** Ends the template's regular payments. */
  abstract deleteRegularTemplate(templateId: string): Observable<unknown>;
}
