import { HistorySettings } from '@/core/settings';
import { DocumentIdentity, DocumentType, findName, getDocModuleByDocType } from '@/documents/basic';
import { DateRange } from '@/ui/forms/basic';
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

/** What a product's page asks for. */
export function getDefaultHistoryRequest(account: HistoryRequest['account']): HistoryRequest {
  return { account, dateRange: getDefaultHistoryDateRange(), docIdentity: getDefaultDocIdentities() };
}
