import { DocumentDetailRow, DocumentRowKind, MoneyDocumentModel } from '@/documents';
import type { TransactionHistoryItem } from '../transaction-history-item';

/** What a currency transfer says of its payee beyond name and account. */
interface ForeignPayee {
  readonly CorrCountryCode?: string;
  readonly CorrPlace?: string;
  readonly CorrAddress?: string;
  readonly CorrBankSwift?: string;
}

/** A ruble payment or a line of a statement as one table, without empty rows. */
export function getPlatporDetails(item: TransactionHistoryItem): DocumentDetailRow[] {
  const payment = item.Model instanceof MoneyDocumentModel ? item.Model : undefined;
  const requisites = filled({
    ИНН: item.ContragentInn,
    'Расчётный счёт': item.CorrAccNumber,
    КПП: item.ContragentKpp,
    'БИК Банка': item.CorrBankBik,
    'Название банка': item.CorrBankName,
    'Корр. счёт банка': item.CorrBankCorrAccount,
    'Назначение платежа (кодовое)': payment?.RevenueTypeCode,
  });
  if (payment?.ExecDocAmount) {
    requisites.push(
      new DocumentDetailRow({
        title: 'Сумма, взысканная по исполнительным документам',
        body: { amount: payment.ExecDocAmount, currencyISO: 'RUR' },
        type: DocumentRowKind.Money,
      }),
    );
  }
  return frame(item, { Реквизиты: requisites });
}

/** A currency transfer as one table, without empty rows. */
export function getCurrDetails(item: TransactionHistoryItem, transfer: ForeignPayee): DocumentDetailRow[] {
  const { CorrCountryCode: countryNameByCode } = transfer;
  const country = new DocumentDetailRow({ title: 'Страна', loadExtraOptions: { countryNameByCode } });
  return frame(item, {
    Реквизиты: [
      ...filled({ Наименование: item.ContragentName, 'Номер счёта или IBAN': item.CorrAccNumber }),
      ...(countryNameByCode ? [country] : []),
      ...filled({ Город: transfer.CorrPlace, 'Улица, дом': transfer.CorrAddress }),
    ],
    'Банк получателя': filled({
      'SWIFT код': transfer.CorrBankSwift,
      'Наименование банка': item.CorrBankName,
    }),
  });
}

/** The purpose, the tables by their titles, and the signatures. */
function frame(
  item: TransactionHistoryItem,
  tables: Record<string, DocumentDetailRow[]>,
): DocumentDetailRow[] {
  return item.withSignatures([
    ...filled({ 'За что': item.Description }),
    ...Object.entries(tables).map(
      ([title, body]) => new DocumentDetailRow({ title, body, type: DocumentRowKind.Table }),
    ),
    new DocumentDetailRow({ title: 'Подпись', body: [], type: DocumentRowKind.Loader }),
  ]);
}

function filled(values: Record<string, string | undefined>): DocumentDetailRow[] {
  return Object.entries(values).flatMap(([title, body]) =>
    body ? new DocumentDetailRow({ title, body }) : [],
  );
}
