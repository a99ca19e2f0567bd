/** When the tests begin: at noon of an ordinary Wednesday, or of `DAY`, whatever the day outside. */
const start = new Date(`${process.env['DAY'] || '2027-04-14'}T12:00+03:00`);

/** By how many milliseconds the clocks of the tests, their banks and their pages are ahead. */
export const lead = start.getTime() - Date.now();

/** Runs here, and in each page before anything else. */
export function advanceClock(lead: number): void {
  const { now } = Date;
  Date.now = () => now() + lead;
  globalThis.Date = new Proxy(Date, {
    construct: (date, given, type) =>
      Reflect.construct(date, given.length > 0 ? given : [Date.now()], type) as Date,
  });
}

advanceClock(lead);
