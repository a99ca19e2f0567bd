import { Injectable, inject } from '@angular/core';
import { AsyncSubject, Observable, asapScheduler, defer, forkJoin, map, of, share, subscribeOn } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { HistorySettings } from '@/core/settings';
import { ServerRecord, asList } from '@/core/utilities';
import type { ProductBaseModel } from '@/products';
import type { DateRange } from '@/ui/forms';
import { CacheType, DataService } from '@/user';
import { AccountStatement } from './account-statement';
import {
  StatementRequestModel,
  getBookkeepingUrl,
  getPrintUrl,
  getStatementParams,
  isBookkeepingFormat,
} from './statement-request';

interface StatementAnswer {
  errorText?: string;
  statementAnswer?: object | object[];
}

/** What moved on the company's accounts: to be shown, and as files. */
@Injectable({ providedIn: 'root' })
export class StatementService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  /** The statements of products over a period, those that aren't known in one question. Fails when the bank does. */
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
      products.map((product) => {
        const key = `STATEMENT_LIST_KEY_${product.Id}_${range}`;
        if (reload) {
          this.dataService.removeByKey(key);
        }
        return this.dataService.runCached(
          { key, type: CacheType.Personal, tags: DataService.BALANCE_TAG },
          () => {
            missing.push(product);
            return answer.pipe(map((read) => read(product)));
          },
        );
      }),
    );
  }

  /** The address of a statement's file. Fails with what the user has to know when there is none. */
  printStatements(request: StatementRequestModel): Observable<string> {
    const { Products, DateRange: range, PrintType, PrintMode } = request;
    if (isBookkeepingFormat(PrintType)) {
      return of(getBookkeepingUrl(request));
    }
    // The bank prints the statements as it made them last: of today's there may be newer ones.
    return this.getStatementsForProducts(Products, range, true).pipe(
      map((statements) => {
        const ids = statements.map(({ Id }) => Id).filter(Boolean);
        if (!ids.length) {
          const reason = statements.find(({ ErrorText }) => ErrorText)?.ErrorText;
          throw ErrorModel.create(reason ?? 'Выписка за указанный период отсутствует');
        }
        return getPrintUrl(ids, PrintType, PrintMode);
      }),
    );
  }

  /** The answer as a function that gives each product its statement. */
  private askForStatements(
    products: readonly ProductBaseModel[],
    range: DateRange,
  ): Observable<(product: ProductBaseModel) => AccountStatement> {
    const params = getStatementParams(products, range);
    return readData(
      this.requestService.get<StatementAnswer | null>(
        HistorySettings.Instance.EndPoints.GetStatementsOnline,
        { params },
      ),
    ).pipe(
      map((answer) => {
        const records = new Map<ProductBaseModel | undefined, object>();
        for (const record of asList(answer?.statementAnswer)) {
          const number = new ServerRecord(record).text('head_account_number');
          // A card has its account's number, and comes after it.
          records.set(
            products.find((product) => product.Number === number),
            record,
          );
        }
        return (product) => AccountStatement.fromDto(product, records.get(product), answer?.errorText);
      }),
    );
  }
}

/** Nothing has moved there yet: the bank isn't asked. */
function isAhead({ From }: DateRange): boolean {
  return !!From && From > new Date();
}
