import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { prefersLessMotion } from '@/core/utilities';
import { BalanceFormatDirective, CurrencySignDirective, IconComponent } from '@/ui/kit';
import type { AmountControlModel } from '../models/amount-control-model';
import { AmountFieldDirective } from './amount-field';
import { ControlBaseDirective } from './control-base';
import { ControlFieldDirective } from './control-field';
import { FormControlContainerComponent } from './form-control-container';

/** A sum of money. When it is more than there is, a panel says so and offers what there is. */
@Component({
  selector: 'amount-control',
  imports: [
    AmountFieldDirective,
    BalanceFormatDirective,
    ControlFieldDirective,
    CurrencySignDirective,
    FormControlContainerComponent,
    IconComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './amount-control.html',
  styleUrl: './amount-control.css',
})
export class AmountControlComponent extends ControlBaseDirective<AmountControlModel> {
  /** The warning also comes when an account is chosen further down the form, and then opens above what is in sight. */
  protected keepInSight(warning: HTMLElement): void {
    if (this.model()?.IsAmountOverlimit) {
      warning.scrollIntoView({ block: 'nearest', behavior: prefersLessMotion() ? 'auto' : 'smooth' });
    }
  }
}
