import { HistorySettings } from '@/core/settings';
import { getPaymentParams, withSending } from '@/documents/basic';
import type { AnyDocument } from '@/documents';
import { ProductBaseModel, ProductType } from '@/products';
import type { StatementLine } from '../statements/statement-line';
import { HistoryActionItem } from './history-action-item';

/** Lists and details don't offer these, whatever the bank allows. No page makes a template without a document. */
const hidden = ['show_receipt', 'delete_sign', 'create_template_without_doc'];

/** Operations of this kind, such as fees, aren't repeated. */
const unrepeatableKind = '17';
const paymentKinds = ['01', '02'];

/** What can be done with an operation: what the bank allows for its document, or what its line is good for. */
export function getOperationActions(
  document?: AnyDocument,
  line?: StatementLine,
  product?: ProductBaseModel,
): HistoryActionItem[] {
  const { DocumentActions, OrderActions } = HistorySettings.Instance.HistoryList;
  const codes = document ? getDocumentCodes(document) : line ? getLineCodes(line, product) : [];
  const printed = line?.Id && !codes.includes('print') ? [...codes, 'print'] : codes;
  return HistoryActionItem.prepareData(printed, document?.IsOrder ? OrderActions : DocumentActions).map(
    ({ Action, Title, Order }) =>
      new HistoryActionItem(withSending(Action), Action === 'create' ? 'Повторить операцию' : Title, Order),
  );
}

function getDocumentCodes(document: AnyDocument): string[] {
  const isPossible: Partial<Record<string, boolean>> = {
    create_template: !document.OriginTemplateId,
    // Not every kind has a form here.
    create: !!getPaymentParams(document, 'repeat'),
    update: !!getPaymentParams(document, 'update'),
  };
  return document.Actions.filter((code) => !hidden.includes(code) && (isPossible[code] ?? true));
}

/** What a line without a document is good for, besides being printed. */
function getLineCodes(
  { Id, IsIncoming, Currency, LineOperationKind }: StatementLine,
  product?: ProductBaseModel,
): string[] {
  // The bank finds a line by its id, if it has one.
  // It has too little for a transfer abroad.
  if (!Id || (Currency !== 'RUB' && Currency !== 'RUR') || LineOperationKind === unrepeatableKind) {
    return [];
  }
  if (IsIncoming) {
    return product?.ProductType !== ProductType.Deposit ? ['create_opposite'] : [];
  }
  const onlyPayments = HistorySettings.Instance.HistoryList.AddCreateActionForSpecificLineKind;
  const isRepeatable = !onlyPayments || paymentKinds.includes(LineOperationKind);
  return isRepeatable ? ['create_without_doc'] : [];
}
