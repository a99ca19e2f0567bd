import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { readData, requestService } from '@/core/http';
import { ApiPaths } from '@/core/settings';
import { DocumentSetup } from './document-setup';
import { TransferCommissionInfo } from './transfer-commission-info';

/** What the bank tells before a transfer from card to card. */
@Injectable({ providedIn: 'root' })
export class CardTransferService {
  private readonly requestService = inject(requestService);

  getAffordableProductsP2P(): Observable<DocumentSetup> {
    const answer = this.requestService.postLocked<object>(`${ApiPaths.ClientRestPath}p2p`, {});
    return readData(answer).pipe(map((setup) => new DocumentSetup(setup)));
  }

  getP2PTransferInfo(transfer: object): Observable<TransferCommissionInfo> {
    const answer = this.requestService.putLocked<object>(
      `${ApiPaths.ClientRestPath}p2p/transfer_info`,
      transfer,
    );
    return readData(answer).pipe(map((info) => new TransferCommissionInfo(info)));
  }
}
