/*
 * Carries a claim to block or unblock a card between the form and the bank's record. The table of
 * actions ties the word in the address to a document type and a title, and the type of the claim's
 * kind is derived from it. The bank keeps the moment of loss as one value, which the model splits
 * into a date and a time on reading and joins again on sending.
 */
import { DateUtils, ServerRecord, cleanDto } from '@/core/utilities';
import { MoneyDocumentModel } from '@/documents';

/** The claims about a card, by the word that names them in an address. */
export const CardClaimActions = [
  { productAction: 'block_card', doctype: 'request_lock_card_velk', title: 'Заблокировать карту' },
  { productAction: 'unblock_card', doctype: 'request_unlock_card_velk', title: 'Разблокировать карту' },
] as const;

export type CardClaimKind = (typeof CardClaimActions)[number]['doctype'];

/** A claim to block or unblock the card that `AccId` names. */
export class CardClaimModel extends MoneyDocumentModel {
  override IsOrder = true;
  Reason?: string;
  UnblockReason?: string;
  LossDate?: Date;
  /** HH:MM. */
  LossTime?: string;
  Phone?: string;
  protected override readonly offActions = ['show_receipt', 'update', 'create', 'print', 'request_cancel'];

  constructor(kind: CardClaimKind) {
    super('qorsaul', kind);
    this.Title = CardClaimActions.find(({ doctype }) => doctype === kind)?.title;
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    // Empty text becomes undefined, so a reason that the bank didn't send isn't sent back as ''.
    this.Reason = sent.text('reason') || undefined;
    this.UnblockReason = sent.text('reasonCode') || undefined;
    this.LossDate = sent.date('lossDatetime');
    this.LossTime = this.LossDate && DateUtils.toTime(this.LossDate);
    this.Phone = sent.text('phone') || undefined;
  }

  override toDto(): Record<string, unknown> {
    const { LossDate, LossTime } = this;
    return cleanDto({
      ...super.toDto(),
      amount: undefined,
      reason: this.Reason,
      reasonCode: this.UnblockReason,
      lossDatetime: LossDate && LossTime ? `${DateUtils.toIsoDate(LossDate)}T${LossTime}:00` : undefined,
      phone: this.Phone,
    });
  }
}
