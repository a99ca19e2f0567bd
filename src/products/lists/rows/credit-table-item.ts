/*
 * Draws a credit either as a single button that offers to show it again, when it is hidden, or as
 * a sliding row with its rate, progress, next payment and overdue sum. `createViewModel` supplies
 * the view and its menu, and `daysLeft` derives from that view whether the next payment is
 * mentioned and whether its icon is highlighted. Taps and chosen actions leave through the outputs
 * of the base class, so the row itself changes nothing.
 */
import { Component, computed } from '@angular/core';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import type { CreditModel } from '../../models/credit-model';
import { CreditLineProductModel } from '../progress/credit-line-product-model';
import { CreditProgressBarComponent } from '../progress/credit-progress-bar';
import { ProductSelectDirective } from './product-select-directive';
import { SlidingRowComponent } from './sliding-row';

/** A credit as a row of a table; it slides aside to show its actions. */
@Component({
  selector: 'credit-table-item',
  imports: [CreditProgressBarComponent, IconComponent, MoneyComponent, SlidingRowComponent],
  template: `
    @let credit = viewModel();
    @if (credit.Hidden) {
      <button type="button" class="row row_hidden" (click)="menuSelect.emit('show')">
        Скрытый кредит «{{ credit.Title }}»
      </button>
    } @else {
      <vn-sliding-row [actions]="credit.ProductActions" (chosen)="menuSelect.emit($event)">
        <button type="button" class="row" (click)="selectOn.emit(model())">
          <span class="mark"><vn-icon name="percent" /></span>
          <span class="row__text">
            <span class="title">
              <span class="text-lines">{{ credit.Title }}</span>
              @if (credit.InterestRate) {
                <span class="text-small">{{ credit.InterestRate }}%</span>
              }
            </span>
            @if (credit.CreditInformation) {
              <credit-progress-bar [model]="credit" />
            }
            @if (daysLeft() > 0 && credit.NextCreditPayment; as next) {
              <span class="text-small">
                <vn-icon name="schedule" [class.near]="daysLeft() < 5" />
                Сл. платеж: <vn-money [amount]="next.Amount.Amount" [currency]="next.Amount.Currency" /> до
                {{ next.NextDate }}
              </span>
            }
            @if (credit.OutstandingAmount; as overdue) {
              <span class="overdue">
                <vn-icon name="warning" /><span class="only-spoken">Просрочен платеж</span>
                <vn-money [amount]="overdue.Amount" [currency]="overdue.Currency" />
              </span>
            }
          </span>
        </button>
      </vn-sliding-row>
    }
  `,
  styleUrl: './table-row.css',
  styles: `
    .title {
      display: grid;
      grid-template-columns: minmax(0, 1fr) auto;
      align-items: baseline;
      gap: var(--s2);
    }
    .near {
      color: var(--warn-ink);
    }
    .overdue {
      position: relative;
      color: var(--error-ink);
    }
    .overdue vn-icon {
      margin-inline-end: var(--s1);
    }
  `,
})
export class CreditTableItemComponent extends ProductSelectDirective<CreditModel, CreditLineProductModel> {
  /**
   * `NextPayDays` is negative while the payment is still ahead, so the sign is turned: -3 gives 3
   * days left, which shows the payment and, being under 5, marks the icon. A value of 0, a missing
   * one or a positive one gives nothing above 0, and the template then leaves the payment line
   * out.
   */
  protected readonly daysLeft = computed(() => -(this.viewModel().NextPayDays ?? 0));

  /**
   * Runs inside the base's computed value, so it must build a fresh view and not write signals.
   */
  protected override createViewModel(product: CreditModel): CreditLineProductModel {
    const credit = new CreditLineProductModel(product);
    credit.ProductActions = credit.getFilteredActions(['payLoan', 'hide']);
    return credit;
  }
}
