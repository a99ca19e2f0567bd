import { HistorySettings } from '@/core/settings';
import { DateUtils } from '@/core/utilities';
import type { ProductBaseModel } from '@/products';
import type { DateRange } from '@/ui/forms';

/** The file formats of statements. */
export enum StatementFormat {
  Pdf = 'pdf',
  Docx = 'docx',
  Xlsx = 'xlsx',
  Rtf = 'rtf',
  Csv = 'csv',
  Txt = 'txt',
  OneC = '1C',
  OneCV1 = '1CV1',
  OneCV2 = '1CV2',
}

/** What a statement's file holds. */
export enum StatementContent {
  OnlyStmnt = 'only_stmnt',
  /** The documents behind its lines. */
  OnlyLines = 'only_lines',
  WithLines = 'with_lines',
}

/** How the bank's signature is written into a signed file. */
export enum StatementEncoding {
  Binary = 'BINARY',
  Base64 = 'BASE64',
}

const bookkeepingFormats: readonly StatementFormat[] = [
  StatementFormat.OneC,
  StatementFormat.OneCV1,
  StatementFormat.OneCV2,
];

/** For a bookkeeper's program, which wants the statement alone. */
export function isBookkeepingFormat(format: StatementFormat): boolean {
  return bookkeepingFormats.includes(format);
}

/** The bank has said where statements in this format are to be had. */
export function hasStatementAddress(format: StatementFormat): boolean {
  return format !== StatementFormat.OneCV2 || !!HistorySettings.Instance.EndPoints.GetStatementsOnline1CV2;
}

/** A statement that the user wants as a file. */
export interface StatementRequestModel {
  readonly Products: readonly ProductBaseModel[];
  readonly DateRange: DateRange;
  readonly PrintType: StatementFormat;
  readonly PrintMode: StatementContent;
  /** The file carries the bank's signature. */
  readonly Sign?: boolean;
  readonly SignFormat?: StatementEncoding;
}

/** "01-11-2026_30-11-2026_only_stmnt.pdf". */
export function getStatementFileName({
  DateRange,
  PrintType,
  PrintMode,
  Sign,
}: StatementRequestModel): string {
  const [from, to] = [DateRange.From, DateRange.To].map((day) =>
    DateUtils.toShortDate(day).replaceAll('.', '-'),
  );
  const extension = isBookkeepingFormat(PrintType)
    ? 'txt'
    : Sign || PrintType === StatementFormat.Txt
      ? 'zip'
      : PrintType;
  return `${from}_${to}_${PrintMode}.${extension}`;
}

/** The parameters by which the bank finds statements. */
export function getStatementParams(products: readonly ProductBaseModel[], { From, To }: DateRange) {
  return {
    acc_id_list: products.map(({ Id }) => Id).join(';'),
    begin_date: DateUtils.toIsoDate(From),
    end_date: DateUtils.toIsoDate(To),
  };
}

/** Where the bank gives the statement to bookkeepers' programs. */
export function getBookkeepingUrl({ Products, DateRange, PrintType }: StatementRequestModel): string {
  const { GetStatementsOnline1C, GetStatementsOnline1CV2, Version1C } = HistorySettings.Instance.EndPoints;
  const isSecond = PrintType === StatementFormat.OneCV2;
  const params = new URLSearchParams(getStatementParams(Products, DateRange));
  if (!isSecond && Version1C) {
    params.set('version', Version1C);
  }
  // The bank expects the ids to be parted by a plain ";".
  const query = `${params}`.replaceAll('%3B', ';');
  return `${isSecond ? GetStatementsOnline1CV2 : GetStatementsOnline1C}?${query}`;
}

/** Where the bank prints statements that it has made before. */
export function getPrintUrl(
  ids: readonly string[],
  {
    PrintType: format,
    PrintMode,
    Sign = false,
    SignFormat = StatementEncoding.Binary,
  }: StatementRequestModel,
): string {
  const isCustom = ![StatementFormat.Pdf, StatementFormat.Docx, StatementFormat.Xlsx].includes(format);
  const path = HistorySettings.Instance.EndPoints.StatementsPrint(isCustom, Sign) + format;
  const query = `?print_mode=${PrintMode}&doc_ids=${ids.map(encodeURIComponent).join(',')}`;
  return Sign ? `${path}_sign${query}&format=${SignFormat}` : path + query;
}
