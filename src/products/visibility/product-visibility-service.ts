import { Injectable, inject, untracked } from '@angular/core';
import { Observable, catchError, map, of } from 'rxjs';
import { saltedHash } from '@/core/hashes';
import { UserCredentialsService } from '@/core/session';
import { ObservableValue, WebStorage } from '@/core/storage';
import { CacheType, DataService } from '@/user';
import { ProductVisibilityOptions } from './product-visibility-options';

const storageKey = 'product_visibility';

/** Remembers on the phone, for each of its users, which products they have hidden. */
@Injectable({ providedIn: 'root' })
export class ProductVisibilityService {
  private readonly credentials = inject(UserCredentialsService);
  private readonly dataService = inject(DataService);
  private readonly storage = new WebStorage();
  private readonly options = new ObservableValue(new ProductVisibilityOptions());
  private userKey = storageKey;

  /** What the user for whom the products were last loaded has hidden. Templates follow it. */
  getVisibilityOptions(): ObservableValue<ProductVisibilityOptions> {
    return this.options;
  }

  /** Stores the options; without `notify` the views keep the former ones. */
  updateVisibilityOptions(options = new ProductVisibilityOptions(), notify = true): void {
    this.storage.setValue(this.userKey, options);
    if (notify) {
      this.options.update(options, true);
    }
  }

  setHidden(id: string, isHidden: boolean): void {
    const options = this.options.Value;
    const others = options.HiddenProductIds.filter((other) => other !== id);
    this.updateVisibilityOptions(options.with({ HiddenProductIds: isHidden ? [...others, id] : others }));
  }

  /** The options of the user who is logged in, read once for each login. */
  load(): Observable<ProductVisibilityOptions> {
    const read = () =>
      this.credentials.get().pipe(
        catchError(() => of(null)),
        map((user) => {
          // Hashed, since the login may be kept in the secure store only.
          this.userKey = `${storageKey}_${saltedHash(user?.login?.toLowerCase() ?? '', 'sha256', storageKey)}`;
          this.options.update(new ProductVisibilityOptions(this.storage.getValue(this.userKey)));
          return this.userKey;
        }),
      );
    return this.dataService
      .runCached({ key: 'PRODUCT_VISIBILITY_USER', type: CacheType.Public }, read)
      .pipe(map(() => untracked(() => this.options.Value)));
  }
}
