import { Injectable, inject } from '@angular/core';
import { Observable, map, mergeMap } from 'rxjs';
import { checkFile } from '@/core/files';
import { Phone } from '@/platform';
import { CacheType, DataService } from '@/user';
import { getContragentRatingKey } from '../contragent-rating-service';
import { RatingProvider } from '../rating-provider';
import { ContragentRatingFullModel } from './contragent-rating-full-model';

/** What the rating service tells beyond the rating. Each gives nothing for what is no INN, and passes failures on. */
@Injectable({ providedIn: 'root' })
export class ContragentReportService {
  private readonly provider = inject(RatingProvider);
  private readonly dataService = inject(DataService);
  private readonly files = inject(Phone).files;

  /** A good answer is kept until `refresh` asks anew. */
  getFullRating(inn: string, refresh = false): Observable<ContragentRatingFullModel | undefined> {
    const key = getContragentRatingKey(inn, 'full');
    if (refresh) {
      this.dataService.dataChange(key);
    }
    return this.dataService.runCached({ key, type: CacheType.Personal }, () =>
      this.provider
        .ask<object>(inn)
        .pipe(map((report) => report && new ContragentRatingFullModel(report, inn))),
    );
  }

  /** The excerpt from the state register, which is also handed to the user as a file. */
  getContragentExcerptInfo(inn: string): Observable<Blob | undefined> {
    const options = { headers: { Accept: 'application/octet-stream' }, responseType: 'blob' } as const;
    return this.provider
      .ask<Blob>(inn, '/excerpt', options)
      .pipe(mergeMap(async (content) => content && this.open(`excerpt_${inn}.pdf`, content)));
  }

  getContragentBlockedAccountsInfo(inn: string): Observable<object | undefined> {
    return this.provider.ask(inn, '/blockedAccounts');
  }

  /** What `ContragentRatingFullModel.fromRelations` reads. */
  getRelations(inn: string, first = 10, second = 20): Observable<object | undefined> {
    return this.provider.ask(inn, `/relations/${first}/${second}`);
  }

  private async open(name: string, content: Blob): Promise<Blob> {
    const pdf = new Blob([await checkFile(content, name)], { type: 'application/pdf' });
    await this.files.open(await this.files.store(name, pdf));
    return pdf;
  }
}
