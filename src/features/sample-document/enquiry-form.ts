import { DocumentFormModelBase } from '@/documents';
import { FileDialogModel, TextAreaControlModel } from '@/ui/forms';
import { EnquiryModel } from './enquiry-model';

/** The fields of an enquiry, and how they and its model fill each other. */
export class EnquiryForm extends DocumentFormModelBase<EnquiryModel> {
  readonly text = new TextAreaControlModel('Text', '', { label: 'Ваш вопрос', required: true });
  override readonly files = new FileDialogModel('Files', { label: 'Вложения', isMultiple: true });

  constructor() {
    super('enquiry_request', 'qorsaul', () => new EnquiryModel());
    this.initialize();
  }

  override fromModel(enquiry: EnquiryModel): void {
    super.fromModel(enquiry);
    this.text.setValue(enquiry.Description ?? '');
  }

  protected override getControls() {
    return [this.text, this.files];
  }

  protected override updateModel(enquiry: EnquiryModel): void {
    enquiry.DocDate = new Date();
    enquiry.Description = this.text.getValue() ?? '';
  }
}
