/**
 * Decides from the text of a point's working hours whether it is open at a given moment by the
 * device's local clock. The days are checked first, then the times.
 */
const week = ['пн', 'вт', 'ср', 'чт', 'пт', 'сб', 'вс'];
export const allDay = 'круглосуточно';

/** Reads a text such as "Пн-Пт 9.00-18.00", "Ежедневно 8.00-22.00" or "Круглосуточно". What it can't read is closed. */
export function isOpenNow(worktime: string, now = new Date()): boolean {
  const text = worktime.toLowerCase();
  if (text === allDay) return true;

  const days = text.startsWith('ежедневно') ? ['пн', 'вс'] : (text.match(/[а-яё]{2}/g) ?? []);
  const [firstDay, lastDay] = days.map((day) => week.indexOf(day));
  // Counts from Monday, as `week` does: `getDay` gives 0 for Sunday, and (0 + 6) % 7 is 6.
  const today = (now.getDay() + 6) % 7;
  // Negated as a whole, so that a missing day, which makes a comparison false, also means closed.
  if (!(firstDay <= today && today <= lastDay)) return false;
  if (text.includes(allDay)) return true;

  const times = (text.match(/\d{1,2}\D\d{2}/g) ?? []).map(toMinutes);
  const minutes = now.getHours() * 60 + now.getMinutes();
  // The closing minute is already closed: for 9.00-18.00 the range is 540 to 1079.
  return times.length === 2 && times[0] <= minutes && minutes < times[1];
}

function toMinutes(time: string): number {
  const [hours, minutes] = time.split('.').map(Number);
  return hours * 60 + minutes;
}
