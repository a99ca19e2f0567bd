import { Injectable, inject } from '@angular/core';
import { Observable, map, of } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { asRecords } from '@/core/utilities';
import { DocumentSetting } from '@/documents';
import { CardModel, ProductListOptions, ProductService, ProductType } from '@/products';

/** The company's cards. */
@Injectable({ providedIn: 'root' })
export class CardService {
  private readonly requestService = inject(requestService);
  private readonly productService = inject(ProductService);

  /** Each is tied to its account. */
  getCardList(options?: ProductListOptions): Observable<readonly CardModel[]> {
    return this.productService.getList(options).pipe(map(({ Cards }) => Cards));
  }

  /** Nothing when the company has no such card. With `refresh` the bank is asked anew. */
  getCard(id: string, refresh = false): Observable<CardModel | undefined> {
    if (refresh) {
      this.updateCard();
    }
    return this.productService.findProduct(ProductType.Card, id);
  }

  /** For forms, which can't stand without their card. */
  requireCard(id: string, refresh = false): Observable<CardModel> {
    return this.getCard(id, refresh).pipe(
      map((card) => {
        if (!card) {
          throw ErrorModel.notFound('Карта не найдена');
        }
        return card;
      }),
    );
  }

  onCardChange(): Observable<unknown> {
    return this.productService.onCardChange();
  }

  /** Makes every page that shows cards load them again. */
  updateCard(): void {
    this.productService.updateProduct(ProductType.Card);
  }

  getCardBlockSetup(): Observable<DocumentSetting[]> {
    const url = ProductSettings.Instance.ProductEndPoints.GetCardBlockSetup;
    return url
      ? readData(this.requestService.getLocked<DocumentSetting[]>(url)).pipe(map((data) => asRecords(data)))
      : of([]);
  }
}
