import { DateRange } from '@/ui/forms/basic';
import { MoneyDocumentModel } from '@/documents/basic';
import type {
  ContragentType,
  DocumentIdentity,
  DocumentModelBase,
  DocumentStatus,
  DocumentType,
} from '@/documents/basic';
import type { ProductBaseModel } from '@/products';

/** What the user has chosen to see. */
export interface HistoryRequestFilter {
  readonly DateRange: DateRange;
  readonly StatusType: string;
  readonly DocType?: DocumentType;
  readonly Search: string;
  /** The chosen products; none when it may be any. */
  readonly Accounts: readonly ProductBaseModel[];
  /** The user wants any amount, whatever the bounds say. */
  readonly IgnoreAmounts: boolean;
  readonly AmountFrom?: number;
  readonly AmountTo?: number;

  // What a page asks for without the user
  /** The kinds of documents to be read. */
  readonly DocParams?: readonly DocumentIdentity[];
  /** The account that pays, and the one that is paid. */
  readonly AccNumber?: string;
  readonly TgtAccNumber?: string;
  readonly Positive?: 'incoming' | 'outgoing';
  readonly CorrType?: ContragentType;
  readonly DocStatus?: DocumentStatus;
  /** An `OperationStage`, or a status of documents. */
  readonly StatusOperation?: string;
  /** The number of a currency. */
  readonly CurrCode?: string;
  readonly TemplateId?: string;
  readonly DisableProductSelect?: boolean;
}

/** A filter that lets everything of a period through, but for what is given. */
export function createRequestFilter(
  given: Pick<HistoryRequestFilter, 'DateRange'> & Partial<HistoryRequestFilter>,
): HistoryRequestFilter {
  return { StatusType: 'all', Search: '', Accounts: [], IgnoreAmounts: false, ...given };
}

/** The documents of the filter's accounts and within its amounts. Those that move no money always pass. */
export function filterDocuments(
  { Accounts, AccNumber, AmountFrom, AmountTo, IgnoreAmounts }: HistoryRequestFilter,
  documents: readonly DocumentModelBase[],
): DocumentModelBase[] {
  const passes = (document: MoneyDocumentModel) =>
    (!Accounts.length || Accounts.some(({ Id }) => Id === document.AccId)) &&
    (!AccNumber || AccNumber === document.AccNumber) &&
    (IgnoreAmounts ||
      (document.Amount >= (AmountFrom || -Infinity) && document.Amount <= (AmountTo || Infinity)));
  return documents.filter((document) => !(document instanceof MoneyDocumentModel) || passes(document));
}

/** Whether two filters let the same through. */
export function isSameFilter(a: HistoryRequestFilter, b: HistoryRequestFilter): boolean {
  return describe(a) === describe(b);
}

function describe({ DateRange: range, Accounts, ...rest }: HistoryRequestFilter): string {
  const given = Object.entries(rest).filter(([, value]) => value !== undefined);
  return JSON.stringify([
    `${range}`,
    Accounts.map(({ Id }) => Id),
    given.sort(([a], [b]) => (a < b ? -1 : 1)),
  ]);
}
