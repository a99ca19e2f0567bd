import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { AnonymousRequestService, readData } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { asRecords } from '@/core/utilities';
import { CacheType, DataService } from '@/user';

/** The bank's lists about cards that are the same for everybody. Each is asked for once. */
@Injectable({ providedIn: 'root' })
export class PublicDictionaries {
  private readonly requestService = inject(AnonymousRequestService);
  private readonly dataService = inject(DataService);

  read<Entry>(service: string, key: string, Model: new (record: object) => Entry): Observable<Entry[]> {
    const url = ProductSettings.Instance.ProductEndPoints.GetServiceEndPoints(service);
    return this.dataService.runCached({ key, type: CacheType.Public }, () =>
      readData(this.requestService.getLocked<object[]>(url)).pipe(
        map((data) => asRecords(data).map((record) => new Model(record))),
      ),
    );
  }
}
