/*
 * Renders one credit either as a button that brings a hidden credit back, or as a sliding row with
 * its progress, next payment, overdue sum and rate. The raw credit comes in through the input, is
 * wrapped once in a view model, and the template and the other computed values read that wrapper.
 * Clicks and menu choices leave through the inherited select and selectMenu, so the row itself
 * changes nothing.
 */
import { Component, computed, input } from '@angular/core';
import { IonItem, IonItemOptions, IonItemSliding } from '@ionic/angular';
import { CreditModel, ProductContextMenuComponent, ProductSelectDirective } from '@/products';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import { CreditLineProductModel } from './credit-line-product-model';
import { CreditProgressBarComponent } from './credit-progress-bar';

/** A credit as a row of a table; it slides aside to show its actions. */
@Component({
  selector: 'credit-table-item',
  imports: [
    CreditProgressBarComponent,
    IconComponent,
    IonItem,
    IonItemOptions,
    IonItemSliding,
    MoneyComponent,
    ProductContextMenuComponent,
  ],
  template: `
    @let credit = viewModel();
    @if (credit.Hidden) {
      <button type="button" class="row text-small" (click)="selectMenu('show')">
        Скрытый кредит «{{ credit.Title }}»
      </button>
    } @else {
      <ion-item-sliding>
        <ion-item lines="none">
          <button type="button" class="row" (click)="select(model())">
            <span class="mark"><vn-icon name="percent" /></span>
            <span class="row__text stack stack_close">
              <span class="text-strong text-cut">{{ credit.Title }}</span>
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
                <span class="overdue"
                  ><vn-icon name="warning" />
                  <vn-money [amount]="overdue.Amount" [currency]="overdue.Currency"
                /></span>
              }
            </span>
            @if (credit.InterestRate) {
              <span>{{ credit.InterestRate }}%</span>
            }
          </button>
        </ion-item>
        @if (actions().length) {
          <ion-item-options>
            <product-context-menu [items]="actions()" (select)="selectMenu($event)" />
          </ion-item-options>
        }
      </ion-item-sliding>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    ion-item {
      --padding-start: 0;
      --inner-padding-end: 0;
    }
    .near {
      color: var(--warn-ink);
    }
    .overdue {
      color: var(--error-ink);
    }
  `,
})
export class CreditTableItemComponent extends ProductSelectDirective<CreditModel> {
  /**
   * The row's click hands on this raw credit rather than the view model, since the base directive
   * is typed for CreditModel.
   */
  readonly model = input.required<CreditModel>();

  /**
   * Rebuilt only when the input delivers another credit, so the actions and the day count derive
   * from the same instance.
   */
  protected readonly viewModel = computed(() => new CreditLineProductModel(this.model()));
  /**
   * An empty list leaves out the options block altogether, and the row then has no menu behind it.
   */
  protected readonly actions = computed(() => this.viewModel().getFilteredActions(['payLoan', 'hide']));
  /**
   * Flips the sign: NextPayDays of -3 gives 3, which shows the next payment and, being under 5,
   * colours its icon. A value of 2 gives -2 and hides that line, as does a missing value, which
   * counts as zero.
   */
  protected readonly daysLeft = computed(() => -(this.viewModel().NextPayDays ?? 0));
}
