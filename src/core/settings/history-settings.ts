/*
 * Describes what the bank's settings can change in the operation history: request limits, server
 * paths, filters and the actions offered on an entry. Loading the module registers one holder for
 * the `history` section, which takes the layers applied before it and then every later one. Each
 * group picks its own subsection by key, and each option decides by its own rule whether a given
 * value replaces the current one. Groups are changed in place, so a reader that keeps one sees
 * later layers too.
 */
import type { ActionOptions } from './action-options';
import { ApiPaths, clientPath, optionalClientPath } from './api-paths';
import { flag, group, merged, number, option, options, present, reading, settings, truthy } from './options';

/**
 * A property's name with its first letter lowered is also its key in the settings, so renaming one
 * changes what is read. The rules differ: `UsePaymentByCredit` accepts only true, so a later layer
 * can't switch it off, while a `flag` goes both ways. Lists may come as text: "a, b" becomes ['a',
 * 'b'], and an empty text leaves `DocumentTypes` as it was but empties `DocumnetEndStatuses`. A
 * limit of 50 is read as "50"; given as the text "50" it is ignored.
 */
export class HistoryBasicOptions extends options({
  UsePaymentByCredit: option(false, (given) => given === true),
  /** The kinds of documents that are listed. */
  DocumentTypes: truthy<readonly string[]>(['doc_platpor']),
  OrderTypes: truthy<readonly string[]>([]),
  /** As text, ready to be sent; empty for no limit. */
  LimitDocumentsInRequest: reading(number(0), (limit) => (limit ? String(limit) : '')),
  /** A long period is asked for in pieces of so many days. */
  PeriodSplit: flag(),
  PeriodOfDays: number(31),
  PeriodQueuing: flag(),
  /** Once a document has one of these statuses, it isn't watched any longer. */
  DocumnetEndStatuses: present<readonly string[]>(['end', 'decline', 'cancel', 'accepted', 'send']),
  CheckStatementBeforeDownload: flag(),
  IsShowPrintLoadingModal: flag(),
  UseStatementSetup: flag(),
  DocumentChangeInCache: flag(),
}) {
  /**
   * Compares the whole text, case included, with the current `OrderTypes`, so the answer can
   * change once a later layer replaces that list.
   */
  checkOnOrder(kind: string): boolean {
    return this.OrderTypes.includes(kind);
  }
}

/**
 * Each path has a key of its own even where two begin alike, as `GetStatementsOffline` and
 * `GetStatementsOnline` do, so a layer can move one and leave the other. A print prefix, once set,
 * can be replaced but not cleared, because `truthy` ignores an empty text; `Version1C` can be
 * cleared.
 */
const paths = options({
  GetStatements: clientPath(truthy('account/statement')),
  GetPlatPorStatementById: clientPath(truthy('statement/offline/getplatpordata_by_stmline')),
  GetStatementsCreateRequest: clientPath(truthy('statement/offline/ul_request_stmt')),
  GetStatementsOffline: clientPath(truthy('statement/offline/ul_get_stmt')),
  GetStatementsOnline: clientPath(truthy('statement/offline/ul_get_stmt')),
  GetStatementsOnline1C: clientPath('statement/offline/ul_get_stmt_1c'),
  GetStatementsOnline1CV2: optionalClientPath(),
  GetStatementSetup: clientPath('statement/offline/ul_get_stmt/info/setup'),
  GetStatementsAsDoc: clientPath(truthy('print/stm_docx')),
  GetStatementsAsPdf: clientPath(truthy('print/stm_pdf')),
  GetLastStatements: clientPath(truthy('statement/operation/last')),
  GetLatestDocuments: clientPath(truthy('last_documents')),
  GetDocumentList: clientPath(truthy('document/fordates')),
  GetDocumentVisualList: clientPath(truthy('document/visual/list')),
  GetDocumentListWithAction: clientPath(truthy('document/visual/fordates')),
  GetHistoryListWhithFilter: clientPath(truthy('last_documents/doc_types')),
  GetHistoryListWhithFilterVisual: clientPath(truthy('last_documents/doc_types/visual')),
  GetHistoryDocsWithAdditionalFilter: clientPath(truthy('document/fordates_filter')),
  GetSendOnEmail: clientPath('print_form/send/email'),
  GetPrintDoc: clientPath('print/docx'),
  GetPrintPdf: clientPath('print/pdf'),
  Version1C: present(''),
  StatementsPrintCustomPrefix: truthy(''),
});

export class HistoryEndpoints extends paths {
  /** Where a statement is printed; the format's code follows. */
  StatementsPrint(customPrefix: boolean, zipped: boolean): string {
    // The prefix counts only when the caller asks for it and the settings name one; otherwise the
    // plain path is used. The slash is added here, so the setting is written without it.
    const prefix =
      customPrefix && this.StatementsPrintCustomPrefix ? `${this.StatementsPrintCustomPrefix}/` : '';
    // With the prefix "abc" and `zipped` set, `ClientRestPath` is followed by
    // "abc/print/zip/stm_"; with neither, by "print/stm_". No slash is put after `ClientRestPath`.
    return `${ApiPaths.ClientRestPath}${prefix}print/${zipped ? 'zip/' : ''}stm_`;
  }
}

/**
 * Describes entries that come straight from the settings; nothing checks them against this shape
 * when they are taken.
 */
interface Choice {
  Name: string;
  /** None for the choice that lets everything through. */
  Value?: string | null;
}

/**
 * `filterItemName` is replaced as a whole, not merged: a layer that gives only { title: true }
 * leaves a search with the title alone, so a layer must repeat every field it wants to keep. The
 * options without a first value read as undefined until a layer sets them, and a text given for
 * them isn't split into a list.
 */
export class HistoryFilterOptions extends options({
  /** The periods that the filter offers; without them the usual ones, counted anew at each opening. */
  defaultRanges: present<readonly { name: string; value: { start: Date; end: Date } }[]>(),
  /** The period that a statement's form begins with; without it the month before, counted when the form opens. */
  presetRange: truthy<{ From?: Date | string; To?: Date | string }>(),
  printTypes: truthy<readonly string[]>(['pdf', 'docx', '1C', 'rtf', 'csv', 'txt']),
  /** The fields of an operation that a search looks into. The payer's name and INN would match every payment. */
  filterItemName: truthy<Readonly<Record<string, boolean>>>({
    title: true,
    fullName: false,
    description: true,
    contragentInn: true,
    inn: false,
    contragentName: true,
    productAlias: true,
    productCorrAlias: true,
    name: true,
    docInfo: true,
  }),
  useFilterBar: present(false),
  /** A day starts open while fewer operations than this stand above it. */
  minOperationsForOpenGroup: number(5),
  selectStatusOperation: present<readonly Choice[]>(),
  selectPositiveOperation: present<readonly Choice[]>(),
  useFirstValueAsDefault: present(false),
  baseAmountCurrency: present('RUB'),
}) {}

/**
 * Both maps merge by action name, one level deep. A layer with { copy: { title: 'X', enabled: true
 * } } replaces that entry and keeps the others, but { copy: { enabled: true } } would drop its
 * title, so an entry has to be given complete. To withdraw an action, give it again with `enabled`
 * false; leaving it out changes nothing. The maps are independent: a change to `print` for
 * documents doesn't reach orders.
 */
export class HistoryListSettings extends options({
  DocumentActions: merged<ActionOptions>({
    create_template: { title: 'Создать шаблон', enabled: true },
    delete: { title: 'Удалить', enabled: true },
    sign_on_client: { title: 'Подписать', enabled: true },
    create: { title: 'Повторить операцию', enabled: true },
    update_template: { title: 'Редактировать шаблон', enabled: true },
    print: { title: 'Печать', enabled: true },
    print_form: { title: 'Печать', enabled: true },
    delete_sign: { title: 'Удалить подпись', enabled: true },
    view: { title: 'Просмотр', enabled: false },
    import: { title: 'Импортировать', enabled: false },
    copy: { title: 'Создать с копированием', enabled: false },
    resendToBank: { title: 'Отправить повторно', enabled: false },
    control: { title: 'Изменить', enabled: false },
    save_draft: { title: 'Сохранить как черновик', enabled: false },
    update: { title: 'Редактировать', enabled: true },
    sign_and_send: { title: 'Подписать и отправить', enabled: false },
    send: { title: 'Отправить', enabled: true },
    sign_list: { title: 'Показать подписи', enabled: false },
    show_ledger: { title: 'Движение средств', enabled: false },
    upload_signed_doc: { title: 'Выгрузить подписанный документ', enabled: false },
    forSendToBank: { title: 'Немедленная отправка в Банк', enabled: false },
    change_status: { title: 'Изменить статус документа', enabled: false },
    show_receipt: { title: 'Квитанция', enabled: true },
    create_opposite: { title: 'Платёж контрагенту', enabled: true },
    request_cancel: { title: 'Отменить операцию', enabled: true },
    pay_control_offline: { title: 'Отправить оффлайн', enabled: true },
    pay_control_online: { title: 'Отправить онлайн', enabled: true },
    create_without_doc: { title: 'Повторить операцию', enabled: true },
    create_template_without_doc: { title: 'Создать шаблон', enabled: true },
    download_pdf: { title: 'Скачать в .pdf', enabled: true },
    download_word: { title: 'Скачать в Word', enabled: true },
    download: { title: 'Скачать', enabled: true },
    open: { title: 'Открыть', enabled: true },
  }),
  OrderActions: merged<ActionOptions>({
    delete: { title: 'Удалить', enabled: true },
    sign_on_client: { title: 'Подписать', enabled: true },
    create: { title: 'Повторить операцию', enabled: true },
    print: { title: 'Печать', enabled: true },
    print_form: { title: 'Печать', enabled: true },
    delete_sign: { title: 'Удалить подпись', enabled: true },
    copy: { title: 'Создать с копированием', enabled: false },
    control: { title: 'Изменить', enabled: false },
    update: { title: 'Редактировать', enabled: true },
    sign_and_send: { title: 'Подписать и отправить', enabled: false },
    send: { title: 'Отправить', enabled: true },
  }),
  OnSendAfterSign: flag(),
  OnMergeItemsUseId: flag(),
  AddCreateActionForSpecificLineKind: flag(),
  SortListOnlyDocDate: flag(),
  /** How many days into the future the history's first period reaches. */
  DayCountFuturePayments: present<number>(),
}) {}

/**
 * `Basic` and `Claims` share a class but not their values: { history: { basic: { periodOfDays: 10
 * } } } makes the first 10 and leaves the second at 31. The keys given to `group` are the ones
 * that layers use, so the filter's options are found under `historyFilter`.
 */
export const HistorySettings = settings('history', {
  Basic: group('basic', HistoryBasicOptions),
  Claims: group('claims', HistoryBasicOptions),
  EndPoints: group('endpoints', HistoryEndpoints),
  historyFilterOptions: group('historyFilter', HistoryFilterOptions),
  HistoryList: group('historyList', HistoryListSettings),
});

/** The kinds of payments, as pictures and routes name them. */
export const PaymentKindRoute = {
  CreditTo: 'credit-to',
  CreditFrom: 'credit-from',
  DepositTo: 'deposit-to',
  DepositFrom: 'deposit-from',
  AccountTo: 'account-to',
  AccountFrom: 'account-from',
  CardTo: 'card-to',
  CardFrom: 'card-from',
  PaySelfFree: 'pay-self-free',
  P2P: 'p2p',
  BonusAccount: 'bonus-account',
} as const;
