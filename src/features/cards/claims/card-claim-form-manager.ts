import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { DocumentFormManagerBase } from '@/documents';
import { CardService } from '../card-service';
import { CardClaimFormModel } from './card-claim-form';

@Injectable({ providedIn: 'root' })
export class CardClaimFormManager extends DocumentFormManagerBase<CardClaimFormModel> {
  protected override readonly UseDeleteOnCancel = true;

  private readonly cardService = inject(CardService);

  protected override fillModel(form: CardClaimFormModel): Observable<CardClaimFormModel> {
    return this.cardService.getCardBlockSetup().pipe(map((setup) => form.applySetup(setup)));
  }
}
