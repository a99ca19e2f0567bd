/*
 * Shows a deposit's balance, progress, interest and dates on a slide. The actual rate is preferred
 * to `InterestRate`, and since the choice is made with `??`, an actual rate of 0 is shown as 0.
 * Interest not yet reported is drawn as 0. The view comes from the base class, as nothing here
 * overrides its making.
 */
import { Component, computed } from '@angular/core';
import { MoneyComponent } from '@/ui/kit';
import type { ProductDepositModel } from '../../models/product-deposit-model';
import { ProductItemBase } from '../../views/product-item-base';
import { DepositProgressBarComponent } from '../progress/deposit-progress-bar';
import { DepositProgressBarModel } from '../progress/deposit-progress-bar-model';
import { SlideHeadComponent } from './slide-head';

/** A deposit as a slide among the products. */
@Component({
  selector: 'deposit-plates-item',
  imports: [DepositProgressBarComponent, MoneyComponent, SlideHeadComponent],
  template: `
    @let deposit = model();
    <vn-slide-head icon="deposit" [model]="deposit" />
    <vn-money class="sum sum_large" [amount]="deposit.Balance?.Amount" [currency]="deposit.Model.Currency" />
    <deposit-progress-bar [model]="progress()" />
    <p class="text-small">
      Выплаченные проценты:
      <vn-money [amount]="deposit.Model.InterestAmountFact ?? 0" [currency]="deposit.Model.Currency" />
    </p>
    <p class="text-small">
      Процентная ставка: {{ deposit.Model.DepositAccPercentActual ?? deposit.InterestRate }}%
    </p>
    <p class="text-small">Дата открытия вклада: {{ deposit.BeginDate }}</p>
    <p class="text-small">Дата окончания вклада: {{ deposit.EndDate }}</p>
  `,
  host: { class: 'card card_pad stack stack_close' },
})
export class DepositPlatesItemComponent extends ProductItemBase<ProductDepositModel> {
  /**
   * The bar's model is built from the raw deposit inside the view, and is replaced whenever
   * `model()` changes.
   */
  protected readonly progress = computed(() => new DepositProgressBarModel(this.model().Model));
}
