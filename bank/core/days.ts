/** YYYY-MM-DD, as the bank writes days in its answers. */
export function isoDay(date: Date): string {
  return [date.getFullYear(), date.getMonth() + 1, date.getDate()]
    .map((part) => `${part}`.padStart(2, '0'))
    .join('-');
}

/** Midnight here of the day that a text begins with as YYYY-MM-DD. */
export function dayOf(text: string): Date {
  return new Date(`${text.slice(0, 10)}T00:00`);
}

/** DD.MM.YYYY, as people read it. */
export function dottedDay(date: Date): string {
  return date.toLocaleDateString('ru-RU');
}

/** The moment `days` days from now, to the minute; in the past if negative. */
export function inDays(days: number): Date {
  return new Date(Date.now() + days * 86_400_000);
}

/** The given time `days` days ago, but never later than a minute ago. */
export function daysAgo(days: number, hour = 12, minute = 0): Date {
  const at = inDays(-days);
  at.setHours(hour, minute, 0, 0);
  return at.getTime() < Date.now() - 60_000 ? at : new Date(Date.now() - (1440 - hour * 60 - minute) * 1000);
}
