import type { MoneyDocumentModel } from '@/documents';
import type { HistoryMergeItem } from '../merge/history-merge-item';
import type { HistoryListOptions } from './history-list-options';

/** Whether an operation belongs into a list that shows only those of some kind. */
export function fitsOptions({ Document }: HistoryMergeItem, options: HistoryListOptions): boolean {
  const { inn, tgtAccNumber, tgtAccPotentialNumbers, templateId, typeCodes } = options;
  if (!(inn || tgtAccNumber || tgtAccPotentialNumbers || templateId || typeCodes?.length)) {
    return true;
  }
  if (!Document) {
    return false;
  }
  const document = Document as typeof Document & Partial<MoneyDocumentModel>;
  const payeeInn = document.Contragent?.Inn;
  const account = document.CorrDirection?.CorrAccNumber ?? '';
  // They were paid also on the accounts that they had before. People without an INN have "0".
  const isSamePayee = !!inn && inn !== '0' && payeeInn === inn;
  return (
    (!inn || !payeeInn || payeeInn.includes(inn)) &&
    (isSamePayee || !tgtAccPotentialNumbers || tgtAccPotentialNumbers.includes(account)) &&
    (!tgtAccNumber || account === tgtAccNumber) &&
    (!templateId || document.TemplateId === templateId) &&
    (!typeCodes?.length ||
      document.DocType !== 'client_request' ||
      typeCodes.includes(document.TypeCode ?? ''))
  );
}
