/*
 * Collects the five sources a limits form is built from and hands them over in one go. The
 * dictionaries translate the codes in the card's limits, so the form can't build its rows until
 * all of them are there.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, map } from 'rxjs';
import { readData, requestService } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import { DocumentFormManagerBase } from '@/documents';
import { readSetup } from '../document-setup';
import { PublicDictionaries } from '../public-dictionaries';
import { CardLimitDictionaryItem, CardLimitInfo, CardLimitModel } from './card-limit-models';
import { CardLimitsFormModel } from './card-limits-form';

/** Fills the form of a card's limits, and sends the change from the row and the dialog alike. */
@Injectable({ providedIn: 'root' })
export class DocumentCardsService extends DocumentFormManagerBase<CardLimitsFormModel> {
  protected override readonly UseDeleteOnCancel = true;

  private readonly requestService = inject(requestService);
  private readonly dictionaries = inject(PublicDictionaries);

  /**
   * forkJoin waits for every read to complete, and one failure fails the whole fill, leaving the
   * form without rows. The keys of its object must match CardLimitSources, as the result goes
   * straight to form.fill(). That method returns the form itself, so the caller gets back the
   * instance it passed in. The form's AccId is sent as cardId here and as accId in the later
   * request.
   */
  protected override fillModel(form: CardLimitsFormModel): Observable<CardLimitsFormModel> {
    const { CardLimitsVelk, ChangeLimitsVelk } = DocumentEndpoints.Instance.EndPoints;
    return forkJoin({
      kinds: this.dictionaries.read('limit_kind', 'CARD_LIMIT_KEY', CardLimitModel),
      periods: this.dictionaries.read('limit_period', 'CARD_LIMITS_PERIOD', CardLimitDictionaryItem),
      types: this.dictionaries.read('limit_type', 'CARD_LIMITS_TYPES', CardLimitDictionaryItem),
      limits: readData(
        this.requestService.get<object>(CardLimitsVelk, { params: { cardId: form.AccId } }),
      ).pipe(
        map((data) => new ServerRecord(data).list('cardLimits').map((limit) => new CardLimitInfo(limit))),
      ),
      settings: readSetup(this.requestService.get<object>(`${ChangeLimitsVelk}/info/setup`)),
    }).pipe(map((sources) => form.fill(sources)));
  }
}
