/*
 * Builds the rows of a details table, each helper returning an array of one row or none. Callers
 * can therefore spread the results into a table without checking for missing values first. Dates
 * and flags are turned into text and passed to `textRow`, while accounts go through `lookUpRow`.
 */
import { DateUtils } from '@/core/utilities';
import { DocumentDetailRow, DocumentRowKind } from '@/documents';

// Each of these gives its row, or no row when there is nothing to say.

export function textRow(title: string, value?: string | number, type?: DocumentRowKind): DocumentDetailRow[] {
  // The number 0 and the empty string count as nothing to say, just like undefined.
  return value ? [new DocumentDetailRow({ title, body: `${value}`, type })] : [];
}

export function dateRow(title: string, date?: Date): DocumentDetailRow[] {
  return textRow(title, date && DateUtils.toShortDate(date));
}

export function flagRow(title: string, value?: boolean, yes = 'Да', no = 'Нет'): DocumentDetailRow[] {
  // Tests for undefined because false is an answer too: it shows as `no`.
  return value === undefined ? [] : textRow(title, value ? yes : no);
}

export function rublesRow(title: string, amount?: number): DocumentDetailRow[] {
  const type = DocumentRowKind.Money;
  // A zero amount gives no row either.
  return amount ? [new DocumentDetailRow({ title, body: { amount, currencyISO: 'RUR' }, type })] : [];
}

/** Shows what the look-up of this name finds for the id. */
export function lookUpRow(title: string, lookUp: string, id?: string): DocumentDetailRow[] {
  return id ? [new DocumentDetailRow({ title, loadExtraOptions: { [lookUp]: id } })] : [];
}

export function accountRow(id?: string, title = 'Номер расчетного счета'): DocumentDetailRow[] {
  return lookUpRow(title, 'accNumberById', id);
}

export function tableRow(title: string, rows: readonly DocumentDetailRow[]): DocumentDetailRow[] {
  // An empty block is left out along with its title.
  return rows.length ? [new DocumentDetailRow({ title, body: rows, type: DocumentRowKind.Table })] : [];
}
