import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';

export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(['doc_currbuy', 'doc_currsell'], () =>
    import('./orders/currency-exchange-document-factory').then((m) => m.CurrencyExchangeDocumentFactory),
  );
}
