export enum DetailRowKind {
  Money = 0,
  PlainText = 1,
  Table = 2,
}

export interface DetailAmount {
  readonly amount: number | string;
  readonly currencyISO: string;
}

export type DetailBody = string | number | DetailAmount | readonly DetailRow[] | null | undefined;

/** A fact about a document or product: a caption with a text, an amount, or rows of its own. */
export class DetailRow {
  readonly Order: number;
  readonly CssClass: string;

  constructor(
    readonly Title: string,
    readonly Body: DetailBody,
    readonly Type = DetailRowKind.PlainText,
    order?: number | null,
    cssClass?: string | null,
  ) {
    this.Order = order ?? 0;
    this.CssClass = cssClass ?? '';
  }

  get text(): string {
    return this.Type === DetailRowKind.PlainText ? String(this.Body ?? '') : '';
  }

  get money(): DetailAmount | undefined {
    return this.Type === DetailRowKind.Money ? ((this.Body as DetailAmount) ?? undefined) : undefined;
  }

  get rows(): readonly DetailRow[] | undefined {
    return this.Type === DetailRowKind.Table ? ((this.Body as DetailRow[]) ?? []) : undefined;
  }
}

export { DetailRow as InfoTableRow, DetailRowKind as InfoTableRowType };
