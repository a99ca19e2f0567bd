const russian = new Intl.PluralRules('ru');

/** The Russian form after a count: 1 день, 2 дня, 5 дней. */
export function pluralForm(count: number, [one, few, many]: readonly [string, string, string]): string {
  return { zero: many, one, two: few, few, many, other: few }[russian.select(count)];
}

export function capitalizeFirst(text: string | null | undefined): string {
  return text ? text[0].toUpperCase() + text.slice(1) : '';
}

/**
 * Both sides of a search pass through this. People leave out quotation marks and the dots of Ё, and phone keyboards put a
 * blank behind each word.
 */
export function toSearchUpperCase(text: string | null | undefined): string {
  return (text ?? '')
    .toUpperCase()
    .replaceAll('Ё', 'Е')
    .replace(/[\s"'«»„“”‘’]+/g, ' ')
    .trim();
}

/** Whether a number or code begins with one of these. */
export function startsWithAny(text: string | null | undefined, beginnings: readonly string[]): boolean {
  return !!text && beginnings.some((beginning) => text.startsWith(beginning));
}

export function hasCyrillic(text: string): boolean {
  return /[а-яё]/i.test(text);
}

/** Takes one slash off the end, no more. */
export function trimTrailingSlash(text: string): string {
  return text.replace(/\/$/, '');
}

/** Puts the values in place of each "%s" in turn; a "%s" without a value stays. */
export function formatString(template: string, ...values: unknown[]): string {
  return template.replace(/%s/gi, (place) => (values.length ? String(values.shift()) : place));
}

/** "*1234" for a long number. */
export function maskTail(text: string, count = 4): string {
  return `*${text.slice(-count)}`;
}

/** Minutes and seconds as MM:SS; an hour reads 60:00. */
export function secondsToMinutesText(value: number | string): string {
  const seconds = parseInt(String(value), 10);
  if (!(seconds >= 0)) {
    return '';
  }
  const twoDigits = (part: number) => String(part).padStart(2, '0');
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;
}

/** Plain text as markup that shows it. */
export function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}

/** A text of the bank may quote anybody's: only its line breaks are markup. What was escaped before stays as it is. */
export function escapeTags(text: string): string {
  return String(text).replace(/<(?!br\s*\/?>)/gi, '&lt;');
}

/** Markup of a plain text in which web addresses are links. */
export function linkify(text: string | null | undefined): string {
  return escapeHtml(text ?? '').replace(
    /(^|\s)((?:https?:\/\/|www\.)\S+)/gi,
    (_, before: string, address: string) => {
      const href = /^www\./i.test(address) ? `http://${address}` : address;
      return `${before}<a href="${href}" target="_blank" rel="noopener">${address}</a>`;
    },
  );
}

/** A number or code that is printed in groups, as it is sent. */
export function withoutBlanks(text: string): string {
  return text.replace(/\s/g, '');
}
