import { Injectable, inject } from '@angular/core';
import {
  AsyncSubject,
  Observable,
  asapScheduler,
  catchError,
  defer,
  forkJoin,
  map,
  of,
  share,
  subscribeOn,
  switchMap,
  throwError,
} from 'rxjs';
import { ErrorModel, readData, readRemarkedData, requestService } from '@/core/http';
import { HistorySettings } from '@/core/settings';
import { DateUtils, ServerRecord, asRecords, escapeHtml, uniqueBy } from '@/core/utilities';
import { ProductService } from '@/products';
import type { ProductBaseModel } from '@/products';
import { ModalService } from '@/ui/dialogs';
import type { DateRange } from '@/ui/forms';
import { CacheType, DataService } from '@/user';
import { AccountStatement } from './account-statement';
import { StatementLine } from './statement-line';
import {
  StatementRequestModel,
  getBookkeepingUrl,
  getPrintUrl,
  getStatementParams,
  hasStatementAddress,
  isBookkeepingFormat,
} from './statement-request';

interface StatementAnswer {
  errorText?: string;
  statementAnswer?: object | object[];
}

/** A rule of the bank for statements, such as "DOC_DATE_DEPTH": how many days back they reach. */
export interface StatementSetupEntry {
  readonly name: string;
  readonly value: readonly string[];
}

/** What moved on the company's accounts: to be shown, and as files. */
@Injectable({ providedIn: 'root' })
export class StatementService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);
  private readonly productService = inject(ProductService);
  private readonly modalService = inject(ModalService);

  /**
   * The statements of products over a period, those that aren't known in one question. A card has its account's number
   * and statement: beside its account it gets none. Fails when the bank gives none; one that is missing among others has
   * an error text.
   */
  getStatementsForProducts(
    products: readonly ProductBaseModel[],
    range: DateRange,
    reload = false,
  ): Observable<AccountStatement[]> {
    if (!products.length || isAhead(range)) {
      return of([]);
    }
    const missing: ProductBaseModel[] = [];
    const answer = defer(() => this.askForStatements(missing, range)).pipe(
      // The cache names the missing ones first.
      subscribeOn(asapScheduler),
      share({ connector: () => new AsyncSubject(), resetOnComplete: false, resetOnRefCountZero: false }),
    );
    return forkJoin(
      uniqueBy(products, ({ Id, Number }) => Number || Id).map((product) => {
        const key = `STATEMENT_LIST_KEY_${product.Id}_${range}`;
        if (reload) {
          this.dataService.removeByKey(key);
        }
        return this.dataService
          .runCached({ key, type: CacheType.Personal, tags: DataService.BALANCE_TAG }, () => {
            missing.push(product);
            return answer.pipe(
              map((read) => read(product)),
              switchMap((statement) => (statement.ErrorText ? throwError(() => statement) : of(statement))),
            );
          })
          .pipe(
            catchError((failure: unknown) =>
              failure instanceof AccountStatement ? of(failure) : throwError(() => failure),
            ),
          );
      }),
    );
  }

  /** The statement of one account; none for a period that is still to come. */
  getStatements(accountId: string, range: DateRange): Observable<AccountStatement | undefined> {
    return this.productService.getProductById(accountId).pipe(
      switchMap((product) =>
        product
          ? this.getStatementsForProducts([product], range)
          : throwError(() => ErrorModel.create('Счет не найден')),
      ),
      map(([statement]) => statement),
    );
  }

  getStatementsById(
    lineId: string,
    accountId: string,
    range: DateRange,
  ): Observable<StatementLine | undefined> {
    return this.getStatements(accountId, range).pipe(
      map((statement) => statement?.Transactions.find(({ Id }) => Id === lineId)),
    );
  }

  /** A line whose statement isn't at hand. */
  getStatementLineById(lineId: string): Observable<StatementLine> {
    const url = HistorySettings.Instance.EndPoints.GetPlatPorStatementById;
    return readData(this.requestService.get<object>(url, { params: { stm_line_id: lineId } })).pipe(
      map((record) => StatementLine.fromSingleLine(record)),
    );
  }

  /** None where the bank keeps no such rules. */
  getStatementSetup(): Observable<StatementSetupEntry[]> {
    const { Basic, EndPoints } = HistorySettings.Instance;
    if (!Basic.UseStatementSetup) {
      return of([]);
    }
    return readData(this.requestService.getLocked<object[]>(EndPoints.GetStatementSetup)).pipe(
      map((records) =>
        asRecords(records)
          .map((record) => new ServerRecord(record))
          .map((sent) => ({ name: sent.text('name'), value: sent.textList('value') })),
      ),
    );
  }

  /** Gives the address of a file back, or fails with the bank's refusal where the bank wants to be asked first. */
  checkStatementBeforeDownload(url: string): Observable<string> {
    return HistorySettings.Instance.Basic.CheckStatementBeforeDownload
      ? readData(this.requestService.get<Blob>(url, { responseType: 'blob' })).pipe(map(() => url))
      : of(url);
  }

  /** An address under which the web view can show a file of the bank. The caller revokes it. */
  getBlobUrl(url: string): Observable<string> {
    return readData(this.requestService.getLocked<Blob>(url, { responseType: 'blob' })).pipe(
      map((file) => URL.createObjectURL(file)),
    );
  }

  /**
   * The address of a statement's file. Fails with what the user has to know when there is none; of accounts that are
   * missing in the file they hear beside it.
   */
  printStatements(request: StatementRequestModel): Observable<string> {
    const { Products, DateRange: range, PrintType } = request;
    if (!hasStatementAddress(PrintType)) {
      return throwError(() => ErrorModel.create('Выписка в этом формате недоступна'));
    }
    if (isBookkeepingFormat(PrintType)) {
      return of(getBookkeepingUrl(request));
    }
    // The bank prints the statements as it made them last: of today's there may be newer ones.
    return this.getStatementsForProducts(Products, range, true).pipe(
      map((statements) => {
        const ids = statements.map(({ Id }) => Id).filter(Boolean);
        const missing = statements.filter(({ Id }) => !Id);
        const reason = missing.find(({ ErrorText }) => ErrorText)?.ErrorText;
        if (!ids.length) {
          throw ErrorModel.create(reason ?? 'Выписка за указанный период отсутствует');
        }
        if (missing.length) {
          this.modalService.showAttention(describeMissing(missing, reason));
        }
        return getPrintUrl(ids, request);
      }),
    );
  }

  /** The answer as a function that gives each product its statement. */
  private askForStatements(
    products: readonly ProductBaseModel[],
    range: DateRange,
  ): Observable<(product: ProductBaseModel) => AccountStatement> {
    const params = getStatementParams(products, range);
    return readRemarkedData(
      this.requestService.get<StatementAnswer | null>(
        HistorySettings.Instance.EndPoints.GetStatementsOnline,
        { params },
      ),
    ).pipe(
      map((answer) => {
        if (answer?.errorText && !answer.statementAnswer) {
          throw ErrorModel.create(answer.errorText);
        }
        const records = new Map(
          asRecords(answer?.statementAnswer).map((record) => [
            new ServerRecord(record).text('head_account_number'),
            record,
          ]),
        );
        const { errorText } = answer ?? {};
        return (product) =>
          AccountStatement.fromDto(product, records.get(product.Number), { errorText, dateRange: range });
      }),
    );
  }
}

function describeMissing(statements: readonly AccountStatement[], reason = ''): string {
  const names = statements.map(({ Product: { Number, Title } }) => `${Title} *${Number.slice(-4)}`);
  return escapeHtml(`В файле не хватает: ${names.join(', ')}. ${reason}`.trim());
}

/** Nothing has moved there yet: the bank isn't asked. West of Moscow its day begins before the phone's. */
function isAhead({ From }: DateRange): boolean {
  const bankDay = new Date().toLocaleDateString('sv', { timeZone: 'Europe/Moscow' });
  return !!From && From > new Date() && DateUtils.toIsoDate(From) > bankDay;
}
