/*
 * Shows an editable amount with a bar and a note for the part that is not used yet. The amount
 * comes from the model and the used part from the `value` input; their difference feeds the note,
 * and its share of the amount feeds both the width of the bar and the number read out for it.
 * Nothing is stored here: the figures are computed from those two sources.
 */
import { Component, computed, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { roundTo, toNumber } from '@/core/utilities';
import { BalanceFormatDirective, CurrencySignDirective } from '@/ui/kit';
import { ControlBaseDirective } from '../../controls/control-base';
import { ControlFieldDirective } from '../../controls/control-field';
import { FormControlContainerComponent } from '../../controls/form-control-container';
import { CurrencyFormatterDirective } from '../behaviour/currency-formatter';

/** An amount, such as a limit, with a bar for what is left of it. */
@Component({
  selector: 'amount-progress-control',
  imports: [
    BalanceFormatDirective,
    ControlFieldDirective,
    CurrencyFormatterDirective,
    CurrencySignDirective,
    FormControlContainerComponent,
    ReactiveFormsModule,
  ],
  template: `
    @if (model(); as model) {
      <vn-form-control-container [model]="model" [fieldId]="fieldId">
        <div class="field">
          <input
            currencyFormatter
            class="field__input"
            [controlField]="this"
            [formControl]="model.Control"
            [placeholder]="model.Placeholder"
            [readonly]="model.Readonly"
          />
          @if (remainder() > 0 && model.Currency) {
            <span class="field__end" [currencySign]="model.Currency"></span>
          }
        </div>
        <div class="bar" role="meter" aria-label="Остаток" [attr.aria-valuenow]="percent()">
          <div class="bar__filled" [style.width.%]="percent()"></div>
        </div>
        @if (remainder() > 0) {
          <p class="text-note">
            Остаток: <span [balanceFormat]="remainder()"></span>&nbsp;<span
              [currencySign]="model.Currency ?? 'RUB'"
            ></span>
          </p>
        }
      </vn-form-control-container>
    }
  `,
  styles: `
    .bar {
      height: 4px;
      margin: var(--s2) 0 var(--s1);
      overflow: hidden;
      border-radius: var(--r-pill);
      background: var(--line);
    }
    .bar__filled {
      height: 100%;
      background: var(--accent);
    }
  `,
})
export class AmountProgressControlComponent extends ControlBaseDirective {
  /** How much of the amount is used. */
  readonly value = input(0);

  /**
   * Rounding removes the noise of binary fractions: 0.3 - 0.1 gives 0.2. The result is negative
   * when more is used than there is, and the template then hides the note.
   */
  protected readonly remainder = computed(() => roundTo(this.amount() - this.value(), 2));
  /**
   * An amount of zero would divide by zero, so it counts as nothing left. Otherwise 2500 used of
   * 10000 leaves 75; 12000 used gives -20, held at 0, and -5 used gives 100.05, held at 100.
   */
  protected readonly percent = computed(() =>
    this.amount() > 0 ? Math.max(0, Math.min(100, (this.remainder() / this.amount()) * 100)) : 0,
  );

  /**
   * May stand below its readers, since a computed runs its function only when it is read.
   */
  private readonly amount = computed(() => toNumber(this.model()?.CurrentValue));
}
