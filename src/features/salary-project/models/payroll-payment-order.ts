import { DateUtils, ServerModel, cleanDto } from '@/core/utilities';

/** A payment order that the bank made from a payroll. */
export class PayrollPaymentOrder extends ServerModel {
  readonly DocumentDate = this.sent.date('documentDate');
  readonly DocumentNumber = this.sent.text('documentNumber');
  readonly Amount = this.sent.number('amount') ?? 0;
  readonly DeclineInfo = this.sent.text('declineInfo');

  toDto(): Record<string, unknown> {
    return cleanDto({
      amount: `${this.Amount}`,
      documentNumber: this.DocumentNumber || undefined,
      documentDate: this.DocumentDate && DateUtils.toIsoDate(this.DocumentDate),
      declineInfo: this.DeclineInfo || undefined,
    });
  }
}
