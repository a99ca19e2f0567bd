/*
 * Reads a card's limits and the lists needed to make sense of them, each call giving its own
 * observable. Kinds, periods and types come through the shared dictionaries, the card's limits and
 * the document settings from their own endpoints. DocumentCardsService makes the same reads
 * itself, so a changed dictionary key or path has to be changed there too.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { readData, requestService } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import type { DocumentSettings } from '@/documents';
import { readSetup } from '../document-setup';
import { PublicDictionaries } from '../public-dictionaries';
import { CardLimitDictionaryItem, CardLimitInfo, CardLimitModel } from './card-limit-models';

/** The limits of cards, and the bank's lists that describe them. */
@Injectable({ providedIn: 'root' })
export class DocumentCardLimitService {
  private readonly requestService = inject(requestService);
  private readonly dictionaries = inject(PublicDictionaries);

  /**
   * CardLimitsFormModel finds a limit's kind by type and period together; neither code is enough
   * alone.
   */
  getKindLimits(): Observable<CardLimitModel[]> {
    return this.dictionaries.read('limit_kind', 'CARD_LIMIT_KEY', CardLimitModel);
  }

  getTermsLimits(): Observable<CardLimitDictionaryItem[]> {
    return this.dictionaries.read('limit_period', 'CARD_LIMITS_PERIOD', CardLimitDictionaryItem);
  }

  /**
   * The form looks an item up by Code but sends its Id in the request.
   */
  getTypesLimits(): Observable<CardLimitDictionaryItem[]> {
    return this.dictionaries.read('limit_type', 'CARD_LIMITS_TYPES', CardLimitDictionaryItem);
  }

  /**
   * The limits sit in the answer under 'cardLimits', and each entry is wrapped in a CardLimitInfo.
   */
  getCardLimitsInfo(cardId: string): Observable<CardLimitInfo[]> {
    const url = DocumentEndpoints.Instance.EndPoints.CardLimitsVelk;
    return readData(this.requestService.get<object>(url, { params: { cardId } })).pipe(
      map((data) => new ServerRecord(data).list('cardLimits').map((limit) => new CardLimitInfo(limit))),
    );
  }

  getChangeLimitsDocInfo(): Observable<DocumentSettings> {
    const url = `${DocumentEndpoints.Instance.EndPoints.ChangeLimitsVelk}/info/setup`;
    return readSetup(this.requestService.get<object>(url));
  }
}
