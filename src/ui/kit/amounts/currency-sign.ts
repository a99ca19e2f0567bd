import { Component, computed, input } from '@angular/core';
import { currencySignOf } from '@/core/utilities';

/** Writes a currency's sign, or its code when it has none, into its element. */
@Component({
  selector: '[currencySign]',
  template: `
    @if (sign(); as sign) {
      <span class="currency" [class]="sign.style">{{ sign.text }}</span>
    }
  `,
})
export class CurrencySignDirective {
  readonly currencySign = input.required<string | null | undefined>();

  protected readonly sign = computed(() => this.currencySign() && currencySignOf(this.currencySign()));
}
