import { Component } from '@angular/core';
import { AccountModel, ProductItemBase } from '@/products';
import { IconComponent, MoneyComponent } from '@/ui/kit';

/** An account as a slide among other products. */
@Component({
  selector: 'account-plates-item',
  imports: [IconComponent, MoneyComponent],
  template: `
    @let account = model();
    <div class="head">
      <span class="mark"><vn-icon name="wallet" /></span>
      <div>
        <p class="text-strong">{{ account.Title }}</p>
        <p class="text-small">{{ account.Number }}</p>
      </div>
    </div>
    @if (account.Balance; as balance) {
      <vn-money class="sum sum_large" [amount]="balance.Amount" [currency]="balance.Currency" />
    }
    <p class="text-small">Тип счета: {{ account.Model.Cards.length ? 'Карточный' : 'До востребования' }}</p>
    <p class="text-small">Дата открытия: {{ account.BeginDate }}</p>
  `,
  styles: `
    .head {
      display: grid;
      grid-template-columns: auto 1fr;
      align-items: center;
      gap: var(--s3);
      overflow-wrap: anywhere;
    }
  `,
  host: { class: 'card card_pad stack stack_close' },
})
export class AccountPlatesItemComponent extends ProductItemBase<AccountModel> {}
