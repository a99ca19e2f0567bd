import { DateRange } from '@/ui/forms';
import { createRequestFilter } from '../filter/history-request-filter';
import type { HistoryRequestFilter } from '../filter/history-request-filter';

/** What a saved filter carries along, though no list looks at it. */
interface SavedExtras {
  readonly CardNumber?: string;
  readonly PointReference?: string;
  readonly IsChangeDate?: boolean;
}

const savedKeys = [
  'AccNumber',
  'AmountFrom',
  'AmountTo',
  'CardNumber',
  'DisableProductSelect',
  'DocType',
  'IsChangeDate',
  'PointReference',
  'Positive',
  'Search',
  'StatusOperation',
  'StatusType',
  'TemplateId',
  'TgtAccNumber',
] as const;

type Filter = HistoryRequestFilter & SavedExtras;
type SavedFields = Partial<Pick<Filter, (typeof savedKeys)[number]>>;

/** A filter as a store keeps it. */
export interface SavedFilter extends SavedFields {
  readonly DateFrom?: Date | string | null;
  readonly DateTo?: Date | string | null;
}

export function filterToJson(filter: Filter): SavedFilter {
  const fields = Object.fromEntries(savedKeys.map((key) => [key, filter[key]]));
  return { ...fields, DateFrom: filter.DateRange.From, DateTo: filter.DateRange.To };
}

/** The saved filter, over what its page gives. */
export function filterFromJson(options: Partial<HistoryRequestFilter>, saved: SavedFilter): Filter {
  const fields = savedKeys.filter((key) => saved[key] !== undefined).map((key) => [key, saved[key]] as const);
  const [from, to] = [saved.DateFrom, saved.DateTo].map((day) => (day ? new Date(day) : undefined));
  return createRequestFilter({
    ...options,
    ...Object.fromEntries(fields),
    DateRange: new DateRange({ from, to }),
  });
}

/** What a page needs to begin another filter like this one. */
export function filterToOptions(filter: HistoryRequestFilter): HistoryRequestFilter {
  const { CorrType, DateRange, DisableProductSelect, DocParams, StatusType, TemplateId, TgtAccNumber } =
    filter;
  return createRequestFilter({
    CorrType,
    DateRange,
    DisableProductSelect,
    DocParams,
    StatusType,
    TemplateId,
    TgtAccNumber,
  });
}
