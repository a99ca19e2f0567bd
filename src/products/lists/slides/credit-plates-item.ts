/*
 * Shows a credit's sum, progress, next payment and rate on a slide, and opens a dialog about the
 * debt from a warning button. Here `model()` is already the view made by `createViewModel`, unlike
 * in the table rows, where it is the raw product. The amounts and the opening date depend on
 * `CreditInformation`, while the button depends on `IsOutstanding`.
 */
import { Component, computed, inject } from '@angular/core';
import { DateUtils } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import { CreditModel } from '../../models/credit-model';
import { ProductItemBase } from '../../views/product-item-base';
import { CreditLineProductModel } from '../progress/credit-line-product-model';
import { CreditProgressBarComponent } from '../progress/credit-progress-bar';
import { CreditPlatesAlertComponent } from './credit-plates-alert';
import { SlideHeadComponent } from './slide-head';

/** A credit as a large plate. */
@Component({
  selector: 'credit-plates-item',
  imports: [CreditProgressBarComponent, IconComponent, MoneyComponent, SlideHeadComponent],
  template: `
    @let credit = model();
    <vn-slide-head icon="percent" [model]="credit">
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
    </vn-slide-head>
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
  host: { class: 'card card_pad stack stack_close' },
})
export class CreditPlatesItemComponent extends ProductItemBase<CreditModel, CreditLineProductModel> {
  /**
   * Computed lazily: the date is formatted when the template first reads it and again only when
   * the model changes.
   */
  protected readonly openDate = computed(() => DateUtils.toShortDate(this.model().OpenDate));

  private readonly modalService = inject(ModalService);

  protected openCreditAlert(): void {
    // The key `credit` must match the dialog's required input. Nothing here waits for the dialog
    // to close, hence `void`.
    void this.modalService.open(CreditPlatesAlertComponent, { credit: this.model() });
  }

  /**
   * Narrows the view to the class that the progress bar and the dialog both take.
   */
  protected override createViewModel(credit: CreditModel): CreditLineProductModel {
    return new CreditLineProductModel(credit);
  }
}
