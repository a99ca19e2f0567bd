export enum DocumentRowKind {
  /** The body is a `MoneyBody`. */
  Money = 1,
  PlainText = 2,
  Phone = 3,
  /** The body is a list of rows. */
  Table = 4,
  /** The content follows later. */
  Loader = 5,
}

export interface MoneyBody {
  amount: number | string;
  currencyISO?: string;
}

/** What the row shows instead of an id that the document holds: the view looks it up. */
export interface LoadExtraOptions {
  accNumberById?: string;
  accInfoById?: string;
  accCurrencyById?: string;
  cardNumberById?: string;
  cardOwnerById?: string;
  enquiryNameById?: string;
  attachedFilesByDocId?: string;
  /** A feature names its own in `HistoryLookUps`, such as `creditNameById`. */
  [key: string]: string | undefined;
}

interface RowOptions {
  title: string;
  body?: string | MoneyBody | readonly DocumentDetailRow[];
  type?: DocumentRowKind;
  cssClass?: string;
  loadExtraOptions?: LoadExtraOptions;
  /** Without what it looks up there is no row. */
  onlyIfFound?: boolean;
}

/** One row of what a document's page tells about it. */
export class DocumentDetailRow {
  readonly Title: string;
  readonly Body: RowOptions['body'];
  readonly Type: DocumentRowKind;
  readonly CssClass: string;
  readonly LoadExtraOptions?: LoadExtraOptions;
  readonly OnlyIfFound: boolean;

  constructor({ title, body, type, cssClass, loadExtraOptions, onlyIfFound = false }: RowOptions) {
    this.Title = title;
    this.Body = body;
    this.Type = type ?? DocumentRowKind.PlainText;
    this.CssClass = cssClass ?? '';
    this.LoadExtraOptions = loadExtraOptions;
    this.OnlyIfFound = onlyIfFound;
  }

  static text(this: void, title: string, body?: string): DocumentDetailRow {
    return new DocumentDetailRow({ title, body });
  }

  static money(this: void, title: string, amount: number, currencyISO?: string): DocumentDetailRow {
    return new DocumentDetailRow({ title, body: { amount, currencyISO }, type: DocumentRowKind.Money });
  }

  static table(this: void, title: string, body: readonly DocumentDetailRow[]): DocumentDetailRow {
    return new DocumentDetailRow({ title, body, type: DocumentRowKind.Table });
  }
}
