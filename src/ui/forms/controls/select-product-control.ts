import { Component, computed } from '@angular/core';
import { BalanceFormatDirective, CurrencySignDirective } from '@/ui/kit';
import type { SelectProductControlModel } from '../models/select-product-control-model';
import { ChoiceFieldComponent } from './choice-field';
import { ControlBaseDirective } from './control-base';
import { FormControlContainerComponent } from './form-control-container';
import { ProductLineComponent } from './product-line';
import { offered } from './several-choices';

/** The choice of an account or card, with the money on it. */
@Component({
  selector: 'select-product-control',
  imports: [
    BalanceFormatDirective,
    ChoiceFieldComponent,
    CurrencySignDirective,
    FormControlContainerComponent,
    ProductLineComponent,
  ],
  templateUrl: './select-product-control.html',
  styles: `
    .available {
      margin-top: var(--s1);
    }
  `,
})
export class SelectProductControlComponent extends ControlBaseDirective<SelectProductControlModel> {
  protected readonly items = computed(() => offered(this.model()?.ListItems));
  protected readonly chosen = computed(() =>
    this.items().filter((product) => product.Id === this.model()?.CurrentValue?.Id),
  );
}
