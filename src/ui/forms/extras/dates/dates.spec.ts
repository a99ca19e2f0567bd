/*
 * Checks date formats, relative offsets, the bounds of a date model and the two pickers. The first
 * tests are plain calls that need no page. The last two draw a picker, give it a model, click
 * through its calendar and compare the events and values that come out.
 */
import { TestBed } from '@angular/core/testing';
import { DateUtils } from '@/core/utilities';
import { DateControlModel } from '../../date/date-control-model';
import type { DateOptions } from '../../date/date-control-model';
import { CalendarToggleReason, DatePickerControlComponent } from '../../date/date-picker-control';
import { DateRange } from '../../date/date-range';
import { DateRangeControlModel } from '../../date/date-range-control-model';
import { DateRangePickerControlComponent } from '../../date/date-range-picker-control';
import { dateFormat } from './date-format';
import { RelativeDate } from './relative-date';

/**
 * Months count from zero, so this is the fifth of March. Day and month have one digit each, which
 * makes "d" and "dd" give different texts.
 */
const march = new Date(2020, 2, 5);

it.each([
  ['DD.MM.YYYY', '05.03.2020'],
  ['d/m/yyyy', '5/3/2020'],
  ['yyyy-mm-dd', '2020-03-05'],
  ['d mmm, yyyy', '5 мар, 2020'],
])('%s writes and reads %s', (pattern, text) => {
  expect(dateFormat(pattern).write(march)).toBe(text);
  // Upper case matters for the month's name alone: "МАР" has to be found among labels in lower
  // case.
  expect(dateFormat(pattern).read(text.toUpperCase())).toEqual(march);
});

// A two-letter token takes "5" as well as "05", but a one-letter token refuses a leading zero.
// "15.03" has two parts for three tokens, and "мор" is no known label, so it becomes month 0,
// which is no date.
it.each([
  ['dd.mm.yyyy', '5.3.2020', march],
  ['dd.mm.yyyy', '005.03.2020', null],
  ['dd.mm.yyyy', '15.03', null],
  ['dd.mm.yyyy', '29.02.2021', null],
  ['d.m.yyyy', '05.3.2020', null],
  ['d mmm yyyy', '5 мор 2020', null],
])('%s reads %s as %s', (pattern, text, date) => expect(dateFormat(pattern).read(text)).toEqual(date));

// All start from 31 January 2021. "+2.1.0" goes to 31.01.2023 and then to 28.02.2023, as February
// has no 31st; "+0.1.1" stops at 28.02.2021 before it adds the day. Without a sign there is no
// offset, and the missing date is written as an empty text.
it.each([
  ['через + 2.1.0 года', '+2.1.0', '28.02.2023'],
  ['+0.1.1', '+0.1.1', '01.03.2021'],
  ['-0.03.0', '-0.3.0', '31.10.2020'],
  ['2.1.0', undefined, ''],
])('the offset in "%s" is %s and leads to %s', (text, written, day) => {
  const offset = RelativeDate.create(text);
  expect(offset?.serialize()).toBe(written);
  expect(DateUtils.toShortDate(offset?.getDate(new Date(2021, 0, 31)))).toBe(day);
});

it('an offset without a sign leads forward', () =>
  expect(new RelativeDate({ Days: 3 }).serialize()).toBe('+0.0.3'));

// A year bound stands for its first or last day: `maxYear` 2019 gives 31.12.2019, which is earlier
// than the `maxDate` in 2030 and so wins. The message writes the bound in the field's own format.
it.each<[DateOptions, string]>([
  [{ minYear: 2021, format: dateFormat('yyyy-mm-dd') }, 'Дата не может быть ранее, чем 2021-01-01'],
  [{ maxYear: 2019, maxDate: new Date(2030, 0) }, 'Дата не может быть позднее, чем 31.12.2019'],
  [{ maxYear: 2030, maxDate: new Date(2020, 0) }, 'Дата не может быть позднее, чем 01.01.2020'],
])('the narrower bound of %j holds', (options, message) =>
  expect(new DateControlModel('Date', march, options).Control.errors).toEqual({ fileFormat: { message } }),
);

it("a field that can't be typed into opens its calendar, and tells what happens", async () => {
  const model = new DateControlModel('Date', march, { editableDateField: false, firstDayOfWeek: 'su' });
  const fixture = TestBed.createComponent(DatePickerControlComponent);
  const { calendarToggle, calendarViewChanged, inputFieldChanged } = fixture.componentInstance;
  const told: unknown[] = [];
  // The subscriptions come before the model is set, since the field tells its starting value too,
  // the first entry expected below.
  calendarToggle.subscribe((reason) => told.push(CalendarToggleReason[reason]));
  calendarViewChanged.subscribe(({ month, last }) => told.push([month, last.number, last.weekday]));
  inputFieldChanged.subscribe(({ value }) => told.push(value));
  fixture.componentRef.setInput('model', model);
  await fixture.whenStable();
  const field = (fixture.nativeElement as HTMLElement).querySelector('input')!;
  expect(field.readOnly).toBe(true);

  field.click();
  await fixture.whenStable();
  expect(document.querySelector('th')?.textContent).toBe('Вс');
  document.querySelector<HTMLElement>('.day')!.click();
  await fixture.whenStable();
  // The view event counts months from one and describes the last day shown: 31 March 2020, a
  // Tuesday. The calendar closes before the new value is told.
  expect(told).toEqual(['05.03.2020', 'Open', [3, 31, 'tu'], 'CloseByDateSel', '01.03.2020']);
});

// The period begins on 20 November, before the lower bound, so the panel offers 1 December
// instead. That is a proposal only: after leaving, the model still holds the same object, which
// `toBe` checks by identity.
it('a period from outside is offered only within the bounds, and leaving changes nothing', async () => {
  const period = new DateRange({ from: '2024-11-20', to: '2024-12-10' });
  const model = new DateRangeControlModel('Period', period, {
    format: dateFormat('dd/mm/yyyy'),
    minDate: '01/12/2024',
  });
  const fixture = TestBed.createComponent(DateRangePickerControlComponent);
  const cancel = vi.fn();
  fixture.componentInstance.cancel.subscribe(cancel);
  fixture.componentRef.setInput('model', model);
  await fixture.whenStable();
  (fixture.nativeElement as HTMLElement).querySelector('button')!.click();
  await fixture.whenStable();
  const ends = [...document.querySelectorAll<HTMLInputElement>('.end__input')];
  expect(ends.map(({ value }) => value)).toEqual(['01/12/2024', '10/12/2024']);

  document.querySelector<HTMLElement>('.ui-btn-secondary')!.click();
  expect(cancel).toHaveBeenCalledOnce();
  expect(model.CurrentValue).toBe(period);
});
