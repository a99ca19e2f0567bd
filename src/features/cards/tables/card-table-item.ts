import { Component, computed } from '@angular/core';
import { ProductContextMenuComponent } from '@/products';
import { CardItemBase } from '@/products/lists';
import { BalanceFormatDirective, CurrencySignDirective, MoneyComponent, UiButtonComponent } from '@/ui/kit';
import { paymentSystemMark } from '../payment-system-mark';

/** A card as a row of a table, with the actions that the settings allow for it. */
@Component({
  selector: 'vn-card-table-item',
  imports: [
    BalanceFormatDirective,
    CurrencySignDirective,
    MoneyComponent,
    ProductContextMenuComponent,
    UiButtonComponent,
  ],
  template: `
    @let card = model();
    <div class="row">
      <span class="picture">
        <img alt="" width="68" height="45" [src]="card.ImageSrc" />
        @if (mark()) {
          <img class="system" alt="" width="30" height="18" [src]="mark()" />
        }
      </span>
      <div class="row__text">
        <p>{{ card.Alias || card.CardTypeCaption }}</p>
        <p class="text-small">{{ card.SmallNumber }}</p>
      </div>
      @if (card.Balance; as balance) {
        <vn-money class="sum" [amount]="balance.Amount" [currency]="balance.Currency" />
      }
    </div>
    @if (card.CreditInformation; as credit) {
      @if (credit.NextPaymentAmount; as payment) {
        <div class="row">
          <p class="row__text text-small">
            Обязательный платёж: <span [balanceFormat]="payment" [showFractions]="false"></span
            ><span [currencySign]="card.Model.Currency"></span> до {{ credit.NextPaymentTerm }}
          </p>
          <vn-ui-button type="link" (onClick)="selectMenu('payLoan')">Оплатить</vn-ui-button>
        </div>
      }
    }
    @if (actions().length) {
      <product-context-menu [items]="actions()" (select)="selectMenu($event)" />
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .row__text {
      overflow-wrap: anywhere;
    }
    .picture {
      position: relative;
      display: flex;
    }
    .system {
      position: absolute;
      right: var(--s1);
      bottom: 5px;
    }
  `,
})
export class CardTableItemComponent extends CardItemBase {
  protected readonly actions = computed(() => [
    ...this.model().ProductActions,
    ...this.model().ProductLimitActions,
  ]);
  protected readonly mark = computed(
    () => this.model().ImageIconSrc || paymentSystemMark(this.model().CardTypeCaption),
  );
}
