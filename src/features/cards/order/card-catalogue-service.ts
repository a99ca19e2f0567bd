import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, map } from 'rxjs';
import { requestService } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';
import { DocumentFormManagerBase } from '@/documents';
import { ProductService } from '@/products';
import { BankService } from '@/user';
import { readSetup } from '../document-setup';
import { PublicDictionaries } from '../public-dictionaries';
import { CardOrderFormModel } from './card-order-form';
import { CorporateCardProgram } from './corporate-card-program';

/** The cards that a company can order, and the form manager of such an order. */
@Injectable({ providedIn: 'root' })
export class CardCatalogueService extends DocumentFormManagerBase<CardOrderFormModel> {
  protected override readonly UseDeleteOnCancel = true;

  private readonly requestService = inject(requestService);
  private readonly dictionaries = inject(PublicDictionaries);
  private readonly productService = inject(ProductService);
  private readonly bankService = inject(BankService);

  getCardsProducts(): Observable<CorporateCardProgram[]> {
    return this.dictionaries.read('prog_card_ul', 'CARDS_PROGRAM_KEY', CorporateCardProgram);
  }

  protected override fillModel(form: CardOrderFormModel): Observable<CardOrderFormModel> {
    return forkJoin([
      this.productService.getAccountList(),
      this.bankService.getBanks(),
      readSetup(this.requestService.get<object>(DocumentEndpoints.Instance.EndPoints.RequestOpenCardDocInfo)),
    ]).pipe(
      map(([accounts, branches, settings]) => form.fill(accounts, branches, settings.AgreeRulesEnabled)),
    );
  }
}
