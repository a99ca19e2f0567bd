import { Injectable } from '@angular/core';
import { DocumentFormManagerBase, DocumentFormModelBase, DocumentModelBase } from '@/documents';
import { FileDialogModel, TextAreaControlModel } from '@/ui/forms';

/** A question to the bank: the plainest document that there is. */
export class EnquiryForm extends DocumentFormModelBase {
  readonly text = new TextAreaControlModel('Text', '', { label: 'Ваш вопрос', required: true });
  override readonly files = new FileDialogModel('Files', { label: 'Вложения', isMultiple: true });

  constructor() {
    super('enquiry_request', 'qorsaul', () => new DocumentModelBase('qorsaul', 'enquiry_request'));
    this.initialize();
    this.setButtonModel(['save_and_sign', 'sign_without_send', 'only_save']);
  }

  protected override getControls() {
    return [this.text, this.files];
  }

  protected override updateModel(document: DocumentModelBase): void {
    document.DocDate = new Date();
    document.Description = this.text.getValue() ?? '';
  }
}

@Injectable({ providedIn: 'root' })
export class EnquiryFormManager extends DocumentFormManagerBase<EnquiryForm> {
  protected override readonly UseDeleteOnCancel = true;
}
