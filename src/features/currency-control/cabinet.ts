import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';
import { currencyControlKinds } from './kinds';

/** Registers what the rest of the cabinet needs of this feature. It loads no page. */
export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(currencyControlKinds, () =>
    import('./currency-control-document-factory').then((m) => m.CurrencyControlDocumentFactory),
  );
}
