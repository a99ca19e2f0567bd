import { DocumentAttachment, DocumentFormModelBase, DocumentModelBase, DocumentType } from '@/documents';
import { FileDialogModel } from '@/ui/forms';
import { ActionButtonModel } from '@/ui/kit';
import { collectFields, fillFields } from './field-values';
import { FormLines } from './form-lines';

export function filesField(isMultiple = true): FileDialogModel {
  return new FileDialogModel('Files', { label: 'Приложите файлы', isMultiple });
}

/**
 * The base of currency control's forms. A field fills, and is filled by, the member of the document that it is named
 * after; a form says the rest in `restore` and `updateModel`, and all that depends on other fields in `applyRules`.
 */
export abstract class ApplicationForm<
  Model extends DocumentModelBase = DocumentModelBase,
> extends DocumentFormModelBase<Model> {
  override readonly place = 'в валютном контроле';

  constructor(kind: DocumentType, createModel: () => Model, saveCaption = 'Сохранить без подписи') {
    super(kind, 'qorsaul_curr', createModel);
    this.ButtonModels = [
      new ActionButtonModel('save_and_sign', 'Отправить заявку', 10),
      new ActionButtonModel('only_save', saveCaption, 9, 'btn-border'),
    ];
  }

  override fromModel(document: Model): void {
    fillFields(this.Controls, document);
    this.restore(document, !!document.Id);
    this.refresh();
  }

  override setAttachments(attachments?: readonly DocumentAttachment[]): void {
    super.setAttachments(attachments);
    this.refresh();
  }

  override forgetAttachment(attachment: DocumentAttachment): void {
    super.forgetAttachment(attachment);
    this.refresh();
  }

  /** Makes the fields and one empty line of each list. A form's `setUp` calls it once its choices are there. */
  protected start(...lists: readonly FormLines[]): void {
    super.initialize();
    for (const lines of lists) {
      lines.fill();
      this.includeLines(lines, true);
    }
    this.refresh();
    this.Form.valueChanges.subscribe(() => this.applyRules());
  }

  /** Lines that are left out keep what they hold, but their rules don't count. */
  protected includeLines({ Name, Control }: FormLines, isIncluded: boolean): void {
    if (isIncluded) {
      this.Form.addControl(Name, Control, { emitEvent: false });
    } else {
      this.Form.removeControl(Name, { emitEvent: false });
    }
  }

  /** To be called after fields were set without an event. */
  protected refresh(): void {
    this.applyRules();
    this.checkValid();
  }

  protected override updateModel(document: Model): void {
    Object.assign(document, collectFields(this.Controls));
  }

  /** Sets the lines, and the fields that no member of the document is named after. */
  protected restore(_document: Model, _isEdited: boolean): void {}

  /** Says what shows and what is required, from what the fields hold now. Runs after every change. */
  protected applyRules(): void {}
}
