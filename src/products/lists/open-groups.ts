import { Injectable, inject } from '@angular/core';
import { GlobalEventService } from '@/core/events';
import { withStorage } from '@/core/storage';
import { ProductType } from '../models/product-type';

/** Remembers which groups of the product table are open, until the user logs out or the app is closed. */
@Injectable({ providedIn: 'root' })
export class OpenGroups {
  constructor() {
    const types = Object.values(ProductType).filter((type) => typeof type === 'number');
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() =>
        types.forEach((type) => withStorage('sessionStorage', (storage) => storage.removeItem(keyOf(type)))),
      );
  }

  /** At first only the accounts are open. */
  isOpen(type: ProductType): boolean {
    const stored = withStorage('sessionStorage', (storage) => storage.getItem(keyOf(type)));
    if (!stored && type === ProductType.Account) {
      this.setOpen(type, true);
      return true;
    }
    return stored === 'true';
  }

  setOpen(type: ProductType, isOpen: boolean): void {
    withStorage('sessionStorage', (storage) => storage.setItem(keyOf(type), `${isOpen}`));
  }
}

function keyOf(type: ProductType): string {
  return `${type}_visible`;
}
