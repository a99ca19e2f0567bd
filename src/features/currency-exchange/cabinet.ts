import { inject } from '@angular/core';
import { DocumentKinds } from '@/documents/basic';

export function joinCabinet(): void {
  inject(DocumentKinds).add(
    {
      doc_currbuy: { page: 'currency-exchange/buy', path: 'DocumentCurrBuy' },
      doc_currsell: { page: 'currency-exchange/sell', path: 'DocumentCurrSell' },
    },
    () =>
      import('./orders/currency-exchange-document-factory').then((m) => m.CurrencyExchangeDocumentFactory),
  );
}
