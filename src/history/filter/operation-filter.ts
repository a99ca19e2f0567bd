import { HistorySettings } from '@/core/settings';
import { DateUtils, toSearchUpperCase } from '@/core/utilities';
import { ContragentType, MoneyDocumentModel } from '@/documents/basic';
import { getOperationStage } from '../items/operation-status';
import { CardModel, CreditModel } from '@/products';
import type { ProductBaseModel } from '@/products';
import { shortenLegalForm } from '@/ui/kit';
import type { TransactionHistoryItem } from '../items/transaction-history-item';
import type { HistoryRequestFilter } from './history-request-filter';

type Test = (item: TransactionHistoryItem) => boolean;

const directions: Readonly<Record<'incoming' | 'outgoing', Test>> = {
  incoming: ({ Amount }) => Amount !== undefined && Amount >= 0,
  outgoing: ({ Amount }) => Amount !== undefined && Amount < 0,
};

const tabs: Readonly<Record<string, Test>> = {
  not_signed: ({ ForSign }) => ForSign,
  incoming: directions.incoming,
  outgoing: (item) =>
    directions.outgoing(item) &&
    !item.ForSign &&
    (item.Complete || DateUtils.isSameOrBeforeDay(item.DocDate, new Date())),
  for_send: ({ Status, DocDate }) => Status === 'for_send' && !!DocDate && DocDate > new Date(),
  decline: ({ IsDeclined }) => IsDeclined,
};

const stageCaptions: Readonly<Partial<Record<string, string>>> = {
  end: 'Исполнен',
  process: 'В обработке',
  decline: 'Отклонен',
  cancel: 'Отменен',
  new: 'На подпись',
};

/** Whether an operation is what the user wants to see. Only the parts of the filter that are in force are looked at. */
export function createOperationFilter(filter: HistoryRequestFilter): Test {
  const tests = [
    tabs[filter.StatusType],
    filter.DocType && (({ DocType }: TransactionHistoryItem) => DocType === filter.DocType),
    testAccounts(filter),
    testAmount(filter),
    testSearch(filter.Search),
    filter.Positive && directions[filter.Positive],
    filter.TgtAccNumber &&
      (({ CorrAccNumber }: TransactionHistoryItem) => CorrAccNumber === filter.TgtAccNumber),
    filter.DocStatus &&
      (({ Model, Status }: TransactionHistoryItem) => !Model || Status === filter.DocStatus),
    testStage(filter),
    testPayeeKind(filter),
    testCurrency(filter),
  ].filter((test) => typeof test === 'function');
  return (item) => tests.every((test) => test(item));
}

/** Requests to the bank belong to no account. */
function testAccounts({ Accounts }: HistoryRequestFilter): Test | undefined {
  return Accounts.length
    ? (item) =>
        !item.AccId || !!item.Model?.IsOrder || Accounts.some((product) => isOperationOf(product, item))
    : undefined;
}

/** What a card pays stands under its account, and what repays a credit under the account that pays. */
function isOperationOf(product: ProductBaseModel, item: TransactionHistoryItem): boolean {
  if (product instanceof CardModel && product.AccountId === item.AccId) {
    // The bank names a card by its last digits, if at all.
    const named = item.Description.match(/\*\d{4}\b/g);
    return !named || named.includes(product.getSmallNumber());
  }
  const repaid = product instanceof CreditModel && product.Number;
  return product.Id === item.AccId || (!!repaid && repaid === item.CorrAccNumber);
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

/** The bank has more states than the app knows: what reads as the wanted stage belongs to it. */
function testStage({ StatusOperation: wanted }: HistoryRequestFilter): Test | undefined {
  return wanted
    ? ({ Model, Status, StatusCaption }) =>
        Status === wanted || getOperationStage(Model) === wanted || StatusCaption === stageCaptions[wanted]
    : undefined;
}

/** Taxes and customs go to accounts of the budget. What has no payee passes. */
function testPayeeKind({ CorrType }: HistoryRequestFilter): Test | undefined {
  const isBudget = CorrType === ContragentType.NALOG || CorrType === ContragentType.TAMOZH;
  const wanted = isBudget ? ContragentType.BUDGET : ContragentType.UL;
  return CorrType === undefined
    ? undefined
    : ({ Model }) => !(Model instanceof MoneyDocumentModel) || Model.CorrDirection.AccType === wanted;
}

function testCurrency({ CurrCode }: HistoryRequestFilter): Test | undefined {
  return CurrCode ? ({ CurrCodes }) => !CurrCodes.length || CurrCodes.includes(CurrCode) : undefined;
}

function testSearch(text: string): Test | undefined {
  const wanted = toSearchUpperCase(text);
  const { filterItemName: searched } = HistorySettings.Instance.historyFilterOptions;
  const fields: Readonly<Record<string, (item: TransactionHistoryItem) => string | undefined>> = {
    contragentInn: ({ ContragentInn }) => ContragentInn,
    inn: ({ Model }) => (Model instanceof MoneyDocumentModel ? Model.Inn : undefined),
    fullName: ({ FullName }) => FullName,
    contragentName: ({ ContragentName }) => ContragentName,
    description: ({ Description }) => Description,
    title: ({ Title }) => Title,
    name: ({ Model }) => Model?.Name,
    docInfo: ({ Model }) => (typeof Model?.DocInfo === 'string' ? Model.DocInfo : undefined),
    productAlias: ({ Product }) => Product?.Alias,
    productCorrAlias: ({ ProductCorr }) => ProductCorr?.Alias,
  };
  const read = Object.keys(fields)
    .filter((name) => searched[name])
    .map((name) => fields[name]);
  const says = (text = '') => toSearchUpperCase(text).includes(wanted);
  // Rows abbreviate legal forms, and people look for what they read there.
  const fits = (text = '') => says(text) || says(shortenLegalForm(text));
  return wanted ? (item) => read.some((field) => fits(field(item))) : undefined;
}
