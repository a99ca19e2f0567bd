import { roundTo, toNumber } from '@/core/utilities';
import type { NdsDictionaryItem } from '@/user';

/** What the template of a kind of VAT has in the place of the tax. */
const taxPlace = '{NDS}';

const writtenCurrency = String.raw`\s?(?:р(?:уб\p{L}*)?(?!\p{L})\.?|RU[BR]|₽)`; // руб.

const writtenSum = [
  String.raw`(?:\d{1,3}(?:\s\d{3})+|\d+)(?:[.,-]\d+)?(?![./-]?\d)`, // 1 200,50, but no date
  `(?:${writtenCurrency})?`,
  String.raw`(?:\s?\d\d?\s?коп\p{L}*\.?)?`, // 00 коп.
].join('');

/** A tax as people write it: "1 200,50 р.", "- 200-00", "(200 рублей 00 коп.)". */
const writtenTax = String.raw`(?:\s*(?:[-–—:=]\s*)?${writtenSum}|\s*\(${writtenSum}\))`;

/** One with kopecks or a currency: "НДС 20% 2 квартал" has none. */
const certainTax = String.raw`(?=[^\p{L}]*?\d(?:[.,-]\d\d(?!\d)|${writtenCurrency}))${writtenTax}`;

/** "В том числе" as people write it: "в т.ч.", "в т. ч". */
const writtenIncluding = String.raw`(?:в том числе|в\s?т\.?\s?ч\.?)\s*`;

/** A rate as people write it: "20%", "20 %", "(20%)". */
const writtenRate = String.raw`\s*(?:$1\s?%|\($1\s?%\))`;

/** Each rate that a purpose names, with its tax if that stands behind it. */
const toldVat = new RegExp(String.raw`НДС[^\p{L}%]*?(\d+)\s*%\)?(${writtenTax}?)`, 'giu');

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

/**
 * Puts the phrase into a purpose: in the place of the one that is there, whatever its kind and tax, or at the end. It
 * also takes the place of one with a rate that the bank no longer has.
 */
export function replaceVatPhrase(
  purpose: string,
  phrase: string,
  kinds: readonly NdsDictionaryItem[],
): string {
  const patterns = withPhrase(kinds).map((kind) => toPattern(kind));
  const found = findPhrase(purpose, patterns) ?? (phrase && findPhrase(purpose, patterns.map(withAnyRate)));
  if (!found) {
    return [purpose, phrase].filter(Boolean).join(purpose.endsWith(' ') ? '' : ' ');
  }
  const [text, gap] = found;
  const after = purpose.slice(found.index + text.length);
  return phrase ? purpose.slice(0, found.index) + gap + phrase + after : cutOut(purpose, text);
}

/** Takes a phrase out, and leaves nothing behind like "Аренда ()" or "Аренда,, за май". */
export function cutOut(purpose: string, phrase: string): string {
  const marked = phrase ? purpose.replace(phrase, '\uE000') : purpose;
  return marked.replace(
    /\s*\(\s*\uE000\s*\)|(?<=^|\()\uE000[\s,.;]*|[\s,;–—-]*\uE000(?=\s*(?:[,.;)]|$))|\s*\uE000/,
    '',
  );
}

/** The phrase that tells the tax of a sum, whatever its rate; "" for one of several, or one that holds for every sum. */
export function findVatTax(purpose: string, kinds: readonly NdsDictionaryItem[]): string {
  const taxed = withPhrase(kinds).filter(({ NdsTemplate }) => NdsTemplate.includes(taxPlace));
  const patterns = taxed.map((kind) => withAnyRate(toPattern(kind, certainTax)));
  return splitsVat(purpose) ? '' : (findPhrase(purpose, patterns)?.[0].trim() ?? '');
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

function toPattern({ NdsTemplate }: NdsDictionaryItem, tax = `${writtenTax}?`): string {
  return NdsTemplate.split(/\s*\{NDS\}/)
    .map(escape)
    .join(tax)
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
