/*
 * Draws a card from a view model that is already made, and computes nothing itself. Either kind of
 * block, `IsBlocked` or `BlockTmp`, turns the picture grey. The groups of the number are tracked
 * by position, because two groups may hold the same characters. The sum is left out when the card
 * has no balance.
 */
import { Component, input } from '@angular/core';
import { MoneyComponent } from '@/ui/kit';
import { CardViewModel } from '../../cards/card-view-model';

/** A card's picture with its name, its masked number and its balance. */
@Component({
  selector: 'card-image',
  imports: [MoneyComponent],
  template: `
    @let card = model();
    <div class="head">
      <img
        alt=""
        width="68"
        height="45"
        [class.isBlocked]="card.IsBlocked || card.BlockTmp"
        [src]="card.ImageSrc"
      />
      <div>
        <p class="text-strong">{{ card.Alias }}</p>
        <p class="text-small">{{ card.TypeCaption }} {{ card.SmallNumber }}</p>
      </div>
    </div>
    <p class="number">
      @for (group of card.NumberSplited; track $index) {
        <span>{{ group }}</span>
      }
    </p>
    @if (card.Balance; as balance) {
      <vn-money class="sum sum_large" [amount]="balance.Amount" [currency]="balance.Currency" />
    }
  `,
  styles: `
    .head {
      display: grid;
      grid-template-columns: auto 1fr;
      align-items: center;
      gap: var(--s3);
      overflow-wrap: anywhere;
    }
    .isBlocked {
      filter: grayscale(1);
    }
    .number {
      display: flex;
      flex-wrap: wrap;
      gap: 0 var(--s3);
    }
  `,
  host: { class: 'stack stack_close' },
})
export class CardImageComponent {
  /**
   * Expects the view, not the raw `CardModel`; in the card slide `CardItemBase` makes it.
   */
  readonly model = input.required<CardViewModel>();
}
