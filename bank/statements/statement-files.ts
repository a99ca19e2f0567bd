import { Document, HeadingLevel, PageOrientation, Packer, Paragraph, Table, TableCell, TableRow } from 'docx';
import type { Content } from 'pdfmake';
import writeExcelFile from 'write-excel-file/node';
import { Answer } from '../bank.ts';
import { dottedDay } from '../core/days.ts';
import type { Entry, Party } from '../core/ledger.ts';
import { pdf } from '../core/pdf.ts';
import { ownBank } from '../core/requisites.ts';
import type { Statement } from './statement.ts';

/** A part of what is printed, whatever the kind of file. Numbers are amounts. */
interface Section {
  title: string;
  facts: string[];
  rows: (string | number)[][];
}

const written = (cell: string | number) =>
  typeof cell === 'number' ? cell.toLocaleString('ru-RU', { minimumFractionDigits: 2 }) : cell;

/** Statements ("only_stmnt"), the documents behind their lines ("only_lines"), or both. */
function describe(statements: readonly Statement[], mode: string | null): Section[] {
  return statements.flatMap((statement) => [
    ...(mode === 'only_lines' ? [] : [describeStatement(statement)]),
    ...(mode === 'only_stmnt' ? [] : statement.lines.map(describeDocument)),
  ]);
}

function describeStatement(statement: Statement): Section {
  const { account, currency, from, to, opening, closing, credited, debited, lines } = statement;
  return {
    title: `Выписка по счету ${account}`,
    facts: [
      `${ownBank.name}. Период: ${dottedDay(from)} - ${dottedDay(to)}. Валюта: ${currency}`,
      `Входящий остаток: ${written(opening)}. Исходящий остаток: ${written(closing)}`,
      `Поступило: ${written(credited)}. Списано: ${written(debited)}`,
    ],
    rows: [
      ['Дата', '№', 'Контрагент', 'Счет контрагента', 'Списание', 'Зачисление', 'Назначение платежа'],
      ...lines.toReversed().map(({ amount, at, debit, docNumber, payee, payer, purpose }) => {
        const { name, account: number } = debit ? payee : payer;
        return [dottedDay(at), docNumber, name, number, ...(debit ? [amount, ''] : ['', amount]), purpose];
      }),
    ],
  };
}

function describeDocument({ amount, at, docNumber, payer, payee, purpose }: Entry): Section {
  const describeParty = (
    caption: string,
    { name, inn = '', account, bankName = '', bankBik = '' }: Party,
  ) => [
    [caption, name],
    ['ИНН', inn],
    ['Счет', account],
    ['Банк', `${bankName} ${bankBik}`],
  ];
  return {
    title: `Платежное поручение № ${docNumber} от ${dottedDay(at)}`,
    facts: [],
    rows: [
      ['Сумма', amount],
      ...describeParty('Плательщик', payer),
      ...describeParty('Получатель', payee),
      ['Назначение платежа', purpose],
    ],
  };
}

export function toPdf(statements: readonly Statement[], mode: string | null): Promise<Answer> {
  const content = describe(statements, mode).map(({ title, facts, rows }, index): Content => ({
    pageBreak: index ? 'before' : undefined,
    stack: [
      { text: title, fontSize: 16, bold: true, margin: [0, 0, 0, 8] },
      ...facts,
      { table: { body: rows.map((cells) => cells.map(written)) }, fontSize: 8, margin: [0, 8, 0, 0] },
    ],
  }));
  return pdf(content, 'statement.pdf', 'landscape');
}

export async function toDocx(statements: readonly Statement[], mode: string | null): Promise<Answer> {
  const children = describe(statements, mode).flatMap(({ title, facts, rows }, index) => [
    new Paragraph({ text: title, heading: HeadingLevel.HEADING_1, pageBreakBefore: index > 0 }),
    ...facts.map((fact) => new Paragraph(fact)),
    new Table({
      rows: rows.map(
        (cells) =>
          new TableRow({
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
  const rows = describe(statements, mode).flatMap(({ title, facts, rows: table }) => [
    [{ value: title, fontWeight: 'bold' as const }],
    ...facts.map((fact) => [fact]),
    ...table.map((cells) =>
      cells.map((cell) => (typeof cell === 'number' ? { value: cell, format: '#,##0.00' } : cell)),
    ),
    [],
  ]);
  const columns = [20, 10, 40, 24, 14, 14, 70].map((width) => ({ width }));
  const file = await writeExcelFile(rows, { sheet: 'Выписка', columns }).toBuffer();
  return officeFile(file, 'statement.xlsx', 'spreadsheetml.sheet');
}

function officeFile(file: Buffer, name: string, type: string): Answer {
  return new Answer(200, file, {
    'Content-Type': `application/vnd.openxmlformats-officedocument.${type}`,
    'Content-Disposition': `attachment; filename="${name}"`,
  });
}
