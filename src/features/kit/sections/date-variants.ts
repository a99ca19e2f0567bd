/*
 * Builds models for the less common options of date and period fields: written formats, limits,
 * and parts of the calendar that are switched off. The families are meant for display as a group,
 * while three further models are fields of their own. Event names passed to note end up in a
 * signal that holds the latest few, so the page can show what a field reports.
 */
import { Component, signal } from '@angular/core';
import {
  DateControlModel,
  DatePickerControlComponent,
  DateRange,
  DateRangeControlModel,
  DateRangePickerControlComponent,
} from '@/ui/forms';
import { RelativeDate, dateFormat } from '@/ui/forms/extras';
import { Sample, SectionPage } from '@/ui/showcase';
import { FieldSamples } from './field-samples';
import type { FieldFamily } from './field-samples';

/** The rarer options of days and periods, and what their fields tell a page. */
@Component({
  selector: 'vn-date-variants-section',
  imports: [DatePickerControlComponent, DateRangePickerControlComponent, FieldSamples, Sample, SectionPage],
  templateUrl: './date-variants.html',
})
export class DateVariantsSection {
  /**
   * Taken once when the section is created and shared by the samples below, so it doesn't move on
   * at midnight. It must stay above families, whose initialiser reads it.
   */
  private readonly today = new Date();

  /**
   * In '+0.3.0' the middle part is the months, as the label 'in three months' says. If create
   * gives nothing, the optional call passes undefined to the model instead of throwing. The Year
   * sample sets minYear and maxYear to the same year, which leaves one year to choose from and
   * makes a year selector needless.
   */
  protected readonly families: FieldFamily[] = [
    {
      title: 'Запись даты',
      models: [
        new DateControlModel('Named', this.today, {
          label: 'Месяц словом',
          format: dateFormat('d mmm yyyy'),
        }),
        new DateControlModel('Iso', null, { label: 'Год впереди', format: dateFormat('yyyy-mm-dd') }),
        new DateControlModel('Later', RelativeDate.create('+0.3.0')?.getDate(), {
          label: 'Через три месяца',
        }),
      ],
    },
    {
      title: 'Поле и календарь',
      models: [
        new DateControlModel('Tapped', this.today, {
          label: 'Только выбором',
          editableDateField: false,
          showClearDateBtn: false,
        }),
        new DateControlModel('Button', null, { label: 'Только кнопка', showInputField: false }),
        new DateControlModel('Week', null, {
          label: 'Неделя с воскресенья',
          firstDayOfWeek: 'su',
          satHighlight: false,
          monthSelector: false,
        }),
        new DateControlModel('Year', null, {
          label: 'Только этот год',
          minYear: this.today.getFullYear(),
          maxYear: this.today.getFullYear(),
          yearSelector: false,
        }),
        new DateControlModel('Free', null, {
          label: 'Стрелки без границ',
          minDate: this.today,
          disableHeaderButtons: false,
        }),
      ],
    },
  ];

  protected readonly told = new DateControlModel('Told', null, { label: 'Дата с событиями' });
  /**
   * The range is given year first, but the bounds follow the model's own format with the day
   * first, so '01/12/2024' means the first of December. Change the bounds together with the
   * format. The range begins in November, before minDate, so the sample shows a value that is
   * partly outside its limits.
   */
  protected readonly period = new DateRangeControlModel(
    'Period',
    new DateRange({ from: '2024-11-20', to: '2024-12-10' }),
    {
      label: 'Период в декабре 2024',
      format: dateFormat('dd/mm/yyyy'),
      minDate: '01/12/2024',
      maxDate: '31/12/2024',
      showRanges: false,
    },
  );
  /**
   * Has no label, and its last week is worked out once, when the section is created.
   */
  protected readonly inline = new DateRangeControlModel('Inline', DateRange.getLastWeek(), {
    alwaysShow: true,
    showRanges: false,
  });
  /**
   * The array is typed as readonly, so it can't be changed in place; note replaces it instead.
   */
  protected readonly events = signal<readonly string[]>([]);

  protected note(event: string): void {
    // Keeps the last three entries and adds the new one, so there are at most four: after a, b, c,
    // d, the event e leaves b, c, d, e. A new array is needed because a signal compares by
    // identity and wouldn't report a push into the old one.
    this.events.update((events) => [...events.slice(-3), event]);
  }
}
