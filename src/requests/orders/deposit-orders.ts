/*
 * Models two orders about money left with the bank: the return of a deposit and a balance kept for
 * interest. The first serves three kinds that differ by title. The second holds its term as a
 * number of days, worked out from two dates on reading and turned into two new dates on writing,
 * so a body written later doesn't repeat the dates that were read.
 */
import { DateUtils, ServerRecord, formatMoney } from '@/core/utilities';
import type { DocumentDetailRow } from '@/documents';
import { accountRow, rublesRow, textRow } from './detail-rows';
import { each, named, number, numberAsText, optional, text, withFields } from '@/documents/fields';
import { Order } from './order';

/**
 * The keys also serve as the type of the kinds that `DepositReturnRequest` accepts.
 */
const returnTitles = {
  early_deposit_return: 'Заявление о досрочном возврате депозита',
  partial_deposit_return: 'Заявление о частичном возврате депозита',
  change_details_return_deposit: 'Заявление на изменение реквизитов для возврата депозита',
};

/** Asks for a deposit's money back, or says where it is to go at the end. */
export class DepositReturnRequest extends withFields(Order, {
  ...each(optional(text), 'AccId', 'AccNumber', 'EndAccId', 'EndAccNumber', 'EndBankBik'),
  Amount: optional(number),
}) {
  /**
   * The empty list lifts the base ban on `create` and `update`.
   */
  protected override readonly offActions = [];

  constructor(kind: keyof typeof returnTitles, depositAccount?: string) {
    super(kind, returnTitles[kind]);
    this.AccNumber = depositAccount;
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      ...rublesRow('Сумма', this.Amount),
      ...textRow('Депозитный счёт', this.AccNumber),
      ...textRow('Счёт для возврата по окончанию срока', this.EndAccNumber),
    ]);
  }
}

/** Promises to keep a balance on an account, for interest. */
export class NsoRequest extends withFields(Order, {
  ...each(text, 'AccId', 'CurrCode'),
  Amount: number,
  InterestRate: named('rate', numberAsText),
}) {
  /** In days. */
  Term?: number;

  constructor() {
    super('request_nso', 'Заявка на неснижаемый остаток');
  }

  get FormattedInterestRate(): string {
    // An empty string makes `textRow` skip the row. A rate of 7.5 reads as '7,50%'.
    return this.InterestRate === undefined ? '' : `${formatMoney(this.InterestRate)}%`;
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    const [start, end] = [sent.date('dateStart'), sent.date('dateEnd')];
    // Stays undefined unless both dates are there. From 2024-01-10 to 2024-04-09 gives 90.
    this.Term = start && end && DateUtils.dayDifference(end, start);
    this.DocDate = start ?? this.DocDate;
  }

  /** The term begins on the day of writing. */
  override toDto(): Record<string, unknown> {
    const today = new Date();
    // A missing term counts as zero days, which makes both dates today. A term of 90 written on
    // 2025-01-01 ends on 2025-04-01.
    const [dateStart, dateEnd] = [today, DateUtils.addDays(today, this.Term ?? 0)].map(DateUtils.toIsoDate);
    // The dates come after the spread so that they win over members of the same name.
    return { ...super.toDto(), dateStart, dateEnd };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      ...accountRow(this.AccId),
      ...rublesRow('Сумма', this.Amount),
      ...textRow('Срок в днях', this.Term),
      ...textRow('Процентная ставка', this.FormattedInterestRate),
    ]);
  }
}
