import { HistorySettings } from '@/core/settings';
import type { DocumentModelBase, MoneyDocumentModel } from '@/documents';
import { ProductBaseModel, ProductType } from '@/products';
import type { StatementLine } from '../statements/statement-line';
import { HistoryActionItem } from './history-action-item';

/** Lists and details don't offer these, whatever the bank allows. */
const hidden = ['show_receipt', 'delete_sign'];

/** Operations of this kind, such as fees, aren't repeated. */
const unrepeatableKind = '17';
const paymentKinds = ['01', '02'];

/** What can be done with an operation: what the bank allows for its document, or what its line is good for. */
export function getOperationActions(
  document?: DocumentModelBase,
  line?: StatementLine,
  product?: ProductBaseModel,
): HistoryActionItem[] {
  const { DocumentActions, OrderActions } = HistorySettings.Instance.HistoryList;
  const codes = document ? getDocumentCodes(document) : line ? getLineCodes(line, product) : [];
  const printed = line && !codes.includes('print') ? [...codes, 'print'] : codes;
  return HistoryActionItem.prepareData(printed, document?.IsOrder ? OrderActions : DocumentActions).map(
    ({ Action, Title, Order }) =>
      // Whoever signs in the history sends as well.
      new HistoryActionItem(Action === 'sign_on_client' ? 'sign_and_send' : Action, Title, Order),
  );
}

function getDocumentCodes(document: DocumentModelBase & Partial<MoneyDocumentModel>): string[] {
  return document.Actions.filter(
    (code) => !hidden.includes(code) && !(code === 'create_template' && document.OriginTemplateId),
  );
}

function getLineCodes(
  { IsIncoming, Currency, LineOperationKind }: StatementLine,
  product?: ProductBaseModel,
) {
  if (IsIncoming) {
    const isRuble = Currency === 'RUB' || Currency === 'RUR';
    return isRuble && product?.ProductType !== ProductType.Deposit ? ['create_opposite'] : [];
  }
  const onlyPayments = HistorySettings.Instance.HistoryList.AddCreateActionForSpecificLineKind;
  const isRepeatable = onlyPayments
    ? paymentKinds.includes(LineOperationKind)
    : LineOperationKind !== unrepeatableKind;
  return isRepeatable ? ['create_without_doc'] : [];
}
