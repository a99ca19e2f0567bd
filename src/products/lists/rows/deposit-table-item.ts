/*
 * Draws a deposit as a sliding row, or as one button that emits `show` when the deposit is hidden.
 * The base class builds the view through `createViewModel` and the template reads it for the
 * title, balance, rate and menu. Where the date caption is empty, the deposit's number takes its
 * place. A tap emits the raw model, while a menu choice emits only an action code.
 */
import { Component } from '@angular/core';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import type { ProductDepositModel } from '../../models/product-deposit-model';
import { ProductViewModel } from '../../views/product-view-model';
import { ProductSelectDirective } from './product-select-directive';
import { SlidingRowComponent } from './sliding-row';

/**
 * Deposits need no view class of their own here, so the general one is bound to their model.
 */
type DepositView = ProductViewModel<ProductDepositModel>;

/** A deposit as a row of a table; it slides aside to show its actions. */
@Component({
  selector: 'deposit-table-item',
  imports: [IconComponent, MoneyComponent, SlidingRowComponent],
  template: `
    @let deposit = viewModel();
    @if (deposit.Hidden) {
      <button type="button" class="row row_hidden" (click)="menuSelect.emit('show')">
        Скрытый вклад «{{ deposit.Title }}»
      </button>
    } @else {
      <vn-sliding-row [actions]="deposit.ProductActions" (chosen)="menuSelect.emit($event)">
        <button type="button" class="row" (click)="selectOn.emit(model())">
          <span class="mark"><vn-icon name="deposit" /></span>
          <span class="row__text">
            {{ deposit.Title }}
            <span class="text-small">{{ deposit.getDepositDateCaption() || deposit.Number }}</span>
            @if (deposit.Balance; as balance) {
              <vn-money class="sum" [amount]="balance.Amount" [currency]="balance.Currency" />
            }
          </span>
          @if (deposit.InterestRate) {
            <span class="text-small">{{ deposit.InterestRate }}%</span>
          }
        </button>
      </vn-sliding-row>
    }
  `,
  styleUrl: './table-row.css',
})
export class DepositTableItemComponent extends ProductSelectDirective<ProductDepositModel, DepositView> {
  protected override createViewModel(product: ProductDepositModel): DepositView {
    const deposit = new ProductViewModel(product);
    // Set before the view is returned, since the template passes this list to the sliding row as
    // its menu.
    deposit.ProductActions = deposit.getFilteredActions(['refill', 'withdraw', 'hide']);
    return deposit;
  }
}
