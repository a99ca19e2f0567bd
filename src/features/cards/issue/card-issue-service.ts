/*
 * Fetches the card programs and sends the requests to issue a card. The list goes through a cache
 * under one key, and the search by id works on that same list, so it has no request of its own.
 * Both kinds of order share `post`, which turns the bank's answer into an `OperationResult`.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { OperationResult, readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { ImageService } from '@/products';
import { CacheType, DataService } from '@/user';
import { CardProduct } from './card-product';

/** The card programs on offer, and the requests to issue a card of one. */
@Injectable({ providedIn: 'root' })
export class CardIssueService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);
  private readonly images = inject(ImageService);

  getProgCard(): Observable<CardProduct[]> {
    const url = ProductSettings.Instance.ProductEndPoints.GetProgCard;
    return this.dataService.runCached({ key: 'PROG_CARD_LIST', type: CacheType.Public }, () =>
      readData(this.requestService.getLocked<object[]>(url)).pipe(
        map((data) => {
          const products = CardProduct.prepareData(data);
          // The picture depends on the card's type and not on the bank's record, so it is set
          // after the products are built. Done inside the cached work, it reaches
          // `getProgCardById` as well.
          for (const product of products) {
            product.ImageSrc = this.images.setSrcTypeCaptionCard(product.CardTypeCaption);
          }
          return products;
        }),
      ),
    );
  }

  /** Nothing when the bank offers no such program. */
  getProgCardById(id: string): Observable<CardProduct | undefined> {
    // Ids are compared as text, so pass '71' and not a number.
    return this.getProgCard().pipe(map((products) => products.find(({ Id }) => Id === id)));
  }

  requestOpenCard(body: object): Observable<OperationResult<object>> {
    return this.post(ProductSettings.Instance.ProductEndPoints.RequestOpenCard, body);
  }

  requestOpenAdditCard(body: object): Observable<OperationResult<object>> {
    return this.post(ProductSettings.Instance.ProductEndPoints.RequestOpenAdditCard, body);
  }

  private post(url: string, body: object): Observable<OperationResult<object>> {
    return this.requestService.post<object>(url, body).pipe(map(OperationResult.handleResponse));
  }
}
