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
  const patterns = withPhrase(kinds).map(toPattern);
  const found = patterns.length > 0 && new RegExp(`\\s*(?:${patterns.join('|')})`, 'i').exec(purpose);
  const [before, after] = found
    ? [purpose.slice(0, found.index), purpose.slice(found.index + found[0].length)]
    : [purpose, ''];
  return [before, phrase].filter(Boolean).join(' ') + after;
}

/** The kind of VAT that a purpose speaks of. */
export function findNamedKind(
  purpose: string,
  kinds: readonly NdsDictionaryItem[],
): NdsDictionaryItem | undefined {
  return withPhrase(kinds).find((kind) => new RegExp(toPattern(kind), 'i').test(purpose));
}

/** The longest phrase first, as one can be the beginning of another. */
function withPhrase(kinds: readonly NdsDictionaryItem[]): NdsDictionaryItem[] {
  return kinds
    .filter(({ NdsTemplate }) => NdsTemplate)
    .sort((one, other) => other.NdsTemplate.length - one.NdsTemplate.length);
}

function toPattern({ NdsTemplate }: NdsDictionaryItem): string {
  return NdsTemplate.split(/\s*\{NDS\}/)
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
