import { Component, computed, input } from '@angular/core';
import { MoneyComponent } from '../amounts/money';
import { IconComponent } from '../icons/icon';
import { IconName } from '../icons/icons';
import { InfoRowModel, OperationDetailRowKind as Kind } from './info-row-model';

const icons: Readonly<Record<Kind, IconName>> = {
  [Kind.Info]: 'info',
  [Kind.Number]: 'requisites',
  [Kind.Acc]: 'wallet',
  [Kind.Money]: 'ruble',
  [Kind.Bank]: 'bank',
  [Kind.Commission]: 'percent',
  [Kind.Phone]: 'phone',
  [Kind.Card]: 'card',
  [Kind.DepositClose]: 'lock',
  [Kind.DepositOpen]: 'deposit',
  [Kind.DepositPeriod]: 'schedule',
  [Kind.CommissionInfo]: 'info',
};

/** One fact about an operation: the icon of its kind, its caption and its value. */
@Component({
  selector: 'vn-requisites-item',
  imports: [IconComponent, MoneyComponent],
  template: `
    <vn-icon [name]="icon()" />
    <div>
      <p class="text-small">{{ model().Title }}</p>
      @if (model().money; as money) {
        <vn-money class="sum" [amount]="money.Amount" [currency]="money.Currency" />
      } @else if (model().account; as account) {
        {{ account.Number }}
        @if (account.Alias || account.Info; as name) {
          <span class="text-small">({{ name }})</span>
        }
      } @else {
        {{ model().text }}
      }
    </div>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--s3);
    }
    vn-icon {
      color: var(--ink-2);
    }
    div {
      min-width: 0;
      overflow-wrap: anywhere;
    }
  `,
})
export class RequisitesItemComponent {
  readonly model = input.required<InfoRowModel>();

  protected readonly icon = computed(() => icons[this.model().IconType] ?? 'info');
}
