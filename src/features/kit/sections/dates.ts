/*
 * Builds the samples for date fields, period fields and sliders as three lists, each entry pairing
 * a title with a model. Dates that depend on the current day are worked out when the section is
 * created. Model names repeat within each list, so these models are separate samples and couldn't
 * share one form group keyed by name.
 */
import { Component } from '@angular/core';
import { DateUtils } from '@/core/utilities';
import {
  DateControlModel,
  DatePickerControlComponent,
  DateRange,
  DateRangeControlModel,
  DateRangePickerControlComponent,
  PeriodPresets,
  RangeSliderControl,
  SliderControlComponent,
} from '@/ui/forms';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-dates-section',
  imports: [
    DatePickerControlComponent,
    DateRangePickerControlComponent,
    Sample,
    SectionPage,
    SliderControlComponent,
  ],
  templateUrl: './dates.html',
})
export class DatesSection {
  /**
   * One value serves as a start date and as a limit in the samples below, so they agree on which
   * day it is. It has to be declared before monthAgo and the lists, which read it while the
   * instance is being built.
   */
  private readonly today = new Date();
  /**
   * Lies 30 days back, so the payment date that starts on it is earlier than its own minDate of
   * today. That sample shows a value outside the allowed days.
   */
  private readonly monthAgo = DateUtils.subtractDays(this.today, 30);

  protected readonly dates = [
    {
      title: 'Пустая, обязательная',
      model: new DateControlModel('Date', null, { label: 'Дата выдачи', required: true }),
    },
    {
      title: 'Заполнена, сегодня отмечено',
      model: new DateControlModel('Date', this.today, {
        label: 'Дата документа',
        hint: 'Дата, которая стоит на документе.',
        markCurrentDay: true,
      }),
    },
    {
      title: 'Не раньше, чем сегодня',
      model: new DateControlModel('Date', this.monthAgo, {
        label: 'Дата платежа',
        minDate: this.today,
        disableWeekends: true,
      }),
    },
    {
      title: 'Только для чтения',
      model: new DateControlModel('Date', this.today, { label: 'Дата договора', readonly: true }),
    },
    {
      title: 'Недоступна',
      model: new DateControlModel('Date', null, { label: 'Дата закрытия', disabled: true }),
    },
  ];
  /**
   * The last sample allows a maxPeriodLength of 29 under a title that says 30 days: the option
   * counts the step from the first day to the last, not the days themselves. From the 1st to the
   * 30th is a step of 29 and covers 30 days. Change the title and the option together, keeping
   * that difference of one.
   */
  protected readonly periods = [
    {
      title: 'Не выбран',
      model: new DateRangeControlModel('Period', null, {
        label: 'Срок действия',
        placeholder: 'Выберете дату',
        minDate: this.today,
        preDefinedRanges: [PeriodPresets.presets().next_month, PeriodPresets.presets().next_year],
      }),
    },
    {
      title: 'Выбран',
      model: new DateRangeControlModel('Period', DateRange.getLastWeek(), {
        label: 'Период операций',
        required: true,
        maxDate: this.today,
      }),
    },
    {
      title: 'Только для чтения',
      model: new DateRangeControlModel('Period', DateRange.getLastMonth(), {
        label: 'Период выписки',
        readonly: true,
      }),
    },
    {
      title: 'Прямо на странице, не длиннее 30 дней',
      model: new DateRangeControlModel('Period', DateRange.getLastWeek(), {
        alwaysShow: true,
        maxDate: this.today,
        maxPeriodLength: 29,
      }),
    },
  ];
  /**
   * The third argument describes the field and the fourth the scale. With a step of 1000 from 0 to
   * 500000 there are 500 steps, and 150000 falls exactly on the 150th. The caption repeats the
   * maximum as fixed text, so it has to be changed along with max. The second slider gives no step
   * and starts at 20, halfway between 0 and 40.
   */
  protected readonly sliders = [
    {
      title: 'Сумма',
      model: new RangeSliderControl(
        'Limit',
        150000,
        { label: 'Снятие наличных в месяц', currency: 'RUB', caption: 'из 500 000' },
        { min: 0, max: 500000, step: 1000, needDelimiter: true },
      ),
    },
    {
      title: 'Только для чтения',
      model: new RangeSliderControl(
        'Limit',
        20,
        { label: 'Операций в день', readonly: true },
        { min: 0, max: 40 },
      ),
    },
  ];
}
