import { computed, signal } from '@angular/core';
import { HistorySettings } from '@/core/settings';
import { AmountValue, DateUtils, capitalizeFirst, maskTail } from '@/core/utilities';
import {
  DocumentDetailRow,
  DocumentModelBase,
  DocumentRowKind,
  SignStatus,
  describeDocument,
} from '@/documents/basic';
import type { ActedDocument, AnyDocument, DocumentStatus, OperationSummary } from '@/documents';
import { ProductBaseModel, ProductType } from '@/products';
import type { DocumentSignature } from '@/signing/certificates';
import type { HistoryMergeItem } from '../merge/history-merge-item';
import type { StatementLine } from '../statements/statement-line';
import type { HistoryActionItem } from './history-action-item';
import { getOperationActions } from './operation-actions';
import { getOperationStatus, isRefusalShown } from './operation-status';

/** What a row needs of its list's selection. */
interface ItemSelection {
  readonly CountLength: number;
  has(item: TransactionHistoryItem): boolean;
  select(items: readonly TransactionHistoryItem[], selected?: boolean): void;
}

/** An operation as lists and details show it. Everything is known from the start, so that long lists stay quick. */
export class TransactionHistoryItem implements ActedDocument {
  /**
   * Recognises the operation when it is read anew, and tells apart the two sides of a transfer between own accounts,
   * which have one document. Lines of a statement may share it: not every bank gives each an id of its own.
   */
  readonly Key: string;
  readonly Id: string;
  /** The document. What only a statement knows has none. */
  readonly Model?: DocumentModelBase;
  readonly Transaction?: StatementLine;
  /** What the document's kind says of it. */
  readonly Summary: OperationSummary;

  // Money
  /** Below 0 when it leaves the company; absent when no money moves. */
  readonly Amount?: number;
  readonly MoneyAmount?: AmountValue;
  /** What arrives, when a document changes the currency. */
  readonly CreditAmount?: AmountValue;
  /** The currencies of its products, by number. */
  readonly CurrCodes: readonly string[];

  // Whose
  readonly Product?: ProductBaseModel;
  readonly ProductCorr?: ProductBaseModel;
  readonly AccId?: string;
  readonly AccNumber: string;
  /** The payer, as a document names it. */
  readonly FullName?: string;

  // The other side
  readonly ContragentName: string;
  readonly ContragentInn: string;
  readonly ContragentKpp: string;
  readonly CorrAccNumber: string;
  readonly CorrBankBik: string;
  readonly CorrBankName: string;
  readonly CorrBankCorrAccount: string;

  // What
  readonly Title: string;
  readonly Description: string;
  readonly DocDate?: Date;
  /** The day under which lists show it. */
  readonly ListDate?: Date;
  /** The day under which lists show the operation, as YYYYMMDD. */
  readonly Day: string;
  readonly DocNumber: string;
  readonly Actions: readonly HistoryActionItem[];

  // How far
  readonly Status?: DocumentStatus;
  readonly StatusCaption: string;
  readonly StatusClassCss: string;
  readonly SignStatus: string;
  readonly SignStatusCaption: string;
  /** The operation waits for a signature. */
  readonly ForSign: boolean;
  readonly DeclineInfo: string;
  readonly DeclineVisible: boolean;

  private readonly signs = signal<{ list?: readonly DocumentSignature[] } | undefined>(undefined);
  private readonly details = computed(() => this.withSignatures(this.Model?.createDetailsTable() ?? []));
  /** Asked by every row whenever the selection changes, so that only those draw themselves anew that it concerns. */
  private readonly selected = computed(() => !!this.selection?.has(this));
  private readonly selectable = computed(() => this.IsSelectable && !!this.selection?.CountLength);

  constructor(
    { Document, Transaction, Product, ProductCorr, Date: operationDate }: HistoryMergeItem,
    /** The selection of the list in which the operation stands. */
    private readonly selection?: ItemSelection,
  ) {
    const document: AnyDocument | undefined = Document;
    const other = Transaction?.Counterparty;
    const direction = document?.CorrDirection;

    this.Key = Transaction
      ? `line ${Transaction.Product?.Id} ${Transaction.Id}`
      : `${document?.DocType} ${document?.Id}`;
    this.Id = document?.Id ?? Transaction?.Id ?? '';
    this.Model = document;
    this.Transaction = Transaction;
    this.Summary = document?.createSummary() ?? {};
    const { contragentName, creditAmount, description } = this.Summary;
    const subject = document && describeDocument(document, other?.Name || undefined);

    this.Amount = Transaction?.DeltaBalance ?? subject?.money?.Amount;
    const currency = Transaction?.Currency || subject?.money?.Currency || Product?.Currency || '';
    this.MoneyAmount = this.Amount === undefined ? undefined : new AmountValue(this.Amount, currency);
    this.CreditAmount = creditAmount;
    this.CurrCodes = [Product, ProductCorr].flatMap((product) => product?.CurrencyCode || []);

    this.Product = Product;
    this.ProductCorr = ProductCorr;
    this.AccId = Product?.Id ?? document?.AccId;
    this.AccNumber = Product?.Number || document?.AccNumber || '';
    this.FullName = document?.FullName;

    const payee = document?.Contragent;
    this.ContragentName = Transaction?.Pos?.Name || other?.Name || contragentName || payee?.Fullname || '';
    const payeeAccount = direction?.CorrAccNumber ?? document?.CorrAccNumber ?? '';
    this.CorrAccNumber = other?.AccountNumber ?? payeeAccount;
    // What a line leaves out is in its document. But a fee, and money that comes back, have another party.
    const isPayee = this.CorrAccNumber === payeeAccount;
    this.ContragentInn = other?.Inn || (isPayee && payee?.Inn) || '';
    this.ContragentKpp = other?.Kpp || (isPayee && payee?.Kpp) || '';
    this.CorrBankBik = other?.BankBik || (isPayee && direction?.CorrBankBik) || '';
    this.CorrBankName = other?.BankName || (isPayee && direction?.CorrBankName) || '';
    this.CorrBankCorrAccount = other?.BankAccount || (isPayee && direction?.CorrBankCorrAccount) || '';

    this.Title = subject?.title ?? other?.Name ?? '';
    this.Description = description || Transaction?.Details || document?.Description || '';
    this.DocDate = document?.DocDate ?? operationDate;
    this.ListDate = getLastChange(document) ?? this.DocDate;
    this.Day = DateUtils.toCompactDate(this.ListDate);
    this.DocNumber = document?.DocNumber || Transaction?.DocNumber || '';
    this.Actions = getOperationActions(document, Transaction, Product);

    const status = getOperationStatus(document);
    this.Status = document?.Status?.Status;
    this.StatusCaption = capitalizeFirst(status.caption);
    this.StatusClassCss = status.cssClass;
    this.SignStatus = SignStatus[document?.Status?.SignStatus ?? -1] ?? 'unknown';
    this.SignStatusCaption = status.signCaption;
    this.ForSign = !!document?.Status?.ForSign;
    this.DeclineInfo = document?.Status?.DeclineInfo ?? '';
    this.DeclineVisible = !!document && isRefusalShown(document);
  }

  get DocModule() {
    return this.Model?.DocModule;
  }

  get DocType() {
    return this.Model?.DocType;
  }

  get IsIncoming(): boolean {
    return (this.Amount ?? 0) > 0;
  }

  /** The money has arrived, or is on its way. */
  get IsReceived(): boolean {
    return this.IsIncoming && !this.Model?.IsOrder && (!!this.Transaction || !this.Summary.isRequested);
  }

  /** The operation has been carried out, and counts in balances. */
  get Complete(): boolean {
    return !!this.Transaction || !!this.Model?.Status?.Complete;
  }

  /** The bank won't carry it out. */
  get IsDeclined(): boolean {
    return !!this.Model?.Status?.IsDeclined;
  }

  /** What the user has come for when the document waits: signing or sending it. */
  get MainAction(): HistoryActionItem | undefined {
    return this.Actions.find(({ Action }) => Action === 'sign_and_send' || Action === 'send');
  }

  /** A recalled payment has a print form. */
  get ShowGetHtmlDocument(): boolean {
    return this.Status === 'cancel' && !this.Model?.IsOrder;
  }

  /** When its document was made or, without one, its day; in ms, to be sorted by. */
  get CreationTime(): number {
    return (this.Model?.CreateStamp ?? this.DocDate)?.getTime() ?? 0;
  }

  /** "14:07": when the document was last changed. */
  get DocTime(): string | undefined {
    return this.Model?.ChangeStamp?.toTimeString().slice(0, 5);
  }

  /** "5 мая", with the year when it isn't this one. */
  get DocDateTitle(): string {
    return DateUtils.toRelativeDayTitle(this.DocDate, false);
  }

  /** "Со счёта Основной *4821". */
  get FromAccount(): string {
    const { Product, ProductCorr, Summary } = this;
    const own = this.describeAccount(nameProduct);
    const withOther =
      own && Summary.showProductCorrInfo && ProductCorr && Product?.ProductType !== ProductType.Credit;
    return withOther ? `${own} ${this.IsIncoming ? 'со счёта' : 'на счёт'} ${nameProduct(ProductCorr)}` : own;
  }

  /** "Со счёта *4821". */
  get FromAccountShort(): string {
    return this.describeAccount(({ Number }) => maskTail(Number));
  }

  /** The accounts that the money leaves and reaches. */
  get DebitAccNumber(): string {
    return this.IsIncoming ? this.CorrAccNumber : this.AccNumber;
  }

  get CreditAccNumber(): string {
    return this.IsIncoming ? this.AccNumber : this.CorrAccNumber;
  }

  /** What requests and exchange orders tell about themselves. */
  get Details(): readonly DocumentDetailRow[] {
    return this.details();
  }

  /** The document's signatures, once they are known and there are some. */
  get Sign(): readonly DocumentSignature[] | undefined {
    const list = this.signs()?.list;
    return list?.length ? list : undefined;
  }

  /** Takes the signatures; without a list the bank didn't tell them. */
  setSigns(list?: readonly DocumentSignature[]): void {
    this.signs.set({ list });
  }

  /** These rows with the signatures in the place of their loader, once the signatures are known. */
  withSignatures(rows: readonly DocumentDetailRow[]): DocumentDetailRow[] {
    const signs = this.signs();
    return rows.map((row) =>
      signs && row.Type === DocumentRowKind.Loader ? describeSignatures(row.Title, signs.list) : row,
    );
  }

  get Selected(): boolean {
    return this.selected();
  }

  set Selected(selected: boolean) {
    this.selection?.select([this], selected);
  }

  /** Requests to the bank are dealt with one by one. */
  get IsSelectable(): boolean {
    return !this.Model?.IsOrder;
  }

  /** While something is selected, every row can be. */
  get IsShowSelectCheckbox(): boolean {
    return this.selectable();
  }

  private describeAccount(name: (product: ProductBaseModel) => string): string {
    const { Product } = this;
    const directions: Partial<Record<ProductType, readonly [incoming: string, outgoing: string]>> = {
      [ProductType.Account]: ['На счёт', 'Со счёта'],
      [ProductType.Deposit]: ['На счёт', 'Со счёта'],
      [ProductType.Credit]: ['На кредит', 'С кредита'],
    };
    const direction = Product && directions[Product.ProductType]?.[this.IsIncoming ? 0 : 1];
    return direction ? `${direction} ${name(Product)}` : '';
  }
}

/** "Основной *4821", or just "*4821". The words before it say already that it is an account, or a credit. */
function nameProduct({ Title, Info, Number, ProductType: type }: ProductBaseModel): string {
  const said =
    type === ProductType.Credit ? /^кредит(\s+|$)/i : /^(расч[её]тный\s+)?сч[её]т(\s+|$)|\s+сч[её]т$/i;
  return [(Title || Info).replace(said, ''), maskTail(Number)].filter(Boolean).join(' ');
}

/** When the bank last did something with a document, where lists go by that. */
function getLastChange(document?: DocumentModelBase): Date | undefined {
  return HistorySettings.Instance.HistoryList.SortListOnlyDocDate
    ? undefined
    : (document?.ExecuteStampClient ?? document?.ChangeStampClient ?? document?.DeclineStampClient);
}

/** The row of a document's signatures; without a list the bank didn't tell them. */
export function describeSignatures(title: string, signs?: readonly DocumentSignature[]): DocumentDetailRow {
  if (!signs?.length) {
    return new DocumentDetailRow({ title, body: signs ? 'Отсутствует' : 'Не удалось загрузить' });
  }
  const rows = signs.map(
    ({ SubjectName, CreateStamp }) =>
      new DocumentDetailRow({
        title: `Подпись СКЗИ владелец ${SubjectName} от ${CreateStamp}`,
        body: 'ЭП верна',
        cssClass: 'sign_solo',
      }),
  );
  return new DocumentDetailRow({ title, body: rows, type: DocumentRowKind.Table });
}
