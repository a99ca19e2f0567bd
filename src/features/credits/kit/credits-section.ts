/*
 * Shows the credit widgets side by side on live data: every credit as a tile and a row, then an
 * indicator, a ring of days, a schedule and the program groups. One load gathers the credits, the
 * groups and a summary of the first credit's schedule into a single object, and the template draws
 * from that. The date picker, the counters and the schedule share the summary's period, so a
 * change in the picker reaches all three.
 */
import { Component, inject } from '@angular/core';
import { forkJoin, map, of, switchMap } from 'rxjs';
import { CreditService, ProductActionService, ProductService } from '@/products';
import { CreditPaymentScheduleComponent } from '@/products/credits';
import { CreditPlatesItemComponent, CreditTableItemComponent } from '@/products/lists';
import { DateRangePickerControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { CreditProgramService } from '../request/credit-program-service';
import { CreditIndicatorComponent } from './credit-indicator';
import { CreditScheduleSummary } from './credit-schedule-summary';

/**
 * The ring is a circle with one dash as long as its circumference, 2π × 59 ≈ 370.7, pushed back by
 * the offset. With 15 days to go after a month of 30 the share is 0.5, so the offset is about
 * 185.4 and half the ring is drawn. The outer edge lies at 59 + 4 = 63, inside the 65 units that
 * the view box gives each side; a larger radius or stroke must keep within that.
 */
@Component({
  selector: 'vn-credits-section',
  imports: [
    CreditIndicatorComponent,
    CreditPaymentScheduleComponent,
    CreditPlatesItemComponent,
    CreditTableItemComponent,
    DateRangePickerControlComponent,
    LoadedComponent,
    Sample,
    SectionPage,
    UiButtonComponent,
  ],
  template: `
    <vn-section title="Кредиты">
      <vn-loaded
        class="stack"
        [data]="data"
        failedTitle="Не удалось загрузить кредиты"
        emptyTitle="Кредитов нет"
      >
        @if (data.value(); as content) {
          @for (credit of content.credits; track credit.Id) {
            <vn-sample title="Плитка и строка таблицы">
              <div class="stack stack_close">
                <credit-plates-item [product]="credit" />
                <credit-table-item
                  class="card"
                  [model]="credit"
                  (selectOn)="actions.handleProductAction($event, 'select')"
                  (menuSelect)="actions.handleProductAction(credit, $event)"
                />
              </div>
            </vn-sample>
          }
          @let summary = content.summary;
          <vn-sample title="Индикатор">
            <vn-credit-indicator class="card card_pad" [idCredit]="content.credits[0].Id" />
          </vn-sample>
          <vn-sample title="Дней до платежа">
            <svg width="130" height="130" viewBox="-65 -65 130 130">
              <circle
                fill="none"
                stroke="var(--accent)"
                stroke-width="8"
                [attr.r]="summary.DiagramRadius"
                [attr.stroke-dasharray]="summary.StrokeDasharray"
                [attr.stroke-dashoffset]="summary.StrokeDashoffset"
              />
              <text text-anchor="middle" dominant-baseline="middle">{{ summary.NextPlanPaysDayCount }}</text>
            </svg>
          </vn-sample>
          <vn-sample title="График за период">
            <div class="stack stack_close">
              <date-range-picker-control [model]="summary.DateRange.dateRange" />
              <vn-ui-button type="link" (onClick)="summary.DropFilter()">Весь срок</vn-ui-button>
              <p>
                Оплачено: {{ summary.CounterFactPaysText() }}, впереди: {{ summary.CounterPlanPaysText() }}
              </p>
              <credit-payment-schedule [paymentSchedule]="summary.schedule" [period]="summary.period()" />
              <p class="text-small">{{ summary.schedule.CurrencyInfoString }}</p>
            </div>
          </vn-sample>
          <vn-sample title="Группы программ">
            @for (group of content.groups; track group.Id) {
              <p>{{ group.Caption }}</p>
            }
          </vn-sample>
        }
      </vn-loaded>
    </vn-section>
  `,
})
export class CreditsSection {
  /**
   * Supplies the list of credits, which has to arrive first because the schedule is requested by
   * the first credit's id.
   */
  private readonly productService = inject(ProductService);
  private readonly creditService = inject(CreditService);
  private readonly programService = inject(CreditProgramService);

  /**
   * Both outputs of a row end in the same handler: a click passes the fixed action 'select', a
   * menu choice passes its own action with the credit of the loop.
   */
  protected readonly actions = inject(ProductActionService);
  /**
   * The summary is built once per load and takes the current time then, so the day count stays as
   * it was until the next load. A reload also replaces the summary, and with it the period chosen
   * in the picker.
   */
  protected readonly data = new CompanyData({
    // The length check protects credits[0]: without credits nothing more is requested and the
    // value is undefined, which keeps the content block closed. Otherwise forkJoin runs both
    // requests together and delivers once both complete, so a failure of either fails the whole
    // load.
    load: () =>
      this.productService.getList().pipe(
        switchMap(({ Credits: credits }) =>
          credits.length
            ? forkJoin([
                this.creditService.getCreditPaymentSchedule(credits[0].Id),
                this.programService.getCreditTypeGroup(),
              ]).pipe(
                map(([schedule, groups]) => ({
                  credits,
                  groups,
                  summary: new CreditScheduleSummary(schedule),
                })),
              )
            : of(undefined),
        ),
      ),
  });
}
