import { ServerModel } from '@/core/utilities';

/** A kind of card that a company can order. */
export class CorporateCardProgram extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Caption = this.sent.text('caption');
  /** Its features, which may hold markup. The bank writes them as lines, or as a list in brackets and quotes. */
  readonly FormattedDescription = this.sent
    .text('description')
    .replace(/\['|'\]|[↵']/g, '')
    .split(/,(?=\s?[А-ЯA-Z])|\n/)
    .filter((line) => line.trim());
}
