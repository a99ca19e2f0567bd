/*
 * Turns a bank notice's record into what the page shows: a title, a currency, the days left and
 * the buttons. The kind given to the constructor selects the title and the answering button, and
 * `fromDto` then derives the rest from the fields it has read. The getters work from those derived
 * values, so they have little to show until `fromDto` has run.
 */
import { AmountValue, CurrencyCodes, DateUtils, maskTail, pluralForm } from '@/core/utilities';
import type { OperationSummary } from '@/documents';
import { day, number } from '@/documents/fields';
import { ActionButtonModel } from '@/ui/kit';
import { applicationWith } from '../records/application-model';
import { text } from '../records/record-fields';

/**
 * Each `answer` is one object that all notices of its kind share, so changing it for one notice
 * changes it for the others.
 */
const kinds = {
  transfer_to_transit: {
    title: 'Уведомление о поступлении валютной выручки',
    answer: new ActionButtonModel('write_off', 'Распоряжение на списание'),
  },
  receipt_non_residents: {
    title: 'Извещение о поступлении рублей',
    answer: new ActionButtonModel(
      'inq_curr',
      'Сведения о валютных операциях',
      0,
      'popupMenu__item_curr-info',
    ),
  },
};

export type NoticeKind = keyof typeof kinds;

const dayLength = 24 * 60 * 60 * 1000;

/** The bank's notice that money has come from abroad, and until when currency control waits for its documents. */
export class CurrencyReceiptNoticeModel extends applicationWith({
  Amount: number,
  CurrCode: text,
  AccNumber: text,
  Docsuntil: day,
  ReceiptDate: day,
  DistributionStatus: text,
}) {
  readonly ExpiredAlet =
    'Внимание! Нарушены сроки предоставления документов для прохождения Валютного контроля.';
  readonly ActionButtons: readonly ActionButtonModel[];
  Currency?: string;
  /** Whole days until the deadline, negative after it. A deadline without a time ends as its day begins. */
  LeftDay?: number;

  constructor(private readonly kind: NoticeKind) {
    super(kind, kinds[kind].title);
    this.IsOrder = false;
    this.ActionButtons = [new ActionButtonModel('print', 'Печать'), kinds[kind].answer];
  }

  /**
   * A notice without a deadline counts as not expired.
   */
  get IsExpired(): boolean {
    return (this.LeftDay ?? 0) < 0;
  }

  /**
   * Tests for `undefined` rather than falsiness, because zero days left is a real value that must
   * show.
   */
  get LeftDayString(): string | undefined {
    const days = this.LeftDay;
    if (days === undefined) {
      return undefined;
    }
    return this.IsExpired ? 'Истек срок' : `${days} ${pluralForm(days, ['день', 'дня', 'дней'])}`;
  }

  get DocDateString(): string {
    return this.DocDate ? DateUtils.toTodayTitleOrDate(this.DocDate) : '';
  }

  override createSummary(): OperationSummary {
    return { amount: new AmountValue(this.Amount ?? 0, this.Currency ?? '') };
  }

  /**
   * The base call comes first, since the title, currency and days are worked out from the fields
   * it fills.
   */
  override fromDto(record: object): void {
    super.fromDto(record);
    this.Title = kinds[this.kind].title + (this.AccNumber ? ` на счет ${maskTail(this.AccNumber)}` : '');
    this.Currency = CurrencyCodes.BaseCode[this.CurrCode ?? ''];
    // Rounds down: nine hours before the deadline gives 0, nine hours after it gives -1, which is
    // expired. The number is fixed at loading and doesn't change while the page stays open.
    this.LeftDay = this.Docsuntil && Math.floor((this.Docsuntil.getTime() - Date.now()) / dayLength);
  }
}
