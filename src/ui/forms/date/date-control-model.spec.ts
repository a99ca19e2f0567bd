import { DateControlModel } from './date-control-model';
import type { DateOptions } from './date-control-model';
import { dottedDate } from './date-format';
import { DateRange } from './date-range';
import { DateRangeControlModel } from './date-range-control-model';

const messageOf = (model: DateControlModel) => model.Control.errors?.['fileFormat']?.message ?? '';

it.each<[Date, DateOptions, string]>([
  [new Date(1934, 11, 31), {}, 'Дата не может быть ранее, чем 01.01.1935'],
  [new Date(1935, 0, 1), {}, ''],
  [new Date(2100, 0, 1, 12), {}, ''],
  [new Date(2100, 0, 2), {}, 'Дата не может быть позднее, чем 01.01.2100'],
  [new Date(2020, 1, 29), { minDate: new Date(2020, 2, 1) }, 'Дата не может быть ранее, чем 01.03.2020'],
  [new Date(2020, 2, 14, 18), { maxDate: new Date(2020, 2, 14, 9) }, ''],
  [new Date(2020, 2, 14), { disableWeekends: true }, 'Выберите рабочий день'],
  [new Date(NaN), {}, 'Недопустимый формат даты'],
])('of the day %s with %o it says "%s", and the calendar agrees', (day, options, message) => {
  const model = new DateControlModel('Date', null, options);
  model.Control.setValue(day);
  expect(messageOf(model)).toBe(message);
  expect(model.isDisabledDay(day)).toBe(!!message);
});

it('a date holds the midnight of its day, whatever it was made from', () => {
  const model = new DateControlModel('Date', '2020-03-15T10:30');
  expect(model.CurrentValue).toEqual(new Date(2020, 2, 15));
  expect(model.Control.touched).toBe(true);
  model.setValue(new Date(2020, 2, 16, 23));
  expect(model.CurrentValue).toEqual(new Date(2020, 2, 16));
  model.Control.setValue(new Date(NaN));
  expect(model.CurrentValue).toBeNull();
});

it.each<[DateOptions, number, string]>([
  [{ keepsToday: true }, 27, ''],
  [{ keepsToday: true, readonly: true }, 26, 'Дата не может быть ранее, чем 27.12.2026'],
  [{}, 26, 'Дата не может быть ранее, чем 27.12.2026'],
])('a field with today and %o holds the day %i the next morning, and says "%s"', (options, day, message) => {
  vi.useFakeTimers({ now: new Date(2026, 11, 26, 18) });
  const model = new DateControlModel('Date', new Date(), { minDate: () => new Date(), ...options });
  vi.setSystemTime(new Date(2026, 11, 27, 9));
  model.followCalendar();
  expect([model.CurrentValue?.getDate(), messageOf(model)]).toEqual([day, message]);
  vi.useRealTimers();
});

it.each([
  ['2027-04-20T12:00+10:00', 'Asia/Vladivostok', 'Europe/Moscow', '20.04.2027'],
  ['2027-04-20T03:00+10:00', 'Asia/Vladivostok', 'Europe/Moscow', '20.04.2027'],
  ['2027-04-20T12:00+03:00', 'Europe/Moscow', 'Asia/Vladivostok', '20.04.2027'],
  ['2027-04-20T20:00+03:00', 'Europe/Moscow', 'Asia/Vladivostok', '21.04.2027'],
])(
  'at %s a flight from %s to %s makes today %s, and leaves a chosen day as it is',
  (now, from, to, today) => {
    vi.useFakeTimers({ now: new Date(now) });
    vi.stubEnv('TZ', from);
    const first = new DateControlModel('First', new Date(), { keepsToday: true });
    const chosen = new DateControlModel('Chosen', '2027-04-19', { keepsToday: true });
    vi.stubEnv('TZ', to);
    const days = [first, chosen].map((model) => {
      model.followCalendar();
      return dottedDate.write(model.CurrentValue);
    });
    expect(days).toEqual([today, '19.04.2027']);
    vi.unstubAllEnvs();
    vi.useRealTimers();
  },
);

it('a date keeps its bounds when it is made read-only, and takes new ones', () => {
  const model = new DateControlModel('Date', new Date(2020, 0, 1), { minDate: new Date(2020, 2, 1) });
  model.setReadonly(true);
  expect(messageOf(model)).toBe('Дата не может быть ранее, чем 01.03.2020');
  model.replaceOptions({ minDate: undefined });
  expect([messageOf(model), model.isDisabledDay(new Date(2019, 0, 1))]).toEqual(['', false]);
});

it.each([
  ['2024-12-01', '2024-12-10', true],
  ['2024-11-30', '2024-12-10', false],
  ['2024-12-20', '2025-01-01', false],
  ['2024-12-10', '2024-12-09', false],
  ['2024-12-01', '2024-12-12', false],
  ['2024-12-31', undefined, true],
])('of December, ten days apart at most, from %s to %s is accepted: %s', (from, to, accepted) => {
  const model = new DateRangeControlModel('Period', null, {
    minDate: new Date(2024, 11, 1, 12),
    maxDate: new Date(2024, 11, 31),
    maxPeriodLength: 10,
  });
  expect(model.accepts(new DateRange({ from, to }))).toBe(accepted);
});

it('setOptions moves only the calendar’s bound; the other options and the rules stay', () => {
  const [minDate, maxDate] = [new Date(2024, 5, 3), new Date(2025, 0, 1)];
  const model = new DateControlModel('Date', null, { required: true, maxDate, disableWeekends: true });
  model.setOptions({ minDate });
  model.setReadonly(false);
  expect(model.Bounds).toEqual({ start: minDate, end: maxDate });
  expect(model.isDisabledDay(new Date(2024, 5, 8))).toBe(true);
  const isValid = (day: Date | null) => {
    model.setValue(day);
    return model.Control.valid;
  };
  expect([null, new Date(2030, 0, 1), new Date(2024, 0, 9)].map(isValid)).toEqual([false, false, true]);
});
