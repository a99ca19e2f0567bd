/*
 * Asks for the offers by two references of the organisation and turns the answer into banner
 * models. Without a configured address it gives an empty list and sends nothing.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map, of } from 'rxjs';
import { AnonymousRequestService, readData } from '@/core/http';
import { DataService } from '@/user';
import { BannerModel, readBanners } from './banner-model';
import { BannerSettings } from './banner-settings';

/** Asks the bank's CRM what it offers the active company. */
@Injectable({ providedIn: 'root' })
export class BannerService {
  private readonly requests = inject(AnonymousRequestService);
  private readonly dataService = inject(DataService);

  getCrmBanner(extCorporateRef: string, branchCodeRef: string): Observable<BannerModel[]> {
    const url = BannerSettings.Instance.EndPoints.GetCrmBanners;
    if (!url) {
      return of([]);
    }
    const body = { PROMO_INFO: { extCorporateRef, branchCodeRef } };
    // The mapping sits inside the callback, so runCached receives ready models and not the raw
    // answer, and it decides whether the request is made.
    return this.dataService.runCached({ key: 'BANNER_CRM_KEY' }, () =>
      readData(this.requests.post<object | null>(url, body, { isQuiet: true })).pipe(map(readBanners)),
    );
  }
}
