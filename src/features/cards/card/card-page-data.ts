import { inject } from '@angular/core';
import { map } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { CardViewModel } from '@/products';
import { CompanyData } from '@/user';
import { CardService } from '../card-service';

/** Loads the card that the address names as `:cardId`; nothing when the company has no such one. */
export function cardPageData(): CompanyData<CardViewModel | undefined> {
  const cardService = inject(CardService);
  const id = routeParameters().params['cardId'] ?? '';
  return new CompanyData({
    load: () => cardService.getCard(id).pipe(map((card) => card && new CardViewModel(card))),
    reloadOn: cardService.onCardChange(),
  });
}
