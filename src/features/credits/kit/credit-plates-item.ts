import { Component, computed, inject } from '@angular/core';
import { DateUtils } from '@/core/utilities';
import { CreditModel, ProductItemBase } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import { CreditLineProductModel } from './credit-line-product-model';
import { CreditPlatesAlertComponent } from './credit-plates-alert';
import { CreditProgressBarComponent } from './credit-progress-bar';

/** A credit as a large plate. */
@Component({
  selector: 'credit-plates-item',
  imports: [CreditProgressBarComponent, IconComponent, MoneyComponent],
  template: `
    @let credit = model();
    <div class="row">
      <span class="mark"><vn-icon name="percent" /></span>
      <span class="row__text text-strong">{{ credit.Title }}</span>
      @if (credit.IsOutstanding) {
        <button
          type="button"
          class="mark mark_bad"
          aria-label="Неоплаченные задолженности"
          (click)="openCreditAlert()"
        >
          <vn-icon name="warning" />
        </button>
      }
    </div>
    <p class="text-small">{{ credit.Number }}</p>
    @if (credit.CreditInformation; as contract) {
      <vn-money class="sum sum_large" [amount]="contract.Amount" [currency]="credit.Model.Currency" />
      <credit-progress-bar [model]="credit" />
      @if (contract.NextPaymentAmount) {
        <p>
          Следующий платеж: {{ contract.NextPaymentTerm }} -
          <vn-money [amount]="contract.NextPaymentAmount" [currency]="credit.Model.Currency" />
        </p>
      }
      <p class="text-small">Дата открытия: {{ openDate() }}</p>
    }
    <p class="text-small">Ставка: {{ credit.InterestRate }} %</p>
  `,
  styles: `
    .row {
      min-height: 0;
      padding: 0;
    }
  `,
  host: { class: 'card card_pad stack stack_close' },
})
export class CreditPlatesItemComponent extends ProductItemBase<CreditModel, CreditLineProductModel> {
  protected readonly openDate = computed(() => DateUtils.toShortDate(this.model().OpenDate));

  private readonly modalService = inject(ModalService);

  protected openCreditAlert(): void {
    void this.modalService.open(CreditPlatesAlertComponent, { credit: this.model() });
  }

  protected override createViewModel(credit: CreditModel): CreditLineProductModel {
    return new CreditLineProductModel(credit);
  }
}
