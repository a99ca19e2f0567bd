/*
 * Draws the heads of the credit and overdraft pages from the same product model. Each head decides
 * whether a next payment is worth showing and then hands its whole model to the shared payment
 * block. They differ in what they put first, the remaining debt or the remaining limit, and in how
 * they treat a zero balance.
 */
import { Component, input } from '@angular/core';
import { HintComponent } from '@/ui/forms';
import { AlertComponent, MoneyComponent } from '@/ui/kit';
import type { CreditProductModel } from './credit-product-model';

/** What is to be paid next, and until when. */
@Component({
  selector: 'vn-credit-next-payment',
  imports: [HintComponent, MoneyComponent],
  template: `
    <p>
      <vn-money class="sum" [amount]="model().NextPaymentAmount" [currency]="model().Model.Currency" />
      @if (model().NextPaymentFormattedDate; as date) {
        <span class="text-small">до {{ date }}</span>
      }
    </p>
    <vn-hint hint="Следующий платеж по графику" />
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      padding-top: var(--s3);
      border-top: 1px solid var(--line);
    }
    p {
      display: grid;
    }
  `,
})
export class CreditNextPaymentComponent {
  /**
   * The amount is printed without a check here, so the parent has to test it first. The date may
   * be absent: the overdraft's head asks only for an amount, and then the "до" part is left out.
   */
  readonly model = input.required<CreditProductModel>();
}

/** The head of a credit's page: the debt, the rate and the next payment. */
@Component({
  selector: 'credit-info-badge',
  imports: [AlertComponent, CreditNextPaymentComponent, MoneyComponent],
  template: `
    @let credit = model();
    <div>
      @if (!credit.Model.IsClosed && credit.Balance) {
        <p class="text-small">осталось выплатить:</p>
        <vn-money class="sum sum_large" [amount]="credit.Model.Balance" [currency]="credit.Model.Currency" />
      }
      @if (credit.FormattedInterestRate; as rate) {
        <p class="text-small">Ставка {{ rate }}</p>
      }
    </div>
    @if (credit.Model.IsClosed) {
      <vn-alert type="success" withIcon>Кредит выплачен</vn-alert>
    }
    @if (credit.NextPaymentAmount && credit.NextPaymentFormattedDate) {
      <vn-credit-next-payment [model]="credit" />
    }
    @if (credit.Model.IsOutstanding) {
      <vn-alert type="error" withIcon>Имеются просроченные платежи</vn-alert>
    }
  `,
  host: { class: 'card card_pad stack' },
})
export class CreditInfoBadgeComponent {
  /**
   * An open credit with a zero balance shows no debt line, and a closed one shows the success
   * message instead. The next payment needs both an amount and a date. The overdue alert is tested
   * on its own, so it doesn't depend on the other blocks.
   */
  readonly model = input.required<CreditProductModel>();
}

/** The head of an overdraft's page: what is left of its limit, the debt and the next payment. */
@Component({
  selector: 'credit-overdraft-info-badge',
  imports: [AlertComponent, CreditNextPaymentComponent, MoneyComponent],
  template: `
    @let credit = model().Model;
    @if (credit.IsClosed) {
      <vn-alert type="success" withIcon>Кредит выплачен</vn-alert>
    } @else if (credit.CreditInformation; as contract) {
      <div>
        <vn-money class="sum sum_large" [amount]="contract.CreditCurrentLimit" [currency]="credit.Currency" />
        <p class="text-small">из <vn-money [amount]="contract.Amount" [currency]="credit.Currency" /></p>
      </div>
    }
    @if (credit.Balance !== undefined) {
      <div>
        <vn-money class="sum" [amount]="credit.Balance" [currency]="credit.Currency" />
        <p class="text-small">задолженность</p>
      </div>
    }
    @if (model().NextPaymentAmount) {
      <vn-credit-next-payment [model]="model()" />
    }
  `,
  host: { class: 'card card_pad stack' },
})
export class CreditOverdraftInfoBadgeComponent {
  /**
   * The balance is compared with undefined, so a debt of 0 is shown as a sum, unlike in the
   * credit's head. Being closed comes before the contract: the limit is then replaced by the
   * success message, while a known balance still stays.
   */
  readonly model = input.required<CreditProductModel>();
}
