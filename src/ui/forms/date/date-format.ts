import { DateUtils } from '@/core/utilities';

/** How a field writes a day. `dateFormat('d mmm yyyy')` of `@/ui/forms/extras` makes others than the usual one. */
export interface DateFormat {
  /** Null for a text that is no day. */
  read(text: string): Date | null;
  /** Empty for what is no day. */
  write(date?: Date | null): string;
  /** What is typed keeps this shape; without it anything can be typed. */
  readonly mask?: string;
  readonly placeholder?: string;
}

/** Reads a day as people shorten it: "05" and "05.12" are days of this year, "05.12.26" of this century. */
export function readShortDate(text: string, today = new Date()): Date | null {
  const shortened = /^(\d\d?)\.?(\d\d?)?\.?(\d\d)?$/.exec(text);
  if (!shortened) {
    return null;
  }
  const [, day, month = today.getMonth() + 1, year = today.getFullYear()] = shortened;
  return DateUtils.parseDottedDate(`${day}.${month}.${String(year).padStart(4, '20')}`);
}

/** 05.12.2024. */
export const dottedDate: DateFormat = {
  read: (text) => DateUtils.parseDottedDate(text),
  write: (date) => DateUtils.toShortDate(date),
  mask: '99.99.9999',
};
