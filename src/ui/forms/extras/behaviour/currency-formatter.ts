import { Directive, forwardRef, input, signal } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import { toNumber } from '@/core/utilities';
import { amountTyping } from '../../controls/amount-field';
import { TypedFieldDirective } from '../../controls/typed-field';
import { writeAmount } from '../../models/amount-format';
import { AutoSelectTextDirective } from './auto-select-text';

/** An amount that is typed as bare digits and put into groups only once the user has left. */
@Directive({
  selector: 'input[currencyFormatter]',
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => CurrencyFormatterDirective), multi: true },
  ],
  hostDirectives: [AutoSelectTextDirective],
  host: { type: 'text', inputmode: 'decimal', autocomplete: 'off' },
})
export class CurrencyFormatterDirective extends TypedFieldDirective {
  readonly fractionSize = input(2);

  protected readonly format = signal(amountTyping({ WithSeparator: false }));

  override writeValue(value: number | string | null): void {
    this.show(writeAmount(value, { FractionSize: this.fractionSize() }));
  }

  protected override leave(): void {
    const typed = this.field.value;
    this.writeValue(typed);
    // The form holds what the field shows, also after rounding.
    if (toNumber(typed) !== toNumber(this.field.value)) {
      this.report(this.field.value);
    }
    super.leave();
  }
}
