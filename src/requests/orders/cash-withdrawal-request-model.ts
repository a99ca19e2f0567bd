/*
 * Describes a request for cash in two ways: as rows for the details and as a summary for the
 * history. Both draw on the same issue date, and the details leave out rows whose values are
 * missing. The summary also names the component that draws the request in a list.
 */
import { DateUtils } from '@/core/utilities';
import { DocumentDetailRow, OrderDocumentModel } from '@/documents';
import type { OperationSummary } from '@/documents';
import { dateRow, lookUpRow, rublesRow } from './detail-rows';
import { day, each, optional, text, withFields } from '@/documents/fields';

/** Asks for cash at an office of the bank on a certain day. */
export class CashWithdrawalRequestModel extends withFields(OrderDocumentModel, {
  IssueDate: day,
  ...each(optional(text), 'AccBranchId', 'OfficeCode'),
  ...each(optional(text), 'NotifyReceiverEnabled', 'NotifyReceiverPhone', 'NotifyReceiverEmail'),
}) {
  /**
   * Set after the base constructor has run, so it replaces a title given there.
   */
  override Title = 'Заявка на получение наличных средств';

  constructor() {
    super('cash_order');
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      ...rublesRow('Сумма', this.Amount),
      ...dateRow('Дата создания', this.DocDate),
      ...dateRow('Дата получения', this.IssueDate),
      ...lookUpRow('Офис получения', 'branchByAbsCode', this.OfficeCode),
    ]);
  }

  override createSummary(): OperationSummary {
    return {
      description: this.IssueDate && `Дата получения ${DateUtils.toShortDate(this.IssueDate)}`,
      // The import runs when `loadRow` is called, so loading the model doesn't bring in the
      // component.
      loadRow: () => import('./rows/history-item-cash').then((m) => m.HistoryItemCashComponent),
    };
  }
}
