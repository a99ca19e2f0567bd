/*
 * Holds the settings of the currency exchange with their defaults: the paths of the dealing desk,
 * the options of the form and the switch for the whole feature. The table of paths is also the
 * source of the operation names, so a path added there can at once be asked for by name.
 */
import { ApiPaths, flag, group, number, options, present, reading, settings, text } from '@/core/settings';

const paths = {
  getCurrRate: text('curr_rate'),
  getCurrRatePrime: text('curr_rate/prime'),
  getRateValidity: text('rate_validity'),
  getCommission: text('commission'),
  getCurrPair: text('curr_pair'),
  getCurrPairPrime: text('curr_pair/prime'),
  checkPreferredRate: text('curr_rate/preferred'),
  getDealDate: text('deal_date'),
  getRateFromPolicy: text('ic_deal'),
  getSettings: text('curr/conv/info/setup'),
};

export type ExchangeEndPoint = keyof typeof paths;

/** Where the bank's dealing desk answers. */
export class CurrencyExchangeEndPoints extends options({ ...paths, prefix: text('') }) {
  /** Empty for a path that is switched off. */
  addressOf(name: ExchangeEndPoint): string {
    // An empty path ends the expression at once, so neither the root nor the prefix is returned
    // for it. The slash is added only with a prefix: 'fx' and 'rate_validity' give the root
    // followed by 'fx/rate_validity', and without a prefix the path follows the root directly.
    return this[name] && ApiPaths.ClientRestPath + (this.prefix && `${this.prefix}/`) + this[name];
  }
}

/** Settings of the exchange that are only held: no page reads them. */
export class CurrencyExchangeOptions extends options({
  OnCurrencyExchangeType: flag(),
  /** Given in seconds, read in milliseconds. */
  UpdateFrequency: reading(number(30), (seconds) => seconds * 1000),
  OrderValidityDays: number(10),
  AvailableAccTypesPrime: present<readonly string[]>(['0', '1', '20']),
  HideCreditTypesPrime: flag(),
  OffActionsOrder: present<readonly string[]>([]),
  OffActionsForm: present<readonly string[]>([]),
  OnWidget: flag(),
  OrderValidityLabel: text('Действует до 17:30 МСК'),
  SettlementDateLabel: text('Дата и время расчетов 10:00 по МСК'),
}) {}

export const CurrencyExchangeSettings = settings('currencyExchange', {
  EndPoints: group('endpoints', CurrencyExchangeEndPoints),
  CurrencyExchangeOptions: group('basic', CurrencyExchangeOptions),
  Enabled: flag(),
});
