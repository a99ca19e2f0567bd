import { Component } from '@angular/core';
import { MoneyComponent } from '@/ui/kit';
import { AccountModel } from '../../models/account-model';
import { ProductItemBase } from '../../views/product-item-base';
import { SlideHeadComponent } from './slide-head';

/** An account as a slide among other products. */
@Component({
  selector: 'account-plates-item',
  imports: [MoneyComponent, SlideHeadComponent],
  template: `
    @let account = model();
    <vn-slide-head icon="wallet" [model]="account" />
    @if (account.Balance; as balance) {
      <vn-money class="sum sum_large" [amount]="balance.Amount" [currency]="balance.Currency" />
    }
    <p class="text-small">Тип счета: {{ account.Model.Cards.length ? 'Карточный' : 'До востребования' }}</p>
    <p class="text-small">Дата открытия: {{ account.BeginDate }}</p>
  `,
  styles: `
    .sum {
      margin-bottom: auto;
    }
  `,
  host: { class: 'card card_pad stack stack_close' },
})
export class AccountPlatesItemComponent extends ProductItemBase<AccountModel> {}
