/*
 * Spells a sum of money in Russian words. The amount loses its sign and is split into whole and
 * minor units, and each of the two is spelled by itself with its own unit names. A count is cut
 * into groups of three digits, highest first. The word tables are indexed by the digits
 * themselves, so their order and leading spaces matter.
 */
import { amountParts } from './amounts';
import { capitalizeFirst, pluralForm } from './texts';

type Forms = readonly [one: string, few: string, many: string];

interface Counted {
  forms: Forms;
  /** The unit's number words are feminine: одна копейка, две тысячи. */
  feminine?: boolean;
}

/**
 * The leading space puts an empty word at index 0, so that the index is the number itself. `tens`
 * begins with two, as its first word belongs to index 2.
 */
const small = (
  ' один два три четыре пять шесть семь восемь девять десять одиннадцать двенадцать тринадцать' +
  ' четырнадцать пятнадцать шестнадцать семнадцать восемнадцать девятнадцать'
).split(' ');
const tens = '  двадцать тридцать сорок пятьдесят шестьдесят семьдесят восемьдесят девяносто'.split(' ');
const hundreds = ' сто двести триста четыреста пятьсот шестьсот семьсот восемьсот девятьсот'.split(' ');

const thousands: readonly Counted[] = [
  { forms: ['тысяча', 'тысячи', 'тысяч'], feminine: true },
  { forms: ['миллион', 'миллиона', 'миллионов'] },
  { forms: ['миллиард', 'миллиарда', 'миллиардов'] },
  { forms: ['триллион', 'триллиона', 'триллионов'] },
];

const kopeck: Counted = { forms: ['копейка', 'копейки', 'копеек'], feminine: true };
const cent: Counted = { forms: ['цент', 'цента', 'центов'] };
const ruble: Counted = { forms: ['рубль', 'рубля', 'рублей'] };
const unit: Counted = {
  forms: ['денежная единица', 'денежные единицы', 'денежных единиц'],
  feminine: true,
};

const currencies: Readonly<Record<string, [unit: Counted, minorUnit: Counted] | undefined>> = {
  RUR: [ruble, kopeck],
  RUB: [ruble, kopeck],
  BYN: [{ forms: ['белорусский рубль', 'белорусских рубля', 'белорусских рублей'] }, kopeck],
  USD: [{ forms: ['доллар', 'доллара', 'долларов'] }, cent],
  EUR: [{ forms: ['евро', 'евро', 'евро'] }, cent],
};

/** An amount as payment documents print it: "Сто двадцать три рубля сорок пять копеек"; "" for none. */
export function sumToWords(amount: number | string | null | undefined, currency?: string | null): string {
  const value = Math.abs(Number(amount ?? 0));
  // `NaN` stops here as well, so "1,5" gives "". From 1e15 on, the trillions would need more than
  // three digits.
  if (!value || value >= 1e15) {
    return '';
  }
  const { whole, fraction } = amountParts(value);
  const [main, minor] = currencies[currency ?? ''] ?? [unit, unit];
  return capitalizeFirst(`${countInWords(whole, main)} ${countInWords(Number(fraction), minor)}`);
}

function countInWords(count: number, counted: Counted): string {
  const words: string[] = [];
  for (let power = thousands.length; power > 0; power--) {
    const group = Math.floor(count / 1000 ** power) % 1000;
    if (group) {
      words.push(...groupInWords(group, thousands[power - 1]));
    }
  }
  // The last group stays out of the loop because its unit is named even after a zero: 1000 gives
  // "одна тысяча рублей", 0 gives "ноль рублей".
  return [...words, ...(count ? [] : ['ноль']), ...groupInWords(count % 1000, counted)].join(' ');
}

/** The words of 0 (none) to 999, and what is counted. */
function groupInWords(group: number, { forms, feminine }: Counted): string[] {
  const rest = group % 100;
  // Numbers below 20 are looked up whole: 12 stays 12, while 67 leaves 7 after "шестьдесят". Only
  // 1 and 2 have feminine words.
  const last = rest < 20 ? rest : rest % 10;
  return [
    hundreds[Math.floor(group / 100)],
    rest < 20 ? '' : tens[Math.floor(rest / 10)],
    (feminine && ['', 'одна', 'две'][last]) || small[last],
    pluralForm(group, forms),
  ].filter(Boolean);
}
