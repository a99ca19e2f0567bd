import { roundTo, toNumber } from '@/core/utilities';
import type { NdsDictionaryItem } from '@/user';

/** What the template of a kind of VAT has in the place of the tax. */
const taxPlace = '{NDS}';

const writtenSum = [
  String.raw`(?:\d{1,3}(?:\s\d{3})+|\d+)(?:[.,-]\d+)?(?![./-]?\d)`, // 1 200,50, but no date
  String.raw`(?:\s?(?:р(?:уб\p{L}*)?(?!\p{L})\.?|RUR|₽))?`, // руб.
  String.raw`(?:\s?\d\d?\s?коп\p{L}*\.?)?`, // 00 коп.
].join('');

/** A tax as people write it, or leave it out: "1 200,50 р.", "- 200-00", "(200 рублей 00 коп.)". */
const writtenTax = String.raw`(?:\s*(?:[-–—:=]\s*)?${writtenSum}|\s*\(${writtenSum}\))?`;

/** "В том числе" as people write it: "в т.ч.", "в т. ч". */
const writtenIncluding = String.raw`(?:в том числе|в\s?т\.?\s?ч\.?)\s*`;

/** A rate as people write it: "20%", "20 %", "(20%)". */
const writtenRate = String.raw`\s*(?:$1\s?%|\($1\s?%\))`;

/** Each rate that a purpose names, with its tax if that stands behind it. */
const toldVat = new RegExp(String.raw`НДС[^\p{L}%]*?(\d+)\s*%\)?(${writtenTax})`, 'giu');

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

/** Stands for a phrase that goes, and finds what it would leave behind: "Аренда ()", "Аренда,, за май". */
const gone = '\uE000';
const remains = /\s*\(\s*\uE000\s*\)|[\s,;]*\uE000(?=\s*(?:[,.;)]|$))|\uE000/;

/**
 * Puts the phrase into a purpose: in the place of the one that is there, whatever its kind and tax, or at the end. With
 * `anyRate` it also takes the place of one with a rate that the bank no longer has.
 */
export function replaceVatPhrase(
  purpose: string,
  phrase: string,
  kinds: readonly NdsDictionaryItem[],
  anyRate = !!phrase,
): string {
  const patterns = withPhrase(kinds).map(toPattern);
  const found = findPhrase(purpose, patterns) ?? (anyRate && findPhrase(purpose, patterns.map(withAnyRate)));
  if (!found) {
    return [purpose, phrase].filter(Boolean).join(purpose.endsWith(' ') ? '' : ' ');
  }
  const [text, gap] = found;
  const [before, after] = [purpose.slice(0, found.index), purpose.slice(found.index + text.length)];
  return phrase ? before + gap + phrase + after : (before + gone + after).replace(remains, '');
}

/** The kind of VAT that a purpose names in the bank's words. */
export function findNamedKind(
  purpose: string,
  kinds: readonly NdsDictionaryItem[],
): NdsDictionaryItem | undefined {
  return withPhrase(kinds).find((kind) => findPhrase(purpose, [toPattern(kind)]));
}

/** Whether a purpose speaks of VAT, in whatever words. */
export function mentionsVat(purpose: string): boolean {
  return !!findPhrase(purpose, [String.raw`НДС(?!\p{L})`]);
}

/** Whether a purpose tells several rates or taxes: the sum alone says none of them. */
export function splitsVat(purpose: string): boolean {
  const told = [...purpose.matchAll(toldVat)];
  return new Set(told.map(([, rate]) => rate)).size > 1 || told.filter(([, , tax]) => tax).length > 1;
}

/** The first of the phrases that isn't the end of a longer word, with the gap before it. */
function findPhrase(purpose: string, patterns: readonly string[]): RegExpExecArray | undefined {
  const phrase = new RegExp(String.raw`(\s*)(?<!\p{L})(?:${patterns.join('|')})`, 'iu');
  return (patterns.length > 0 && phrase.exec(purpose)) || undefined;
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
    .join(writtenTax)
    .replace(/^в том числе /i, writtenIncluding)
    .replace(/ (\d+)%/, writtenRate);
}

function withAnyRate(pattern: string): string {
  return pattern.replace(/\d+(?=(?:\\s\?)?%)/g, String.raw`\d+`);
}

function escape(text: string): string {
  return text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
}

/** The kind for payments without VAT that says so in words. */
export function findKindWithoutVat(kinds: readonly NdsDictionaryItem[]): NdsDictionaryItem | undefined {
  return kinds.find(({ NdsRate, NdsTemplate }) => NdsTemplate && parseInt(NdsRate, 10) === 0);
}
