/*
 * Reads an order for a credit tranche and lists its amount, issue date and credit line in the
 * details.
 */
import type { DocumentDetailRow } from '@/documents';
import { dateRow, rublesRow, textRow } from './detail-rows';
import { day, each, number, text, withFields } from '@/documents/fields';
import { Order } from './order';

export class CreditTrancheRequest extends withFields(Order, {
  ...each(text, 'CreditDocNumber', 'CreditLinesId'),
  Amount: number,
  IssueDate: day,
}) {
  /**
   * Replaces the base list and doesn't add to it, so `create` and `update` are repeated here.
   * `request_cancel` is still offered when the record lists it.
   */
  protected override readonly offActions = ['create', 'update', 'print'];

  constructor() {
    super('directive_credit_tranche', 'Заявка на транш');
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      ...rublesRow('Сумма', this.Amount),
      ...dateRow('Дата выдачи транша', this.IssueDate),
      ...textRow('Кредитная линия', this.CreditDocNumber),
    ]);
  }
}
