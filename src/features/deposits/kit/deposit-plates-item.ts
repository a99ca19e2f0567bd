import { Component } from '@angular/core';
import { ProductItemBase } from '@/products';
import type { ProductDepositModel } from '@/products';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import { DepositModel } from '../held/deposit-model';
import { DepositProgressBarComponent } from './deposit-progress-bar';

/** A deposit as a slide among the products. */
@Component({
  selector: 'deposit-plates-item',
  imports: [DepositProgressBarComponent, IconComponent, MoneyComponent],
  template: `
    @let deposit = model();
    <div class="row">
      <span class="mark"><vn-icon name="deposit" /></span>
      <div class="row__text">
        <p class="text-strong">{{ deposit.Title }}</p>
        <p class="text-small text-cut">{{ deposit.Number }}</p>
      </div>
      <vn-money class="sum" [amount]="deposit.Balance?.Amount" [currency]="deposit.Model.Currency" />
    </div>
    <div class="card_pad stack">
      <deposit-progress-bar [model]="deposit.DepositProgressBar" />
      <dl class="facts">
        <div>
          <dt>Выплаченные проценты:</dt>
          <dd><vn-money [amount]="deposit.InterestAmountFact ?? 0" [currency]="deposit.Model.Currency" /></dd>
        </div>
        <div>
          <dt>Процентная ставка:</dt>
          <dd>{{ deposit.DepositAccPercentActual ?? deposit.InterestRate }}%</dd>
        </div>
        <div>
          <dt>Дата открытия вклада:</dt>
          <dd>{{ deposit.BeginDate }}</dd>
        </div>
        <div>
          <dt>Дата окончания вклада:</dt>
          <dd>{{ deposit.EndDate }}</dd>
        </div>
      </dl>
    </div>
  `,
  styleUrl: '../facts.css',
  host: { class: 'card', style: 'display: block' },
})
export class DepositPlatesItemComponent extends ProductItemBase<ProductDepositModel, DepositModel> {
  protected override createViewModel(product: ProductDepositModel): DepositModel {
    return new DepositModel(product);
  }
}
