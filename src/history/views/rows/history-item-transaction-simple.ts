import { Component, inject, input } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { BalanceFormatDirective, ContragentNameFormatDirective, CurrencySignDirective } from '@/ui/kit';
import type { CardIndexItem } from '../../items/card-index-item';

/** A document that waits for money on its account. A tap opens its page, which stands beside the list's. */
@Component({
  selector: 'history-item-transaction-simple',
  imports: [BalanceFormatDirective, ContragentNameFormatDirective, CurrencySignDirective],
  template: `
    <button type="button" class="row" (click)="showDetailInfo()">
      <span class="row__text">
        <span [contragentNameFormat]="model().Title"></span>
        <span class="text-small text-cut">{{ model().Description }}</span>
      </span>
      <span class="sum">
        <span cutValue [balanceFormat]="model().MoneyAmount.Amount"></span
        ><span [currencySign]="model().MoneyAmount.Currency"></span>
      </span>
    </button>
  `,
})
export class HistoryItemTransactionSimpleComponent {
  readonly model = input.required<CardIndexItem>();

  private readonly navigation = inject(NavController);
  private readonly route = inject(ActivatedRoute);

  protected showDetailInfo(): void {
    void this.navigation.navigateForward(['../detail', this.model().Id], { relativeTo: this.route });
  }
}
