/*
 * Supplies a template in its own file with dates already formatted by `DateUtils` and with texts
 * for the pipes and the link component.
 */
import { Component } from '@angular/core';
import { DateUtils } from '@/core/utilities';
import {
  ContragentNameFormatDirective,
  DateFormatPipe,
  FormatPhoneNumberPipe,
  GetCountFormsPipe,
  HighlightPipe,
  InnerLinkComponent,
  TextLineBreakerPipe,
} from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-texts-section',
  imports: [
    ContragentNameFormatDirective,
    DateFormatPipe,
    FormatPhoneNumberPipe,
    GetCountFormsPipe,
    HighlightPipe,
    InnerLinkComponent,
    Sample,
    SectionPage,
    TextLineBreakerPipe,
  ],
  templateUrl: './texts.html',
})
export class TextsSection {
  /**
   * Must be declared before `dates`, as fields are initialized in order. It is read once, so the
   * page doesn't follow the clock.
   */
  protected readonly today = new Date();
  /**
   * `getMonth` counts from 0, so January is passed as 0. The last entry spans 400 days, more than
   * a year.
   */
  protected readonly dates = [
    DateUtils.toLongDateTime(this.today),
    `${DateUtils.weekdayShortName(this.today)}, ${DateUtils.monthName(this.today.getMonth())}`,
    DateUtils.shortMonthName(this.today.getMonth()),
    DateUtils.toUtcKeepingTime(this.today),
    Object.values(DateUtils.remainingTime(this.today, DateUtils.addDays(this.today, 400))).join(' '),
  ];
  protected readonly link = 'Согласен с <a href="https://example.org/rules">условиями обслуживания</a>';
  protected readonly letter = 'Добрый день!\nВыписка за май готова.';
}
