import { HistorySettings } from '@/core/settings';
import { DocumentIdentity, DocumentType, findName, getDocModuleByDocType } from '@/documents';
import type { ProductBaseModel } from '@/products';
import { DateRange } from '@/ui/forms';
import type { HistoryRequest } from './history-service';

/** The kinds of documents that the history shows. */
export function getDefaultDocIdentities(): DocumentIdentity[] {
  return HistorySettings.Instance.Basic.DocumentTypes.map((name) => {
    const kind = findName(DocumentType, name);
    return new DocumentIdentity(getDocModuleByDocType(kind), kind);
  });
}

/** The last month. */
export function getDefaultHistoryDateRange(): DateRange {
  return DateRange.getLastMonth();
}

/** What pages of products ask the history for. */
export function getDefaultHistoryRequest(accounts: readonly ProductBaseModel[]): HistoryRequest {
  return {
    account: accounts,
    dateRange: getDefaultHistoryDateRange(),
    docIdentity: getDefaultDocIdentities(),
  };
}
