import type { IconName } from '@/ui/kit';
import type { TransactionHistoryItem } from '../../items/transaction-history-item';

/** How an operation's state looks: its class in the kit. What was carried out is quiet, for most of a history was. */
const tags: Readonly<Record<string, string | undefined>> = {
  success: '',
  not_signed: 'tag tag_wait',
  partial_signed: 'tag tag_wait',
  decline: 'tag tag_bad',
  danger: 'tag tag_bad',
  rejected: 'tag tag_bad',
  for_sign_order_decline: 'tag tag_bad',
  loading_error: 'tag tag_bad',
  recall: 'tag tag_quiet',
  cancel: 'tag tag_quiet',
  draft: 'tag tag_quiet',
};

export function getStatusTag({ StatusClassCss }: Pick<TransactionHistoryItem, 'StatusClassCss'>): string {
  return tags[StatusClassCss] ?? 'tag';
}

/** Money that never moved. */
export function isRefused({ IsDeclined, Status }: TransactionHistoryItem): boolean {
  return IsDeclined || Status === 'cancel';
}

/** The square picture at the start of a row. */
export function getMark(item: TransactionHistoryItem): { icon: IconName; style: string } {
  if (item.ForSign) {
    return { icon: 'sign', style: 'mark_wait' };
  }
  if (item.IsDeclined) {
    return { icon: 'close', style: 'mark_bad' };
  }
  return { icon: getIcon(item), style: item.IsReceived ? 'mark_in' : '' };
}

function getIcon({ DocType, Model, ProductCorr, IsIncoming }: TransactionHistoryItem): IconName {
  if (Model?.IsOrder) {
    return 'document';
  }
  if (DocType === 'doc_currbuy' || DocType === 'doc_currsell' || DocType === 'doc_platpor_conv') {
    return 'currency';
  }
  return ProductCorr ? 'payment' : IsIncoming ? 'income' : 'outcome';
}
