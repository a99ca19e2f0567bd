import { Component, input, model } from '@angular/core';
import { DateUtils } from '@/core/utilities';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import { CreditPayKind } from './credit-schedule-model';
import type { CreditPayModel } from './credit-schedule-model';

/** The payments of a year; each opens into its parts. */
@Component({
  selector: 'credit-payment-schedule-table',
  imports: [IconComponent, MoneyComponent],
  template: `
    <div table-head><span>Дата платежа</span><span>Платеж</span></div>
    @for (pay of model(); track keyOf(pay)) {
      @let isNext = pay.Type === kinds.Next;
      <details
        [class.next]="isNext"
        [class.is-outstanding]="isNext && isOutstanding()"
        [open]="opened().has(keyOf(pay))"
      >
        <summary class="row" (click)="toggle(keyOf(pay), $event)">
          <span class="row__text">
            {{ dayOf(pay) }}
            @if (isNext) {
              <span class="state">{{ isOutstanding() ? 'Просрочен платеж' : 'Ближайший платеж' }}</span>
            }
          </span>
          @if (pay.Type === kinds.Fact) {
            <vn-icon class="sum_in" name="check" /><span class="only-spoken">Оплачен</span>
          } @else if (isNext) {
            <vn-icon [name]="isOutstanding() ? 'warning' : 'schedule'" />
          }
          <vn-money class="sum" [amount]="pay.Amount" [currency]="currency()" />
        </summary>
        <dl class="text-small">
          <dt>Сумма долга</dt>
          <dd><vn-money [amount]="pay.Rest" [currency]="currency()" /></dd>
          <dt>Проценты</dt>
          <dd><vn-money [amount]="pay.Percent" [currency]="currency()" /></dd>
          <dt>Основной долг</dt>
          <dd><vn-money [amount]="pay.Principal" [currency]="currency()" /></dd>
        </dl>
      </details>
    }
  `,
  styles: `
    [table-head] {
      justify-content: space-between;
    }
    details + details {
      border-top: 1px solid var(--line);
    }
    summary {
      position: relative;
      gap: var(--s1) var(--s2);
      min-height: 52px;
      cursor: pointer;
    }
    .next {
      background: var(--accent-soft);
    }
    .is-outstanding {
      background: var(--error-soft);
    }
    .is-outstanding summary {
      color: var(--error-ink);
    }
    .state {
      display: block;
      font: var(--t-note);
    }
    dl {
      display: grid;
      grid-template-columns: 1fr auto;
      gap: var(--s1) var(--s3);
      padding: 0 var(--s4) var(--s3);
    }
    dt {
      overflow-wrap: anywhere;
    }
    dd {
      text-align: end;
    }
  `,
})
export class CreditPaymentScheduleTableComponent {
  readonly model = input.required<readonly CreditPayModel[]>();
  readonly currency = input.required<string>();
  /** The next payment is overdue. */
  readonly isOutstanding = input(false);
  /** The payments whose parts are shown. The schedule keeps them, since a closed year has no table. */
  readonly opened = model<ReadonlySet<string>>(new Set());

  protected readonly kinds = CreditPayKind;

  /** "05 марта". */
  protected dayOf({ PayDate }: CreditPayModel): string {
    return DateUtils.toDayMonth(PayDate).replace(/^\d /, '0$&');
  }

  /** Recognises a payment when the schedule is read anew. */
  protected keyOf(pay: CreditPayModel): string {
    return JSON.stringify(pay);
  }

  protected toggle(key: string, event: Event): void {
    event.preventDefault();
    const opened = new Set(this.opened());
    if (!opened.delete(key)) {
      opened.add(key);
    }
    this.opened.set(opened);
  }
}
