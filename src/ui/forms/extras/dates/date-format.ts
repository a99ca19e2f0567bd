import { DateUtils } from '@/core/utilities';
import type { DateFormat } from '../../date/date-format';

const tokens = /yyyy|m{1,3}|d{1,2}/gi;
const monthLabels = DateUtils.monthNames.map((name) => name.slice(0, 3));

/**
 * The `format` of a date field, made of "d" or "dd", "m", "mm" or "mmm" (the month's short name), "yyyy" and whatever
 * stands between them.
 */
export function dateFormat(pattern: string): DateFormat {
  const format = pattern.toLowerCase();
  const order: string[] = format.match(tokens) ?? [];
  const delimiters = new Set(format.replace(tokens, ''));
  const hasFixedWidth = order.every((token) => token.length % 2 === 0);
  return {
    mask: hasFixedWidth ? format.replace(/[dmy]/g, '9') : undefined,
    placeholder: format.replaceAll('d', 'д').replaceAll('m', 'м').replaceAll('y', 'г'),
    write: (date) => {
      const [day, month, year] = DateUtils.toShortDate(date).split('.');
      const parts: Record<string, string> = {
        d: String(+day),
        dd: day,
        m: String(+month),
        mm: month,
        mmm: monthLabels[+month - 1],
        yyyy: year,
      };
      return year ? format.replace(tokens, (token) => parts[token]) : '';
    },
    read: (text) => {
      const parts = [...text.trim()]
        .map((character) => (delimiters.has(character) ? ' ' : character))
        .join('')
        .split(/ +/);
      const [day, month, year] = ['d', 'm', 'y'].map((letter) => {
        const place = order.findIndex((token) => token.startsWith(letter));
        return readPart(parts[place] ?? '', order[place]);
      });
      return parts.length === order.length ? DateUtils.parseDottedDate(`${day}.${month}.${year}`) : null;
    },
  };
}

/** The digits that a part stands for; none when it isn't written as its token asks. */
function readPart(part: string, token = ''): string {
  if (token === 'mmm') {
    return String(monthLabels.indexOf(part.toLowerCase()) + 1);
  }
  return token.length === 1 && part.startsWith('0') ? '' : part;
}
