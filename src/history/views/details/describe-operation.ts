/*
 * Builds the rows that describe an operation. Rows the operation brings itself are returned
 * unchanged; otherwise the list is put together from a date, the requisites and the signatures.
 * The small builders at the end return either one row or a list of none or one, so that optional
 * rows can be spread into a table and vanish when empty.
 */
import type { AmountValue } from '@/core/utilities';
import { DocumentDetailRow, DocumentRowKind } from '@/documents';
import { describeSignatures } from '../../items/transaction-history-item';
import type { TransactionHistoryItem } from '../../items/transaction-history-item';

/** What the details of an operation say, whatever its kind. */
export function describeOperation(item: TransactionHistoryItem): readonly DocumentDetailRow[] {
  // A kind that has a table of its own knows best.
  if (item.Details.length) {
    return item.Details;
  }
  // A request to the bank gets requisites only if it has a sum. The signature row depends on
  // `Sign`, which may be filled in after the first call, so the rows have to be built again then.
  return [
    row(item.Model?.IsOrder ? 'Дата заявления' : 'Дата платежа', item.DocDateTitle),
    ...(item.Model?.IsOrder && !item.MoneyAmount ? [] : describeParties(item)),
    ...(item.Sign ? [describeSignatures('Подпись', item.Sign)] : []),
  ];
}

/**
 * A 'doc_platpor' keeps its first five rows even when their values are empty; for other kinds an
 * empty value drops the row.
 */
function describeParties(item: TransactionHistoryItem): DocumentDetailRow[] {
  if (item.DocType === 'doc_platpor') {
    return [
      table('Реквизиты', [
        row('ИНН', item.ContragentInn),
        row('Расчётный счёт', item.CorrAccNumber),
        row('КПП', item.ContragentKpp),
        row('БИК банка', item.CorrBankBik),
        row('Название банка', item.CorrBankName),
        ...present('Корр. счёт банка', item.CorrBankCorrAccount),
      ]),
    ];
  }
  return [
    table('Реквизиты', [
      ...money(item.IsIncoming ? 'Сумма зачисления' : 'Сумма списания', item.MoneyAmount),
      ...money('Сумма зачисления', item.CreditAmount),
      ...present('Счет списания', item.DebitAccNumber),
      ...present('Счет зачисления', item.CreditAccNumber),
      ...present('Корр. счёт банка', item.CorrBankCorrAccount),
    ]),
  ];
}

function row(title: string, body?: string): DocumentDetailRow {
  return new DocumentDetailRow({ title, body });
}

function table(title: string, body: readonly DocumentDetailRow[]): DocumentDetailRow {
  return new DocumentDetailRow({ title, body, type: DocumentRowKind.Table });
}

function present(title: string, body: string): DocumentDetailRow[] {
  return body ? [row(title, body)] : [];
}

/**
 * Tests for the amount object, not its number, so a sum of 0 still gets a row.
 */
function money(title: string, amount?: AmountValue): DocumentDetailRow[] {
  const body = amount && { amount: amount.Amount, currencyISO: amount.Currency };
  return body ? [new DocumentDetailRow({ title, body, type: DocumentRowKind.Money })] : [];
}
