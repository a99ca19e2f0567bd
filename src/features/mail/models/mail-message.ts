import { DateUtils, ServerRecord } from '@/core/utilities';
import { DocumentAttachment, DocumentModelBase, SignStatus } from '@/documents/basic';
import type { OperationSummary } from '@/documents/basic';
import { blocks, parseMarkup } from './parse-markup';

export type MailKind = 'mail2bank' | 'mail2client';

/** A letter to the bank or from it. */
export class MailMessage extends DocumentModelBase {
  override Description = '';
  /** The subject. */
  Caption = '';
  MailType?: string;
  SectionId?: string;
  /** The letter that this one answers. */
  ParentId?: string;
  ClientId?: string;
  Comment?: string;
  IsRequiredReading = false;

  // From the bank's dictionaries and its list of unread letters
  Type?: string;
  BankSectionName?: string;
  IsReaded = true;

  constructor(kind: MailKind = 'mail2bank', module: 'qorsaul' | 'qorsafl' = 'qorsaul') {
    super(module, kind);
  }

  /** The company wrote it. */
  get IsSource(): boolean {
    return this.DocType === 'mail2bank';
  }

  get IsSigned(): boolean {
    return this.Status?.SignStatus === SignStatus.signed;
  }

  /** An own letter that nobody has signed can still be changed. */
  get IsDraft(): boolean {
    return this.IsSource && this.Status?.SignStatus === SignStatus.not_signed;
  }

  get ShowUnreadMark(): boolean {
    return !this.IsReaded && !this.IsSource;
  }

  get CreateDate(): string {
    return DateUtils.toRelativeDayTitle(this.DocDate);
  }

  /** The attachments that have content. */
  get FilledAttachments(): DocumentAttachment[] {
    return this.Attachments.filter(({ FileSize }) => FileSize !== 0);
  }

  /** The bank's letters may carry markup; the company's own are plain. */
  get DescriptionWithoutTags(): string {
    if (this.IsSource) {
      return this.Description;
    }
    const text = parseMarkup(this.Description);
    // The words on both sides of a break stay apart.
    text.querySelectorAll(`br, ${blocks}`).forEach((element) => element.replaceWith(' ', element, ' '));
    // Nothing would show here that it is struck out: "за 1 990 990 ₽" reads as one sum.
    [...text.querySelectorAll<HTMLElement>('*')]
      .filter(isStruckOut)
      .forEach((element) => element.replaceWith(/^\s|\s$/.test(element.textContent) ? ' ' : ''));
    text.querySelectorAll('sup').forEach((mark) => {
      mark.textContent = mark.textContent.replace(/\d/g, (digit) => '⁰¹²³⁴⁵⁶⁷⁸⁹'[Number(digit)]);
    });
    return text.textContent;
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    const optional = (key: string) => sent.text(key) || undefined;
    this.Description = sent.text('description').replaceAll('↵', '\r\n');
    if (!this.IsSource) {
      // The bank may write its line breaks out. Only an address begins with a small letter there: "C:\new" is a path.
      this.Description = this.Description.replace(
        /\\(r\\n|n\\r|[rnt])(?=[^a-z]|$|https?:|www\.|[\w.-]+@)/g,
        (_, letters) => (letters === 't' ? '\t' : '\n'),
      );
    }
    this.Caption = sent.text('caption');
    this.MailType = optional('mailType');
    this.SectionId = optional('sectionId');
    this.ParentId = optional('parentId');
    this.ClientId = optional('clientId');
    this.Comment = optional('comment');
    this.IsRequiredReading = sent.flag('isRequiredReading');
  }

  override toDto(): Record<string, unknown> {
    return {
      ...super.toDto(),
      caption: this.Caption,
      ...(this.ParentId && { parentId: this.ParentId }),
      ...(this.MailType && { mailType: this.MailType }),
      ...(this.SectionId && { sectionId: this.SectionId }),
    };
  }

  override createSummary(): OperationSummary {
    return { title: this.Caption ? `Письмо "${this.Caption}"` : 'Письмо' };
  }

  /** The same letter with what became known of it: the one in the cache stays as the bank sent it. */
  with(known: Partial<Pick<MailMessage, 'Type' | 'BankSectionName' | 'IsReaded'>>): MailMessage {
    return Object.assign(new MailMessage(), this, known);
  }
}

function isStruckOut(element: HTMLElement): boolean {
  return element.matches('s, strike, del') || element.style.textDecorationLine.includes('line-through');
}
