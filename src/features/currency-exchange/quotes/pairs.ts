import { ServerModel, ServerRecord } from '@/core/utilities';

/** What a currency costs in rubles, and what it fetches; with four decimals. */
export interface CurrencyPairRate {
  readonly CurrencyCode: string;
  readonly CourseBuy: string;
  readonly CourseSell: string;
}

const isRuble = (code: string) => code === '810' || code === '643';

/** The bank lists each direction by itself, and pairs without the ruble among them. */
export function readCurrencyPairs(records: readonly object[]): CurrencyPairRate[] {
  const pairs = records
    .map((record) => new ServerRecord(record))
    .map((sent) => ({
      base: sent.text('curBase'),
      value: sent.text('curValue'),
      course: sent.number('course'),
    }));
  return pairs
    .filter(({ base }) => isRuble(base))
    .map(({ value: code, course = 0 }) => {
      const reverse = pairs.find(({ base, value }) => base === code && isRuble(value));
      return {
        CurrencyCode: code,
        CourseBuy: course.toFixed(4),
        CourseSell: (reverse?.course ?? 0).toFixed(4),
      };
    });
}

export class PrimeExchangeRate extends ServerModel {
  readonly BaseCurr = this.sent.text('baseCurr');
  readonly ContCurr = this.sent.text('contCurr');
  readonly CurrAsk = this.sent.text('currAsk') || '0';
  readonly CurrBid = this.sent.text('currBid') || '0';
  readonly CbAvailable = this.sent.flag('cbAvailable');
  readonly Priority = this.sent.number('priority') ?? 0;
}

/** The pairs in which the bank quotes single deals. */
export class PrimeCurrencyPairs extends ServerModel {
  readonly ExchangeRateList = this.sent
    .list('exchangeRateList')
    .map((record) => new PrimeExchangeRate(record));
  readonly Success = this.sent.flag('success');
  readonly ResultCode = this.sent.text('resultCode');
  readonly Message = this.sent.text('message');
  readonly MessageDetails = this.sent.text('messageDetails');
}
