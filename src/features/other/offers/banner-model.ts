import { ServerRecord, toNumber, toWebAddress } from '@/core/utilities';

/** An offer of the bank. */
export interface BannerModel {
  /** Its place among the offers. */
  readonly Id: number;
  /** May hold markup. */
  readonly Title: string;
  /** The picture as a CSS value. */
  readonly ImgSrc: string;
  /** The offer's page; empty when it has none that may be opened. */
  readonly Link: string;
}

/** The offers in an answer of the bank's CRM, in the order in which they are shown. */
export function readBanners(answer?: object | null): BannerModel[] {
  const response = new ServerRecord(new ServerRecord(answer).record('PROMO_RESP'));
  const personal = new ServerRecord(response.record('PERSONALLIST'));
  const general = new ServerRecord(response.record('PROMOLIST'));
  return [
    ...[...personal.list('PROMO'), ...personal.list('PERSONAL')].map((entry) => readBanner(entry)),
    // A leading 1 puts general offers behind the personal ones.
    ...general.list('PROMO').map((entry) => readBanner(entry, '1')),
  ].sort((one, other) => one.Id - other.Id);
}

function readBanner(entry: object, orderPrefix = ''): BannerModel {
  const sent = new ServerRecord(entry);
  const picture = toWebAddress(sent.text('SHARELINK')).replace(/["\\]/g, encodeURIComponent);
  return {
    Id: toNumber(orderPrefix + sent.text('ORDER')),
    Title: sent.text('TEXT'),
    ImgSrc: picture ? `url("${picture}")` : 'none',
    Link: toWebAddress(sent.text('EXTLINK')),
  };
}
