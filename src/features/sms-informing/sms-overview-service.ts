import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, of, switchMap, tap } from 'rxjs';
import { DocumentIdentity, RoutedDocument } from '@/documents';
import { DocumentListQuery, HistoryService } from '@/history';
import { AccountModel, ProductService, ProductType, SwitchState } from '@/products';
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
  /** The ids of the claims that had ended at the last look. */
  private endedClaims = '';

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

  private hasOpenRequests(): Observable<boolean> {
    const query = new DocumentListQuery(clientRequests, DateRange.getLastYear());
    return this.historyService.getDocuments(query.toDto()).pipe(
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
      .map(({ Id }) => Id)
      .join();
    if (ended !== this.endedClaims) {
      this.productService.updateProduct(ProductType.Account);
    }
    this.endedClaims = ended;
  }
}
