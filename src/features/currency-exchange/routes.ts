import { Routes } from '@angular/router';
import { CurrencyExchangePage } from './currency-exchange-page';

const deals = { buy: 'Покупка валюты', sell: 'Продажа валюты' };

/** For each deal a new order, one from a template, and a copy or a change of a stored one. */
export const currencyExchangeRoutes: Routes = [
  ...Object.entries(deals).flatMap(([deal, breadcrumb]) => [
    { path: deal, component: CurrencyExchangePage, data: { deal, breadcrumb } },
    { path: `${deal}/template/:templateId`, component: CurrencyExchangePage, data: { deal, breadcrumb } },
    {
      path: `${deal}/repeat/:docId`,
      component: CurrencyExchangePage,
      data: { deal, breadcrumb: `Повтор ${breadcrumb}` },
    },
    {
      path: `${deal}/update/:docId`,
      component: CurrencyExchangePage,
      data: { deal, breadcrumb: `Редактирование ${breadcrumb}`, editMode: true },
    },
  ]),
  { path: '**', redirectTo: 'buy' },
];
