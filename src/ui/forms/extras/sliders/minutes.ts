import { toNumber } from '@/core/utilities';

/** Minutes of the day as a clock shows them: 90 is "01:30". */
export function formatAsMinutes(minutes: number): string {
  return [(minutes / 60) % 24, minutes % 60]
    .map((part) => String(Math.trunc(part)).padStart(2, '0'))
    .join(':');
}

/** "09:30" is a time, also with the point or comma of a keyboard of digits; a lone number counts minutes. */
export function minutesToNumber(value: number | string): number {
  if (typeof value === 'number') {
    return value;
  }
  const [, hours, minutes] = /^\s*(\d+)[:.,](\d*)\s*$/.exec(value) ?? [];
  const count = hours ? Number(hours) * 60 + Number(minutes) : Math.trunc(toNumber(value));
  // "24:00" is the end of the day, not its beginning.
  return count > 24 * 60 ? count % (24 * 60) : count;
}
