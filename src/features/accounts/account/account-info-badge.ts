/*
 * Draws the balance, number and minimum balance of an account, then one button for each overdraft.
 * The parent hands in both inputs and gets back only the id of a tapped overdraft, so finding the
 * product and moving to it stay with the parent. The balance is tested as an object, so an amount
 * of 0 doesn't hide it, while a minimum, a limit or a next payment of 0 is left out.
 */
import { Component, input, output } from '@angular/core';
import type { CreditProductModel } from '@/products/credits';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import type { AccountProductModel } from '../account-product-model';

/** The head of an account's page: its balance and number, and the overdrafts that are bound to it. */
@Component({
  selector: 'account-info-badge',
  imports: [IconComponent, MoneyComponent],
  template: `
    @let account = model();
    <div class="card_pad">
      @if (account.Balance; as balance) {
        <vn-money class="sum sum_large" [amount]="balance.Amount" [currency]="balance.Currency" />
      }
      <p class="text-small number">{{ account.Number }}</p>
      @if (account.NsoDetailsModel?.Amount; as minimum) {
        <p class="text-small">
          Неснижаемый остаток: <vn-money [amount]="minimum" [currency]="account.Model.Currency" />
        </p>
      }
    </div>
    @for (overdraft of overdrafts(); track overdraft.Id) {
      <button type="button" class="row" (click)="onDirectToOverdraft.emit(overdraft.Id)">
        <span class="row__text">
          {{ overdraft.Title }}
          @if (overdraft.CreditInformation?.CreditCurrentLimit; as limit) {
            <vn-money class="sum" [amount]="limit" [currency]="overdraft.Model.Currency" />
          }
          @if (overdraft.NextPaymentAmount) {
            <span class="text-small">
              <vn-money [amount]="overdraft.NextPaymentAmount" [currency]="overdraft.Model.Currency" />
              @if (overdraft.NextPaymentFormattedDate) {
                до {{ overdraft.NextPaymentFormattedDate }}
              }
            </span>
          }
        </span>
        <vn-icon class="arrow" name="right" />
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow: hidden;
    }
    .number {
      overflow-wrap: anywhere;
    }
    .row {
      border-top: 1px solid var(--line);
    }
    .row:focus-visible {
      outline-offset: -2px;
    }
    .row__text > * {
      display: block;
    }
  `,
  host: { class: 'card' },
})
export class AccountInfoBadgeComponent {
  /**
   * Must be bound by the parent, as reading a required input without a value throws. The minimum
   * balance shows only if the model was made with HasNsoRights and a summary that has contracts.
   */
  readonly model = input.required<AccountProductModel>();
  /**
   * Empty by default, so a parent that binds only the model gets no buttons. The ids have to
   * differ, since the rows are tracked by them.
   */
  readonly overdrafts = input<readonly CreditProductModel[]>([]);

  /** The id of the tapped overdraft. */
  readonly onDirectToOverdraft = output<string>();
}
