import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, of } from 'rxjs';
import { DocumentFormManagerBase } from '@/documents';
import { CardService } from '../card-service';
import { CardClaimFormModel } from './card-claim-form';

/** Stands in for a setup that didn't come: a lost card can't wait for it, and a consent too many does no harm. */
const cautiousSetup = [{ name: 'AGREE_RULES/ENABLED', value: '1' }];

/** Fills and sends the claims to block and to unblock a card. */
@Injectable({ providedIn: 'root' })
export class CardClaimFormManager extends DocumentFormManagerBase<CardClaimFormModel> {
  protected override readonly UseDeleteOnCancel = true;

  private readonly cardService = inject(CardService);

  protected override fillModel(form: CardClaimFormModel): Observable<CardClaimFormModel> {
    return this.cardService.getCardBlockSetup().pipe(
      catchError(() => of(cautiousSetup)),
      map((setup) => form.applySetup(setup)),
    );
  }
}
