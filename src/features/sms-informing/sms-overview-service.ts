import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, of, switchMap, tap } from 'rxjs';
import { ifItComesSoon } from '@/core/utilities';
import { DocumentIdentity, RoutedDocument } from '@/documents';
import { DocumentListQuery, HistoryService } from '@/history';
import { AccountModel, ProductService, ProductType, SwitchState } from '@/products';
import { ClientRequestDocument } from '@/requests';
import { DateRange } from '@/ui/forms';
import { SettingNotificationContainer } from './setting-notification-container';

export const clientRequests = new DocumentIdentity('qorsaul_req', 'client_request');

export interface SmsOverview {
  /** The accounts on which the bank offers the service. */
  readonly accounts: readonly AccountModel[];
  /** No account has it, and no claim is on its way. */
  readonly noConnectedSms: boolean;
}

/** Finds out how SMS informing stands for the active company. */
@Injectable({ providedIn: 'root' })
export class SmsOverviewService {
  private readonly historyService = inject(HistoryService);
  private readonly productService = inject(ProductService);
  private readonly claimed = inject(SettingNotificationContainer);
  /** The ids of the claims that had ended at the last look, if there was one. */
  private endedClaims?: readonly string[];

  load(): Observable<SmsOverview> {
    return this.hasOpenRequests().pipe(
      switchMap((isPending) =>
        this.productService.getAccountList().pipe(
          map((all) => all.filter(({ SmsInformCheck }) => SmsInformCheck)),
          map((accounts) => {
            const isOff = accounts.every(({ SmsInformOn }) => SmsInformOn === SwitchState.Off);
            const noConnectedSms = !accounts.length || (isOff && !isPending && !this.claimed.existRequest());
            if (!isPending) {
              this.claimed.reset();
            }
            return { accounts, noConnectedSms };
          }),
        ),
      ),
    );
  }

  /**
   * Whether there is another claim about this account, perhaps a colleague's, that the known phones don't follow yet: it is
   * signed and may still be sent, the bank considers it, or has carried it out since the last look. Nothing when the bank
   * doesn't soon say so.
   */
  hasOtherClaim(accountNumber: string, ownId?: string): Observable<boolean | undefined> {
    // Without a look, the page has only just read the phones.
    const isNew = ({ Id = '', Status }: RoutedDocument) =>
      Id !== ownId &&
      (Status?.IsUnsent
        ? !!Status.SignStatus
        : Status?.IsTaken && (!Status.IsEnd || this.endedClaims?.includes(Id) === false));
    return ifItComesSoon(this.readRequests()).pipe(
      map((requests) => requests?.some((request) => isNew(request) && isAbout(request, accountNumber))),
    );
  }

  private readRequests(): Observable<RoutedDocument[]> {
    const query = new DocumentListQuery(clientRequests, DateRange.getLastYear());
    return this.historyService.getDocuments(query.toDto());
  }

  private hasOpenRequests(): Observable<boolean> {
    return this.readRequests().pipe(
      tap((requests) => this.followEndedClaims(requests)),
      map((requests) => requests.some(({ Status }) => !Status?.IsEnd)),
      // On a failure, assume that there are some: the accounts show, and the history below them tells of the failure.
      catchError(() => of(true)),
    );
  }

  /**
   * A claim that the bank has carried out makes the known accounts old, also a colleague's. Whoever adds a phone sends all
   * of them: one that isn't known would be lost.
   */
  private followEndedClaims(requests: readonly RoutedDocument[]): void {
    const ended = requests
      .filter(({ TypeCode, Status }) => TypeCode === 'reqACCsms' && Status?.IsEnd)
      .map(({ Id = '' }) => Id);
    if (ended.join() !== (this.endedClaims ?? []).join()) {
      this.productService.updateProduct(ProductType.Account);
    }
    this.endedClaims = ended;
  }
}

function isAbout(request: RoutedDocument, accountNumber: string): boolean {
  return (
    request instanceof ClientRequestDocument &&
    request.TypeCode === 'reqACCsms' &&
    request.ParamValues.some(({ key, value }) => key === 'Account' && value === accountNumber)
  );
}
