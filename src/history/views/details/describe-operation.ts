import type { AmountValue } from '@/core/utilities';
import { DocumentDetailRow, DocumentModelBase, DocumentRowKind } from '@/documents';
import { describeSignatures } from '../../items/transaction-history-item';
import type { TransactionHistoryItem } from '../../items/transaction-history-item';

/** A payment to another country, as far as its details need it. */
interface ForeignPayment extends DocumentModelBase {
  readonly CorrCountryCode?: string;
  readonly CorrPlace?: string;
  readonly CorrAddress?: string;
  readonly CorrBankSwift?: string;
}

/** What the details of an operation say, whatever its kind. */
export function describeOperation(item: TransactionHistoryItem): readonly DocumentDetailRow[] {
  // Requests and exchange orders know best themselves.
  if (item.Details.length) {
    return item.Details;
  }
  return [
    row('Дата платежа', item.DocDateTitle),
    ...describeParties(item),
    ...(item.Sign ? [describeSignatures('Подпись', item.Sign)] : []),
  ];
}

function describeParties(item: TransactionHistoryItem): DocumentDetailRow[] {
  switch (item.DocType) {
    case 'doc_platpor':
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
    case 'doc_platpor_curr': {
      const payment: ForeignPayment | undefined = item.Model;
      return [
        table('Реквизиты получателя', [
          row('Наименование', item.ContragentName),
          row('Номер счета или IBAN', item.CorrAccNumber),
          row('Страна', payment?.CorrCountryCode),
          row('Город', payment?.CorrPlace),
          row('Улица, дом', payment?.CorrAddress),
        ]),
        table('Банк получателя', [
          row('SWIFT код', payment?.CorrBankSwift),
          row('Наименование банка', item.CorrBankName),
        ]),
      ];
    }
    default:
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

function money(title: string, amount?: AmountValue): DocumentDetailRow[] {
  const body = amount && { amount: amount.Amount, currencyISO: amount.Currency };
  return body ? [new DocumentDetailRow({ title, body, type: DocumentRowKind.Money })] : [];
}
