import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { asRecords } from '@/core/utilities';
import { DocumentIdentity, DocumentSetting, DocumentSettings } from '@/documents';
import { CacheType, DataService } from '@/user';
import { CardLockReason, CardLockRequest } from './card-lock-models';

/** Blocks and unblocks cards at once. The pages of a card file a signed claim instead. */
@Injectable({ providedIn: 'root' })
export class CardLockService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  getLockCardReasons(): Observable<CardLockReason[]> {
    const url = ProductSettings.Instance.ProductEndPoints.GetCardLockReasons;
    return this.dataService.runCached({ key: 'LOCK_CARD_REASON_LIST', type: CacheType.Public }, () =>
      readData(this.requestService.getLocked<object[]>(url)).pipe(
        map((data) => asRecords(data).map((record) => new CardLockReason(record))),
      ),
    );
  }

  /** Delivers the claim that the bank made of the request. An answer that names none is a failure. */
  toggleBlockCard(request: CardLockRequest): Observable<DocumentIdentity> {
    return this.post<object>(request, request.toDto()).pipe(
      map((saved) => {
        const claim = DocumentIdentity.fromDto(saved ?? {});
        if (!claim.Id) {
          throw ErrorModel.create('Не удалось получить ответ банка.');
        }
        return claim;
      }),
    );
  }

  getDocInfoBlockCard(request: CardLockRequest): Observable<DocumentSettings> {
    return this.post<{ docSettings?: DocumentSetting[] }>(request, {}).pipe(
      map((setup) => new DocumentSettings(setup?.docSettings)),
    );
  }

  private post<T>({ IsLocked }: CardLockRequest, body: object): Observable<T | null> {
    const { PostLockCard, PostUnlockCard } = ProductSettings.Instance.ProductEndPoints;
    return readData(this.requestService.postLocked<T | null>(IsLocked ? PostLockCard : PostUnlockCard, body));
  }
}
