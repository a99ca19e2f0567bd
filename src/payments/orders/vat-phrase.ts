import { roundTo, toNumber } from '@/core/utilities';
import type { NdsDictionaryItem } from '@/user';

/** What the template of a kind of VAT has in the place of the tax. */
const taxPlace = '{NDS}';

/** A tax as people write it, or leave it out: "200.00", "1 200,50 р.". */
const writtenTax = '(?:\\s*\\d[\\d\\s]*(?:[.,]\\d+)?(?:\\s?(?:р\\.|руб\\.?|RUR))?)?';

/** The sentence about VAT in the purpose of a payment, the tax with its currency; "" when the kind has none. */
export function vatPhrase(vat: NdsDictionaryItem | undefined, amount: number, currency: string): string {
  if (!vat?.NdsTemplate) {
    return '';
  }
  const rate = toNumber(vat.NdsRate) / 100;
  const tax = vat.NdsInAmount ? (amount / (1 + rate)) * rate : amount * rate;
  // Rounded twice: the division leaves a half kopeck a hair below itself.
  const kopecks = roundTo(roundTo(tax, 6), 2).toFixed(2);
  return vat.NdsTemplate.replace(taxPlace, () => kopecks + currency);
}

/** Puts the phrase into a purpose: in the place of the one that is there, whatever its kind and tax, or at the end. */
export function replaceVatPhrase(
  purpose: string,
  phrase: string,
  kinds: readonly NdsDictionaryItem[],
): string {
  // The longest first, as one can be the beginning of another.
  const templates = kinds
    .map(({ NdsTemplate }) => NdsTemplate)
    .filter(Boolean)
    .sort((one, other) => other.length - one.length);
  const known = new RegExp(`\\s*(?:${templates.map(toPattern).join('|')})`);
  const found = templates.length > 0 && known.exec(purpose);
  const [before, after] = found
    ? [purpose.slice(0, found.index), purpose.slice(found.index + found[0].length)]
    : [purpose, ''];
  return [before, phrase].filter(Boolean).join(' ') + after;
}

function toPattern(template: string): string {
  return template
    .split(/\s*\{NDS\}/)
    .map(escape)
    .join(writtenTax);
}

function escape(text: string): string {
  return text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
}

/** The kind for payments without VAT that says so in words. */
export function findKindWithoutVat(kinds: readonly NdsDictionaryItem[]): NdsDictionaryItem | undefined {
  return kinds.find(({ NdsRate, NdsTemplate }) => NdsTemplate && parseInt(NdsRate, 10) === 0);
}
