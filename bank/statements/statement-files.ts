/*
 * Turns statements into PDF, DOCX and XLSX files. All three writers start from describe, which
 * makes the same list of papers (title, facts, optional head, rows) whatever the format, so a
 * change to the content belongs there and a change to the looks belongs in a writer. Amounts stay
 * numbers in the rows until a writer formats them. The two office writers share withHead for the
 * table and officeFile for the answer.
 */
import { Document, HeadingLevel, PageOrientation, Packer, Paragraph, Table, TableCell, TableRow } from 'docx';
import writeExcelFile from 'write-excel-file/node';
import { Answer } from '../bank.ts';
import { dottedDay } from '../core/days.ts';
import { written } from '../core/paper.ts';
import type { Paper } from '../core/paper.ts';
import { pdf } from '../core/pdf.ts';
import { ownBank } from '../core/requisites.ts';
import { orderForm } from '../payments/order-form.ts';
import type { Statement } from './statement.ts';

/** Statements ("only_stmnt"), the documents behind their lines ("only_lines"), or both. */
function describe(statements: readonly Statement[], mode: string | null): Paper[] {
  // Each statement is followed at once by its own documents. Null or another mode, such as
  // "with_lines", matches neither comparison and so gives both.
  return statements.flatMap((statement) => [
    ...(mode === 'only_lines' ? [] : [describeStatement(statement)]),
    ...(mode === 'only_stmnt' ? [] : statement.lines.map((line) => orderForm(line, line.at))),
  ]);
}

function describeStatement(statement: Statement): Paper {
  const { account, holder, currency, from, to, opening, closing, credited, debited, lines } = statement;
  return {
    title: `Выписка по счету ${account}`,
    facts: [
      `Владелец счета: ${holder.name}, ИНН ${holder.inn}`,
      `${ownBank.name}. Период: ${dottedDay(from)} - ${dottedDay(to)}. Валюта: ${currency}`,
      `Входящий остаток: ${written(opening)}. Исходящий остаток: ${written(closing)}`,
      `Поступило: ${written(credited)}. Списано: ${written(debited)}`,
    ],
    head: [
      'Дата',
      '№',
      'Контрагент',
      'ИНН',
      'Счет контрагента',
      'Списание',
      'Зачисление',
      'Назначение платежа',
    ],
    rows: [
      ...lines.toReversed().map(({ amount, at, debit, docNumber, payee, payer, purpose }) => {
        // The counterparty is the other end of the transfer: the payee when money left the
        // account, the payer when it came.
        const { name, inn = '', account: number } = debit ? payee : payer;
        // A debit of 100 fills the cells as 100 and '', a credit as '' and 100, so that the sums
        // stand under their own headings and above their totals.
        const sums = debit ? [amount, ''] : ['', amount];
        return [dottedDay(at), docNumber, name, inn, number, ...sums, purpose];
      }),
      ['Итого', '', '', '', '', debited, credited, ''],
    ],
  };
}

export function toPdf(statements: readonly Statement[], mode: string | null): Promise<Answer> {
  return pdf(describe(statements, mode), 'statement.pdf', 'landscape');
}

function withHead({ head, rows }: Paper): Paper['rows'] {
  return head ? [head, ...rows] : rows;
}

export async function toDocx(statements: readonly Statement[], mode: string | null): Promise<Answer> {
  // Each paper after the first starts a new page. The heading row is recognized by identity, which
  // works because withHead puts in the very array of paper.head; a copy there would lose the
  // repeated table header.
  const children = describe(statements, mode).flatMap((paper, index) => [
    new Paragraph({ text: paper.title, heading: HeadingLevel.HEADING_1, pageBreakBefore: index > 0 }),
    ...paper.facts.map((fact) => new Paragraph(fact)),
    new Table({
      rows: withHead(paper).map(
        (cells) =>
          new TableRow({
            tableHeader: cells === paper.head,
            children: cells.map((cell) => new TableCell({ children: [new Paragraph(written(cell))] })),
          }),
      ),
    }),
  ]);
  const properties = { page: { size: { orientation: PageOrientation.LANDSCAPE } } };
  const file = await Packer.toBuffer(new Document({ sections: [{ properties, children }] }));
  return officeFile(file, 'statement.docx', 'wordprocessingml.document');
}

export async function toXlsx(statements: readonly Statement[], mode: string | null): Promise<Answer> {
  // The papers go one under another on a single sheet, with an empty row after each. Numbers are
  // written as numeric cells with a format, not as text, so a spreadsheet can still calculate with
  // them.
  const rows = describe(statements, mode).flatMap((paper) => [
    [{ value: paper.title, fontWeight: 'bold' as const }],
    ...paper.facts.map((fact) => [fact]),
    ...withHead(paper).map((cells) =>
      cells.map((cell) => (typeof cell === 'number' ? { value: cell, format: '#,##0.00' } : cell)),
    ),
    [],
  ]);
  // One width for each of the eight columns of describeStatement, in the same order; a column
  // added there needs one here. Order forms share these widths, being on the same sheet.
  const columns = [20, 10, 40, 14, 24, 14, 14, 70].map((width) => ({ width }));
  const file = await writeExcelFile(rows, { sheet: 'Выписка', columns }).toBuffer();
  return officeFile(file, 'statement.xlsx', 'spreadsheetml.sheet');
}

/**
 * The type is only the end of the MIME type, after the prefix that both office formats share.
 */
function officeFile(file: Buffer, name: string, type: string): Answer {
  return new Answer(200, file, {
    'Content-Type': `application/vnd.openxmlformats-officedocument.${type}`,
    'Content-Disposition': `attachment; filename="${name}"`,
  });
}
