import { Component } from '@angular/core';
import { MoneyComponent } from '@/ui/kit';
import { CardImageComponent } from './card-image';
import { CardItemBase } from './card-item-base';

/** A card as a slide among other products. */
@Component({
  selector: 'card-plates-item',
  imports: [CardImageComponent, MoneyComponent],
  template: `
    @let card = model();
    <card-image [model]="card" />
    @if (card.CreditInformation; as credit) {
      @if (credit.CreditCurrentDebtOnLoan) {
        <p class="text-small">
          Задолженность:
          <vn-money [amount]="credit.CreditCurrentDebtOnLoan" [currency]="card.Model.Currency" />
        </p>
      }
      <p class="text-small">
        Мин. платёж: <vn-money [amount]="credit.MinimumAmount ?? 0" [currency]="card.Model.Currency" />
        @if (credit.NextPayDate) {
          до {{ credit.NextPayDate }}
        }
      </p>
    }
    @if (card.IsBlocked) {
      <p><span class="tag tag_bad">Карта заблокирована</span></p>
    } @else if (card.BlockTmp) {
      <p><span class="tag tag_bad">Карта временно заблокирована</span></p>
    }
  `,
  host: { class: 'card card_pad stack stack_close', '[class.isBlocked]': 'model().IsBlocked' },
})
export class CardPlatesItemComponent extends CardItemBase {}
