import { Injectable, inject, linkedSignal } from '@angular/core';
import type { Observable } from 'rxjs';
import { DocumentIdentity } from '@/documents';
import type { DocumentType } from '@/documents';
import { DataService } from '@/user';
import { getDefaultHistoryDateRange } from '../history-defaults';
import { HistoryService } from '../history-service';
import type { DocumentListModel } from '../merge/document-list-model';

const depositClaim: DocumentType = 'request_open_contr';

/** Remembers whether the company has asked the bank to open a deposit. */
@Injectable({ providedIn: 'root' })
export class DepositHistoryService {
  private readonly historyService = inject(HistoryService);
  private readonly dataService = inject(DataService);
  private readonly hasDepositClaims = linkedSignal({
    source: () => this.dataService.getPersonalKey(),
    computation: () => false,
  });

  setClaims(kind: DocumentType, hasSome: boolean): void {
    if (kind === depositClaim) {
      this.hasDepositClaims.set(hasSome);
    }
  }

  /** Unknown of any other kind. Templates and effects follow it. */
  getClaims(kind: DocumentType): boolean | undefined {
    return kind === depositClaim ? this.hasDepositClaims() : undefined;
  }

  /** The requests of a kind over a period, or over the last month. */
  checkHasHistory(kind: DocumentType, range = getDefaultHistoryDateRange()): Observable<DocumentListModel> {
    return this.historyService.getDocumentList(new DocumentIdentity('qorsaul', kind), range);
  }
}
