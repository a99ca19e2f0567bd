/*
 * Shows a credit's overdue sum in a dialog, with a call link built from the settings. The link is
 * drawn only when a phone is configured.
 */
import { Component, input } from '@angular/core';
import { SettingsRegistry } from '@/core/settings';
import { ModalComponentBase } from '@/ui/dialogs';
import { MoneyComponent } from '@/ui/kit';
import type { CreditLineProductModel } from '../progress/credit-line-product-model';

/** What is overdue, and where to ask about the fine. */
@Component({
  selector: 'credit-plates-alert',
  imports: [MoneyComponent],
  template: `
    <div class="modal__content stack">
      <h2 class="text-head">Неоплаченные задолженности</h2>
      <p>
        Задолженность:
        <vn-money
          class="sum"
          [amount]="credit().OutstandingAmount?.Amount"
          [currency]="credit().Model.Currency"
        />
      </p>
      <p>У вас есть пени за просрочку платежа по кредиту. Их размер можно узнать по телефону.</p>
      @if (phone) {
        <a [href]="phoneLink">{{ phone }}</a>
      }
    </div>
  `,
})
export class CreditPlatesAlertComponent extends ModalComponentBase {
  /**
   * Filled by name from the data given to `ModalService.open`, so renaming it means changing
   * `CreditPlatesItemComponent` too.
   */
  readonly credit = input.required<CreditLineProductModel>();

  protected readonly phone = SettingsRegistry.Instance.CallCenterPhone;
  /**
   * Keeps digits and plus signs only: "+1 (23) 45-67" becomes "tel:+1234567". It reads `phone`,
   * which must be declared above it.
   */
  protected readonly phoneLink = `tel:${this.phone.replace(/[^\d+]/g, '')}`;
}
