/**
 * Writes an amount as Russian words for the rubles and two digits for the kopecks. The rubles are
 * cut into groups of three digits; `spell` looks up each group's words by index in the tables, and
 * `formOf` picks the noun that agrees with the number. Index 0 of each table is an empty string,
 * so a zero digit leaves no word.
 */
const ones =
  ' один два три четыре пять шесть семь восемь девять десять одиннадцать двенадцать тринадцать четырнадцать пятнадцать шестнадцать семнадцать восемнадцать девятнадцать'.split(
    ' ',
  );
const tens = '  двадцать тридцать сорок пятьдесят шестьдесят семьдесят восемьдесят девяносто'.split(' ');
const hundreds = ' сто двести триста четыреста пятьсот шестьсот семьсот восемьсот девятьсот'.split(' ');

/** What is counted, after one, two and five. */
type Forms = readonly [one: string, few: string, many: string];
const russian = new Intl.PluralRules('ru');
const rubles: Forms = ['рубль', 'рубля', 'рублей'];
const kopecks: Forms = ['копейка', 'копейки', 'копеек'];
/** The largest first. */
const scales: readonly [size: number, forms: Forms][] = [
  [1e9, ['миллиард', 'миллиарда', 'миллиардов']],
  [1e6, ['миллион', 'миллиона', 'миллионов']],
  [1e3, ['тысяча', 'тысячи', 'тысяч']],
];

/** "Одна тысяча двести рублей 50 копеек". */
export function inWords(amount: number): string {
  // Rounding to kopecks comes before the split, so that they carry: 1.999 gives 200, thus 2 rubles
  // 00 kopecks.
  const all = Math.round(amount * 100);
  const [whole, part] = [Math.floor(all / 100), all % 100];
  const words = scales.flatMap(([size, forms]) => {
    const count = Math.floor(whole / size) % 1000;
    return count ? [...spell(count, size === 1000), formOf(count, forms)] : [];
  });
  const text = [...words, ...spell(whole % 1000)].join(' ') || 'ноль';
  return `${text[0].toUpperCase()}${text.slice(1)} ${formOf(whole, rubles)} ${`${part}`.padStart(2, '0')} ${formOf(part, kopecks)}`;
}

/** A number below 1000. Thousands are feminine. */
function spell(count: number, isFeminine = false): string[] {
  const rest = count % 100;
  // Numbers below 20 have a word of their own: 11 stays whole, 21 becomes 2 and 1.
  const [ten, one] = rest < 20 ? [0, rest] : [Math.floor(rest / 10), rest % 10];
  const last = isFeminine ? ({ 1: 'одна', 2: 'две' }[one] ?? ones[one]) : ones[one];
  return [hundreds[Math.floor(count / 100)], tens[ten], last].filter(Boolean);
}

function formOf(count: number, [one, few, many]: Forms): string {
  const rule = russian.select(count);
  return rule === 'one' ? one : rule === 'few' ? few : many;
}
