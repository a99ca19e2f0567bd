/*
 * Checks the wording of remaining time and of moments in local time.
 */
import { remainingTime, toLongDateTime, toUtcKeepingTime, weekdayShortName } from './date-utils';

// 777 days are 25 months of 31 days and 2 days over; 25 months make 2 years and 1 month. Years
// appear from 372 days on.
it.each([
  [-3, 'Осталось', '0 дней'],
  [1, 'Остался', '1 день'],
  [45, 'Осталось', '45 дней'],
  [372, 'Остался', '1 год 0 месяцев 0 дней'],
  [777, 'Осталось', '2 года 1 месяц 2 дня'],
])('of %i days it says "%s %s"', (days, Title, Time) => {
  expect(remainingTime(new Date(0), new Date(days * 86_400_000))).toEqual({ Title, Time });
});

it('writes a moment by the phone’s own clock', () => {
  const moment = new Date(2021, 4, 2, 0, 5);
  expect([toLongDateTime(moment), toUtcKeepingTime(moment), weekdayShortName(moment)]).toEqual([
    '2 мая 2021; 00:05:00',
    '2021-05-02T00:05:00Z',
    'вс',
  ]);
});
