import { roundTo, toNumber } from '@/core/utilities';

/** How an amount is written. An amount model has these settings, so it can be handed over as it is. */
export interface AmountFormat {
  /** Most digits before the comma. */
  readonly MaxLengthInteger?: number;
  /** Digits after the comma. */
  readonly FractionSize?: number;
  /** Most digits in all; then the two limits above don't count. */
  readonly MaxLengthNumbers?: number;
  /** The digits before the comma stand in groups of three. */
  readonly WithSeparator?: boolean;
  /** A whole amount is completed with zero kopecks. */
  readonly AutoFractionZero?: boolean;
}

/** An amount as a field shows it at rest: 1234.5 gives "1 234,50". Numbers are rounded, the sign stays. */
export function writeAmount(value: number | string | null | undefined, format: AmountFormat): string {
  const number = toNumber(value);
  if (value == null || value === '' || !Number.isFinite(number)) {
    return '';
  }
  const size = format.MaxLengthNumbers ? undefined : format.FractionSize;
  const amount = Math.abs(number);
  const text = String(size === undefined ? amount : roundTo(amount, size)).replace('.', ',');
  const sign = number < 0 && /[1-9]/.test(text) ? '-' : '';
  return sign + completeFraction(groupDigits(text, format), format);
}

/** Of what was typed, the digits and the comma that the amount has room for: "1 234.567" gives "1234,56". */
export function keepAmount(text: string, format: AmountFormat): string {
  const [integer, ...rest] = text
    .replace(/\./g, ',')
    .replace(/[^\d,]/g, '')
    .split(',');
  const fraction = rest.length ? rest.join('') : undefined;
  const {
    MaxLengthInteger: room = Infinity,
    FractionSize: size = Infinity,
    MaxLengthNumbers: total,
  } = format;
  if (total) {
    const kept = integer.slice(0, total);
    return fraction === undefined ? kept : `${kept},${fraction.slice(0, total - kept.length)}`;
  }
  if (size === 0) {
    return integer.slice(0, room);
  }
  // The digit that no longer fits stands for the comma: what follows it are kopecks.
  if (integer.length > room) {
    return `${integer.slice(0, room)},${(integer.slice(room + 1) + (fraction ?? '')).slice(0, size)}`;
  }
  return fraction === undefined ? integer : `${integer},${fraction.slice(0, size)}`;
}

/** An amount begins with a zero only before its comma: "0 050" gives "50", ",5" gives "0,5". */
export function withoutLeadingZeros(text: string): string {
  return text.replace(/^[0\s]+(?=\d)/, '').replace(/^(?=,)/, '0');
}

/** Behind a number: kopecks, thousands or millions, also as "100К", "5 м" and "500 т.р.". */
const notRubles = /^\s*(?:коп|тыс|мил|млн|млрд|[кмт]\.?\s*р(?:уб|\P{L}|$)|[кkмmт](?!\p{L}|\s+[а-яё]))/iu;

/**
 * A sum as it would be typed, wherever it was written: "Руб. 1,234,567.89" and "1 234 567 рублей 89 копеек" give
 * "1234567,89". Undefined for a text that isn't one sum, as its digits together would make another.
 */
export function readSum(written: string): string | undefined {
  const text = written
    .replace(/\([^)]*\p{L}[^)]*\)/gu, '')
    .replace(/^\D*\p{L}\D*/u, '')
    .replace(/(\d)\s*(?:₽|р\p{L}*\.?)\s*(\d\d)\s*к\p{L}*/iu, '$1,$2')
    // Payment orders print a hyphen before the kopecks.
    .replace(/(\d)[-–=](?=\d\d\D*$)/, '$1,');
  // Cells of a table, copied together.
  if (/\d{4}\s\d|\d[\t\r\n]+\d/.test(text)) {
    return undefined;
  }
  const marks: string[] = text.match(/[.,](?=\d)/g) ?? [];
  const isBeforeKopecks = (mark: string) => marks.includes(mark) && marks.indexOf(mark) === marks.length - 1;
  const plain = text.replace(/(\d)([\s'’.,])(?=\d{3}(?!\d))/g, (both, digit: string, mark: string) =>
    isBeforeKopecks(mark) ? both : digit,
  );
  const [, sum, unit] = /^[^\d.,]*(\d*[.,]?\d*)(\D*)$/.exec(plain) ?? [];
  // "1,500" may be one and a half as well as one and a half thousand.
  return !sum || notRubles.test(unit) || /^[1-9]\d{0,2}[.,]\d{3}$/.test(sum)
    ? undefined
    : sum.replace('.', ',');
}

/** "1234567,5" gives "1 234 567,5". */
export function groupDigits(text: string, format: AmountFormat): string {
  const [whole, ...fraction] = text.split(',');
  return format.WithSeparator === false
    ? text
    : [whole.replace(/\d(?=(\d{3})+$)/g, '$& '), ...fraction].join(',');
}

/** Writes the kopecks out: "12,5" gives "12,50", "12" gives "12,00". */
export function completeFraction(text: string, format: AmountFormat): string {
  const { FractionSize: size = 0 } = format;
  const comma = text.indexOf(',');
  if (!text || !size || format.MaxLengthNumbers || (comma < 0 && format.AutoFractionZero === false)) {
    return text;
  }
  return comma < 0 ? `${text},${'0'.repeat(size)}` : text.padEnd(comma + 1 + size, '0');
}

/** Takes the zeros after the comma away, so that typing goes on at the amount's end. */
export function hideZeroFraction(text: string, format: AmountFormat): string {
  return format.MaxLengthNumbers || !text.includes(',') ? text : text.replace(/,?0*$/, '');
}
