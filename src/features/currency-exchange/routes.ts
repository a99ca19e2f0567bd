import { Routes } from '@angular/router';
import { CurrencyExchangePage } from './currency-exchange-page';

/** For each deal a new order, one from a template, and a copy or a change of a stored one. */
export const currencyExchangeRoutes: Routes = [
  ...['buy', 'sell'].flatMap((deal) => [
    { path: deal, component: CurrencyExchangePage, data: { deal } },
    { path: `${deal}/template/:templateId`, component: CurrencyExchangePage, data: { deal } },
    { path: `${deal}/repeat/:docId`, component: CurrencyExchangePage, data: { deal } },
    { path: `${deal}/update/:docId`, component: CurrencyExchangePage, data: { deal, editMode: true } },
  ]),
  { path: '**', redirectTo: 'buy' },
];
