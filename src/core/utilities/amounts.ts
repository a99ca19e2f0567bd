/** Reads an amount as people and servers write it ("1 234,50"); 0 when there is none. */
export function toNumber(value: unknown): number {
  if (typeof value === 'number') {
    return value;
  }
  return typeof value === 'string' ? parseFloat(value.replace(',', '.').replace(/\s/g, '')) || 0 : 0;
}

/** Rounds the decimal that the number is written as, a half going up: 1.005 gives 1.01. */
export function roundTo(value: number | string, decimals = 0): number {
  const [digits, exponent = '0'] = String(toNumber(value)).split('e');
  return Math.round(Number(`${digits}e${Number(exponent) + decimals}`)) / 10 ** decimals;
}

/** An amount taken apart for showing. */
export interface AmountParts {
  /** False for what shows as zero. */
  negative: boolean;
  /** The whole part without its sign. */
  whole: number;
  /** The decimals, without the comma. */
  fraction: string;
}

/** A number is rounded; a text keeps the decimals that it was given with. */
export function amountParts(value: number | string, decimals = 2): AmountParts {
  const text =
    typeof value === 'string' ? value.replace(/\s/g, '') : roundTo(value, decimals).toFixed(decimals);
  const [, sign, whole, fraction = ''] = /^(-?)(\d*)(?:[.,](\d*))?/.exec(text) ?? [];
  return {
    negative: sign === '-' && /[1-9]/.test(whole + fraction),
    whole: Number(whole),
    fraction: fraction.padEnd(decimals, '0'),
  };
}

/** 1234567 gives "1 234 567". */
export function groupDigits(whole: number | string): string {
  return String(whole).replace(/\B(?=(\d{3})+$)/g, ' ');
}

function writeAmount(value: number, decimals: number): string {
  const { negative, whole, fraction } = amountParts(value, decimals);
  return `${negative ? '-' : ''}${groupDigits(whole)}${fraction && `,${fraction}`}`;
}

/** "1 234 567,50"; what can't be read counts as 0. */
export function formatAmount(value: unknown): string {
  return writeAmount(toNumber(value), 2);
}

/** As `formatAmount`, but a text that is no plain amount stays as it is, or gives "" without `keepInvalid`. */
export function formatMoney(value: number | string, digits?: number, keepInvalid?: boolean): string;
export function formatMoney<T>(value: T, digits?: number, keepInvalid?: boolean): string | T;
export function formatMoney(value: unknown, digits = 2, keepInvalid = true): unknown {
  if (value == null) {
    return value;
  }
  const text = String(value);
  const valid = typeof value === 'number' ? Number.isFinite(value) : /^[\d\s]+([.,]\d*)?\s*$/.test(text);
  if (!valid) {
    return keepInvalid ? text : '';
  }
  return text.trim() ? writeAmount(toNumber(value), Math.max(digits, 0)) : text;
}
