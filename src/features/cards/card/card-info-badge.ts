/*
 * Draws a card as a piece of plastic with its type, status, short number, holder and expiry. The
 * status tag is green-styled (`tag_good`) only when the text is exactly 'Активна'; any other
 * status gets `tag_bad`. Either kind of block replaces the gradient with a flat colour, which
 * works because those rules come after `.plastic` with equal weight.
 */
import { Component, input } from '@angular/core';
import { CardViewModel } from '@/products';

/** The head of a card's page: whose it is, and whether it pays. */
@Component({
  selector: 'card-info-badge',
  template: `
    @let card = model();
    <section class="plastic" [class.is-blocked]="card.IsBlocked" [class.is-light-block]="card.BlockTmp">
      <p class="line">
        <span class="text-strong">{{ card.CardTypeCaption }}</span>
        <span class="tag" [class]="card.GetActiveStatus === 'Активна' ? 'tag_good' : 'tag_bad'">{{
          card.GetActiveStatus
        }}</span>
      </p>
      <p class="text-head">{{ card.SmallNumber }}</p>
      <p class="line">
        <span>{{ card.CardHolderName }}</span>
        <span>{{ card.Expire }}</span>
      </p>
    </section>
  `,
  styles: `
    .plastic {
      display: grid;
      align-content: space-between;
      gap: var(--s4);
      min-height: 170px;
      padding: var(--s5);
      border-radius: var(--r-card);
      background: linear-gradient(135deg, var(--dark), var(--accent-ink));
      color: var(--on-dark);
    }
    .is-blocked,
    .is-light-block {
      background: var(--ink-2);
    }
    .line {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: var(--s2);
    }
    p {
      margin: 0;
      color: inherit;
    }
  `,
})
export class CardInfoBadgeComponent {
  /**
   * Must be bound by the parent, as the template reads it on its first pass.
   */
  readonly model = input.required<CardViewModel>();
}
