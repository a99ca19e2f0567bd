import { HistorySettings } from '@/core/settings';
import { DateUtils, toSearchUpperCase } from '@/core/utilities';
import type { TransactionHistoryItem } from '../items/transaction-history-item';
import type { HistoryRequestFilter } from './history-request-filter';

type Test = (item: TransactionHistoryItem) => boolean;

const tabs: Readonly<Record<string, Test>> = {
  not_signed: ({ ForSign }) => ForSign,
  incoming: ({ Amount }) => Amount !== undefined && Amount >= 0,
  outgoing: ({ Amount, ForSign, DocDate }) =>
    Amount !== undefined && Amount < 0 && !ForSign && DateUtils.isSameOrBeforeDay(DocDate, new Date()),
  decline: ({ Status }) => Status === 'decline',
};

/** Whether an operation is what the user wants to see. Only the parts of the filter that are in force are looked at. */
export function createOperationFilter(filter: HistoryRequestFilter): Test {
  const tests = [
    tabs[filter.StatusType],
    filter.DocType && (({ DocType }: TransactionHistoryItem) => DocType === filter.DocType),
    testAccounts(filter),
    testAmount(filter),
    testSearch(filter.Search),
  ].filter((test) => typeof test === 'function');
  return (item) => tests.every((test) => test(item));
}

/** Requests to the bank belong to no account. */
function testAccounts({ Accounts }: HistoryRequestFilter): Test | undefined {
  const ids = new Set(Accounts.map(({ Id }) => Id));
  return ids.size ? ({ AccId, Model }) => !AccId || !!Model?.IsOrder || ids.has(AccId) : undefined;
}

/** Bounds may come in either order; what moves no money has no amount to compare. */
function testAmount({ IgnoreAmounts, AmountFrom, AmountTo }: HistoryRequestFilter): Test | undefined {
  if (IgnoreAmounts || !(AmountFrom || AmountTo)) {
    return undefined;
  }
  const [one, other] = [AmountFrom || 0, AmountTo || Infinity];
  const [least, most] = [Math.min(one, other), Math.max(one, other)];
  return ({ Amount }) => Amount === undefined || (Math.abs(Amount) >= least && Math.abs(Amount) <= most);
}

function testSearch(text: string): Test | undefined {
  const wanted = toSearchUpperCase(text.trim());
  const { filterItemName: searched } = HistorySettings.Instance.historyFilterOptions;
  const fields: Readonly<Record<string, (item: TransactionHistoryItem) => string | undefined>> = {
    contragentInn: ({ ContragentInn }) => ContragentInn,
    contragentName: ({ ContragentName }) => ContragentName,
    description: ({ Description }) => Description,
    title: ({ Title }) => Title,
    name: ({ Model }) => Model?.Name,
    productAlias: ({ Product }) => Product?.Alias,
    productCorrAlias: ({ ProductCorr }) => ProductCorr?.Alias,
  };
  const read = Object.keys(fields)
    .filter((name) => searched[name])
    .map((name) => fields[name]);
  return wanted ? (item) => read.some((field) => toSearchUpperCase(field(item)).includes(wanted)) : undefined;
}
