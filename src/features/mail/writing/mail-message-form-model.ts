import { DateUtils } from '@/core/utilities';
import { DocumentAttachment, DocumentFormModelBase, DocumentSetting } from '@/documents';
import {
  FileDialogModel,
  FormOptions,
  SelectControlModel,
  SelectItem,
  TextAreaControlModel,
  TextControlModel,
} from '@/ui/forms';
import { ActionButtonModel } from '@/ui/kit';
import type { DictionaryItem } from '@/user';
import type { BankSectionModel } from '../mail-service';
import { MailSettings } from '../mail-settings';
import { MailMessage } from '../models/mail-message';
import { readAttachmentLimits } from './attachment-limits';

export interface MailFormOptions extends FormOptions {
  showUpload?: boolean;
  types?: readonly DictionaryItem[];
  sections?: readonly BankSectionModel[];
  setup?: readonly DocumentSetting[];
}

/** The types of letters that clarify a payment's requisites, and of those about salaries. */
const clarificationType = '16';
const salaryType = '2';

/** How the bank's requests about a payment are answered, by their subject in lower case and without quotes. */
const answerSubjects = new Map([
  ['запрос об уточнении реквизитов отправленного вами платежа', 'Ответ на запрос об уточнении реквизитов'],
  // The bank writes "MT" in Latin letters or in Cyrillic ones.
  ['запрос mt199', 'Ответ на запрос MT199'],
  ['запрос мт199', 'Ответ на запрос MT199'],
  ['запрос mt195', 'Ответ на запрос MT195'],
  ['запрос мт195', 'Ответ на запрос MT195'],
]);

/** A letter to the bank. */
export class MailMessageFormModel extends DocumentFormModelBase<MailMessage> {
  readonly caption = new TextControlModel('Caption', '', { label: 'Тема', required: true, maxLength: 255 });
  readonly message = new TextAreaControlModel('Message', '', { label: 'Сообщение', required: true });
  override files = new FileDialogModel('Files');
  /** Only where the bank has such dictionaries. */
  type?: SelectControlModel;
  section?: SelectControlModel;

  override readonly place = 'в сообщениях';
  readonly OffAttachment = MailSettings.Instance.MailOptions.OffAttachment;
  /** Files that are replaced through the field go at the mail's own address. */
  override readonly deleteAttachUrl = MailSettings.Instance.MailOptions.OverwriteAttachmentForEdit
    ? MailSettings.Instance.EndPoints.DeleteAttachFile
    : undefined;

  /** What the letter that is edited or answered says; it holds where the form has no field for it. */
  private source: Pick<MailMessage, 'ParentId' | 'MailType' | 'SectionId'> = {};
  /** The files of the field that stand for stored ones, by the attachment's id. */
  private readonly copies = new Map<string, File>();

  constructor(private readonly origin?: 'salary') {
    super('mail2bank', 'qorsaul', () => new MailMessage());
    this.ButtonModels = [
      new ActionButtonModel('save_and_sign', 'Отправить', 2),
      new ActionButtonModel('only_save', 'Сохранить', 1),
    ];
  }

  /** The stored files that don't stand in the field. */
  get ListedAttachments(): readonly DocumentAttachment[] {
    return this.Attachments.filter(({ Id }) => !this.copies.has(Id));
  }

  override initialize({
    showUpload = false,
    types = [],
    sections = [],
    setup = [],
    ...options
  }: MailFormOptions = {}): void {
    this.files = new FileDialogModel('Files', {
      label: 'Приложите файлы',
      required: false,
      isMultiple: true,
      hideUpload: !showUpload,
      hideDragAndDrop: !showUpload,
      ...readAttachmentLimits(setup),
    });
    if (types.length) {
      const first = this.origin && types.find(({ Code }) => Code === salaryType)?.Code;
      const items = types.map(({ Code, Caption }) => new SelectItem(Code, Caption));
      this.type = new SelectControlModel('Type', first, items, { label: 'Тип', required: true });
    }
    if (sections.length) {
      const items = sections.map(({ BankSectionId, Name }) => new SelectItem(BankSectionId, Name));
      this.section = new SelectControlModel('SectionId', null, items, {
        label: 'Подразделение банка',
        required: false,
      });
    }
    super.initialize(options);
    this.type?.ValueChanges.subscribe((type) => this.followType(type));
    this.files.ValueChanges.subscribe((files) => this.dropRemovedCopies(files));
  }

  override fromModel(letter: MailMessage): void {
    this.source = letter;
    // First, since the type may write a pattern into subject and text.
    this.type?.prefill(letter.MailType);
    this.section?.setValue(letter.SectionId);
    this.fillModel(letter.Caption, letter.Description);
  }

  /** Begins the answer to a letter from the bank. */
  reply({ Id, Caption, MailType, SectionId, CreateStamp }: MailMessage): void {
    const subject = answerSubjects.get(Caption.replaceAll('"', '').toLowerCase());
    this.source = { ParentId: Id };
    this.type?.prefill(subject ? clarificationType : MailType);
    if (subject) {
      const greeting = [
        'Добрый день!',
        `На ваш запрос от ${DateUtils.toShortDate(CreateStamp)} сообщаем,`,
        'что по платежному поручению № от дд.мм.гггг на сумму руб.',
      ];
      this.type?.setReadonly(true, { emitEvent: false });
      this.message.setValue(greeting.join('\n'));
      this.caption.setReadonly(true);
    }
    this.caption.setValue(subject ?? (Caption && `RE: ${Caption}`));
    this.section?.setValue(SectionId);
  }

  /** Gives the letter a subject that the user can't change. */
  setCaption(caption: string): void {
    this.caption.setValue(caption);
    this.caption.setReadonly(true);
  }

  fillModel(caption: string, text: string): void {
    this.caption.setValue(caption);
    this.message.setValue(text);
  }

  /** Puts stored files into the field: one that stays there isn't sent again, one that leaves it is deleted. */
  showStored(files: ReadonlyMap<DocumentAttachment, File>): void {
    files.forEach((file, { Id }) => this.copies.set(Id, file));
    this.files.setFiles([...files.values()]);
  }

  protected override getControls() {
    return [this.caption, this.message, this.files, this.type, this.section].filter(
      (control) => control !== undefined,
    );
  }

  protected override updateModel(letter: MailMessage): void {
    const chosen = (field: SelectControlModel) => `${field.getValue() ?? ''}` || undefined;
    const stored = [...this.copies.values()];
    letter.Caption = this.caption.getValue() ?? '';
    letter.Description = this.message.getValue() ?? '';
    letter.ParentId = this.source.ParentId;
    letter.MailType = this.type ? chosen(this.type) : this.source.MailType;
    letter.SectionId = this.section ? chosen(this.section) : this.source.SectionId;
    letter.Files = this.files.CurrentValue.filter((file) => !stored.includes(file));
  }

  private followType(type: unknown): void {
    if (type === clarificationType) {
      this.setCaption('Уточнение реквизитов платежного поручения');
      this.message.setValue('По платежному документу №__ от __.__.____ на сумму ________ уточняем');
    } else if (this.caption.Readonly) {
      this.caption.setReadonly(false);
      this.caption.resetValue();
      this.message.resetValue();
    }
  }

  private dropRemovedCopies(files: readonly File[]): void {
    for (const attachment of this.Attachments) {
      const copy = this.copies.get(attachment.Id);
      if (copy && !files.includes(copy)) {
        this.copies.delete(attachment.Id);
        this.deleteAttach(attachment);
      }
    }
  }
}
