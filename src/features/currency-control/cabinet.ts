import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';
import { currencyControlKinds } from './kinds';

export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(currencyControlKinds, () =>
    import('./currency-control-document-factory').then((m) => m.CurrencyControlDocumentFactory),
  );
}
