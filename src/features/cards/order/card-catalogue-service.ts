import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, map } from 'rxjs';
import { ErrorModel, requestService } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';
import { DocumentFormManagerBase } from '@/documents';
import { AccountModel, ProductService, ProductType } from '@/products';
import { BankService } from '@/user';
import { readSetup } from '../document-setup';
import type { CardLimitModel } from '../limits/card-limit-models';
import { DocumentCardLimitService } from '../limits/card-limit-service';
import { PublicDictionaries } from '../public-dictionaries';
import { CardOrderFormModel } from './card-order-form';
import { CorporateCardProgram } from './corporate-card-program';

/** The cards that a company can order, and the form manager of such an order. */
@Injectable({ providedIn: 'root' })
export class CardCatalogueService extends DocumentFormManagerBase<CardOrderFormModel> {
  protected override readonly UseDeleteOnCancel = true;
  protected override readonly needsAllFiles = true;

  private readonly requestService = inject(requestService);
  private readonly dictionaries = inject(PublicDictionaries);
  private readonly limitService = inject(DocumentCardLimitService);
  private readonly productService = inject(ProductService);
  private readonly bankService = inject(BankService);

  getCardsProducts(): Observable<CorporateCardProgram[]> {
    return this.dictionaries.read('prog_card_ul', 'CARDS_PROGRAM_KEY', CorporateCardProgram);
  }

  getCardLimitsTypes(): Observable<CardLimitModel[]> {
    return this.limitService.getKindLimits();
  }

  protected override fillModel(form: CardOrderFormModel): Observable<CardOrderFormModel> {
    return forkJoin([
      this.getAccounts(),
      this.bankService.getBanks(),
      readSetup(this.requestService.get<object>(DocumentEndpoints.Instance.EndPoints.RequestOpenCardDocInfo)),
    ]).pipe(
      map(([accounts, branches, settings]) => form.fill(accounts, branches, settings.AgreeRulesEnabled)),
    );
  }

  /** A list that didn't come is a failure, not a company without accounts. */
  private getAccounts(): Observable<readonly AccountModel[]> {
    return this.productService.getList().pipe(
      map((list) => {
        if (list.lacks(ProductType.Account)) {
          throw ErrorModel.create('Не удалось загрузить счета');
        }
        return list.Accounts;
      }),
    );
  }
}
