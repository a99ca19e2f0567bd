/*
 * Writes statements as CSV, plain text and RTF without a document library. All of them share
 * rowsOf, one table for all the statements with a single heading row, and differ in how they join
 * and escape its cells. The rows keep the statement's own order, newest first.
 */
import { createHash } from 'node:crypto';
import { strToU8, zipSync } from 'fflate';
import { Answer } from '../bank.ts';
import type { Statement } from './statement.ts';

const head = ['Счет', 'Дата', 'Номер', 'Контрагент', 'ИНН', 'Дебет', 'Кредит', 'Назначение'];

function rowsOf(statements: readonly Statement[]): string[][] {
  const rows = statements.flatMap(({ account, lines }) =>
    lines.map(({ at, docNumber, debit, payer, payee, amount, purpose }) => {
      // With a decimal comma: 1500.5 becomes 1500,50.
      const sum = amount.toFixed(2).replace('.', ',');
      const other = debit ? payee : payer;
      return [
        account,
        at.toLocaleDateString('ru-RU'),
        `${docNumber}`,
        other.name,
        other.inn ?? '',
        debit ? sum : '',
        debit ? '' : sum,
        purpose,
      ];
    }),
  );
  return [head, ...rows];
}

function csvOf(statements: readonly Statement[]): Uint8Array {
  // Every cell is quoted, so a semicolon inside doesn't split it, and inner quotes are doubled:
  // ООО "Ромашка" becomes "ООО ""Ромашка""".
  const quote = (cell: string) => `"${cell.replaceAll('"', '""')}"`;
  return strToU8(
    rowsOf(statements)
      .map((row) => row.map(quote).join(';'))
      .join('\r\n'),
  );
}

function file(content: Uint8Array, type: string): Answer {
  return new Answer(200, Buffer.from(content), { 'content-type': type });
}

export function toCsv(statements: readonly Statement[]): Answer {
  return file(csvOf(statements), 'text/csv; charset=utf-8');
}

/** An archive with the table and its digest, which stands in for the bank's signature. */
export function toSignedCsv(statements: readonly Statement[], encoding: string | null): Answer {
  const table = csvOf(statements);
  // Taken from the very bytes that go into the archive, so hashing the unpacked statement.csv
  // gives the same digest. BASE64 writes it as text, any other encoding as 32 raw bytes.
  const digest = createHash('sha256').update(table).digest();
  const signature = encoding === 'BASE64' ? strToU8(digest.toString('base64')) : digest;
  return file(zipSync({ 'statement.csv': table, 'statement.csv.sig': signature }), 'application/zip');
}

/** Plain text comes in an archive. */
export function toTxt(statements: readonly Statement[]): Answer {
  const text = rowsOf(statements)
    .map((row) => row.join('\t'))
    .join('\r\n');
  return file(zipSync({ 'statement.txt': strToU8(text) }), 'application/zip');
}

export function toRtf(statements: readonly Statement[]): Answer {
  const escape = (cell: string) => cell.replace(/[^ -~]|[\\{}]/g, (letter) => `\\u${letter.charCodeAt(0)}?`);
  const text = rowsOf(statements)
    .map((row) => row.map(escape).join('\\tab '))
    .join('\\par\n');
  return file(strToU8(`{\\rtf1\\ansi ${text}}`), 'application/rtf');
}
