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

/** Back to this day some months ago, and ahead as far as payments may be dated. */
export function getHistoryPeriod(months: number): DateRange {
  const { DayCountFuturePayments = 0 } = HistorySettings.Instance.HistoryList;
  const [from, to] = [
    DateRange.getLastCountMonths(months),
    DateRange.getLastMonthWithFuturePays(DayCountFuturePayments),
  ];
  return new DateRange({ from: from.From, to: to.To });
}

/** What a product's page asks for. */
export function getDefaultHistoryRequest(account: HistoryRequest['account']): HistoryRequest {
  return { account, dateRange: getDefaultHistoryDateRange(), docIdentity: getDefaultDocIdentities() };
}
