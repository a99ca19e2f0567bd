import { signal } from '@angular/core';
import { Subject } from 'rxjs';
import { HistorySettings } from '@/core/settings';
import { AttachedFile, FileDialogModel, FormManagerBase } from '@/ui/forms/basic';
import { ActionButtonModel } from '@/ui/kit';
import { ConfirmationRequisites } from '../abstract/abstract-confirmation-manager';
import { DocModule } from '../kinds/doc-module';
import { DocumentIdentity, DocumentReference } from '../kinds/document-identity';
import { DocumentType } from '../kinds/document-type';
import { DocumentAttachment } from '../models/document-attachment';
import { DocumentModelBase } from '../models/document-model-base';
import { FormAction, toFormAction } from './form-actions';
import { FormSaves } from './form-saves';
import { StoredDocument } from './stored-document';

/** The form in which the user fills in a document. Its form manager loads it and carries out its buttons. */
export abstract class DocumentFormModelBase<Model extends DocumentModelBase = DocumentModelBase>
  extends FormManagerBase<Model>
  implements DocumentReference
{
  /** Every button that forms of documents have. */
  readonly NeedButtons: readonly ActionButtonModel[] = [
    new ActionButtonModel('sign_and_send', 'Оплатить', 1),
    new ActionButtonModel('create_new', 'Сохранить', 2),
    new ActionButtonModel('save_template', 'Сохранить', 6),
    new ActionButtonModel('send_to_signing', 'Отправить на подпись', 7),
    new ActionButtonModel('only_sign', 'Подписать', 8),
    new ActionButtonModel('only_save', 'Сохранить', 9, 'btn-border'),
    new ActionButtonModel('save_and_sign', 'Подписать и отправить', 10),
    new ActionButtonModel('save_template_and_sign', 'Сохранить и оплатить', 11),
    new ActionButtonModel('sign_without_send', 'Подписать', 12),
  ];

  /**
   * The field for new attachments, in kinds that have one. Its files are uploaded with the document and are among
   * `Attachments` from then on, so the page shows those too, with `vn-stored-files`.
   */
  readonly files?: FileDialogModel;
  /** Where stored files are deleted, if not at the address that all documents share. */
  readonly deleteAttachUrl?: string;

  /** Where users find documents of this kind, as a sentence says it. */
  place: string;

  /** The user wants a file of the saved document removed. */
  readonly OnDeleteAttach = new Subject<DocumentAttachment>();

  /** The buttons follow what the bank allows once the document is saved. */
  NeedRefreshButtons = false;
  /** The form makes or edits a template instead of paying. */
  IsTemplate = false;
  EditTemplate = false;
  /** What the confirmation calls the document. */
  Title?: string;
  /** Nothing is reckoned anew at the bank while the user types. */
  IsQuick = false;

  readonly saves = new FormSaves();

  private readonly document = signal(new StoredDocument());
  private readonly buttons = signal<readonly ActionButtonModel[]>([]);
  private readonly attachments = signal<readonly DocumentAttachment[]>([]);
  private readonly removed = signal<readonly DocumentAttachment[]>([]);
  private readonly acting = signal(false);
  private readonly signed = signal(false);
  private isLeft = false;

  constructor(
    readonly DocType: DocumentType,
    readonly DocModule: DocModule,
    createModel: () => Model,
  ) {
    super(createModel);
    const { Claims } = HistorySettings.Instance;
    this.place = Claims.DocumentTypes.includes(DocType) ? 'в заявках' : 'в истории';
  }

  /** The document at the bank, once it is saved there. */
  get Id(): string | undefined {
    return this.stored.id;
  }

  set Id(id: string | undefined) {
    if (id !== this.Id) {
      this.stored = new StoredDocument(id);
    }
  }

  /** What the app knows of that document. */
  get stored(): StoredDocument {
    return this.document();
  }

  /** A form that takes the place of another goes on with its document. */
  set stored(document: StoredDocument) {
    this.document.set(document);
  }

  /** The buttons that show now. */
  get ButtonModels(): readonly ActionButtonModel[] {
    return this.buttons();
  }

  set ButtonModels(buttons: readonly ActionButtonModel[]) {
    this.buttons.set(buttons);
  }

  /** What pages do that draw no buttons: sign and send, or only save for somebody who can't sign. */
  get MainAction(): FormAction {
    return toFormAction(this.ButtonModels[0]?.Action ?? '') ?? 'save_and_sign';
  }

  /** A button is at work, from the tap until the document is where the user wanted it: no other one answers. */
  get ActionRunning(): boolean {
    return this.acting();
  }

  set ActionRunning(running: boolean) {
    this.acting.set(running);
  }

  /** What is signed isn't saved again, so a change would never reach the bank. */
  get IsSigned(): boolean {
    return this.signed();
  }

  /** Closes the form, without starting a rule that would change a field. */
  closeSigned(): void {
    this.signed.set(true);
    this.setFormReadonly(true, false);
  }

  /** The user has left the form for good: what is saved of it now isn't offered for signing any more. */
  get IsLeft(): boolean {
    return this.isLeft;
  }

  /** The files that the bank has, without those that the user removed. */
  get Attachments(): readonly DocumentAttachment[] {
    return this.attachments().filter(({ Id }) => !this.FilesForDelete.some((removed) => removed.Id === Id));
  }

  /** Stored files that go with the next save. If the bank keeps one of them, nothing is signed. */
  get FilesForDelete(): readonly DocumentAttachment[] {
    return this.removed();
  }

  set FilesForDelete(attachments: readonly DocumentAttachment[]) {
    this.removed.set(attachments);
  }

  /** Whether the buttons answer, once the fields are filled in well. */
  get SubmitButtonEnabled(): boolean {
    return true;
  }

  leave(): void {
    this.isLeft = true;
  }

  /** The document as the form says it, with the form's id and files. */
  override toModel(): Model | undefined {
    const document = super.toModel();
    if (document) {
      document.Id ??= this.Id;
      document.Attachments = [...this.Attachments];
      document.Files ??= this.files?.CurrentValue;
    }
    return document;
  }

  /** What the user reads before confirming the document. Kinds that are confirmed say it. */
  toRequisites(): ConfirmationRequisites | null {
    return null;
  }

  override onAttachmentError(files: readonly AttachedFile[]): void {
    const others = this.files?.CurrentValue.filter((file) => !files.includes(file)) ?? [];
    this.files?.setFiles([...files, ...others]);
  }

  setAttachments(attachments: readonly DocumentAttachment[] = []): void {
    this.attachments.set(attachments);
  }

  /** Removes a stored file: at once where the manager listens to `OnDeleteAttach`, otherwise with the next save. */
  deleteAttach(attachment: DocumentAttachment): void {
    if (this.OnDeleteAttach.observed) {
      this.OnDeleteAttach.next(attachment);
    } else {
      this.FilesForDelete = [...this.FilesForDelete, attachment];
    }
  }

  /** The bank has deleted the file. */
  forgetAttachment({ Id }: DocumentAttachment): void {
    for (const list of [this.attachments, this.removed]) {
      list.update((attachments) => attachments.filter((other) => other.Id !== Id));
    }
  }

  /** Shows the buttons of these actions, the highest order first. */
  setButtonModel(actions: readonly string[] = []): void {
    this.ButtonModels = actions
      .map((action) => this.NeedButtons.find(({ Action }) => Action === action))
      .filter((button) => button !== undefined)
      .sort((one, other) => other.Order - one.Order);
  }

  /** A document of the form's kind: this one, unless another id is given. */
  toIdentity(id = this.Id): DocumentIdentity {
    return new DocumentIdentity(this.DocModule, this.DocType, id);
  }
}
