import { Injectable, Injector, inject, runInInjectionContext } from '@angular/core';
import { Observable, defer, of, switchMap } from 'rxjs';
import type { DocumentAttachment, LoadExtraOptions } from '@/documents';
import { commonLookUps } from './common-look-ups';

type Found = string | readonly DocumentAttachment[] | undefined;
/** Finds what a row names by its id. It may `inject`. */
export type LookUp = (id: string) => Observable<Found>;

/** The look-up behind each key of a row's `loadExtraOptions`. Features add theirs in their `cabinet.ts`. */
@Injectable({ providedIn: 'root' })
export class HistoryLookUps {
  private readonly injector = inject(Injector);
  private readonly loaders = new Map<string, () => Promise<LookUp> | Observable<LookUp>>(
    Object.entries(commonLookUps).map(([key, lookUp]) => [key, () => of(lookUp)]),
  );

  constructor() {
    this.add('rkoNameByPackageId', () =>
      import('../tariffs/package-look-up').then((m) => m.rkoNameByPackageId),
    );
  }

  /** The look-up is loaded when a row first asks for it. A second one for a key is a fault. */
  add(key: string, load: () => Promise<LookUp>): void {
    if (this.loaders.has(key)) {
      throw new Error(`Two look-ups claim ${key}`);
    }
    this.loaders.set(key, load);
  }

  find(options: LoadExtraOptions): Observable<Found> {
    for (const [key, load] of this.loaders) {
      const id = options[key];
      if (id) {
        return defer(load).pipe(
          switchMap((lookUp) => runInInjectionContext(this.injector, () => lookUp(`${id}`))),
        );
      }
    }
    return of(undefined);
  }
}
