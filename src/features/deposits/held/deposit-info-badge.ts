import { Component, input } from '@angular/core';
import { HintComponent } from '@/ui/forms';
import { MoneyComponent } from '@/ui/kit';
import type { DepositModel } from './deposit-model';

/** The head of a deposit's page: what is on it, what it began with and what it has earned. */
@Component({
  selector: 'deposit-info-badge',
  imports: [HintComponent, MoneyComponent],
  template: `
    @let deposit = model();
    @let currency = deposit.Model.Currency;
    <div>
      @if (deposit.Balance; as balance) {
        <vn-money class="sum sum_large" [amount]="balance.Amount" [currency]="currency" />
      }
      <p class="text-small">Р/С: {{ deposit.Number }}</p>
    </div>
    @if (deposit.OriginalAmount !== undefined) {
      <div>
        <p class="text-small">Сумма открытия</p>
        <p class="sum">+ <vn-money [amount]="deposit.OriginalAmount" [currency]="currency" /></p>
      </div>
    }
    @if (deposit.InterestAmountFact !== undefined) {
      <div class="interest">
        <div>
          <p class="text-small">Проценты</p>
          <p class="sum sum_in">+ <vn-money [amount]="deposit.InterestAmountFact" [currency]="currency" /></p>
        </div>
        <vn-hint hint="Накопленные проценты с момента открытия вклада" />
      </div>
    }
  `,
  styles: `
    :host {
      overflow-wrap: anywhere;
    }
    .interest {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
    }
  `,
  host: { class: 'card card_pad stack' },
})
export class DepositInfoBadgeComponent {
  readonly model = input.required<DepositModel>();
}
