import { Component, computed } from '@angular/core';
import type { ProductItem } from '../models/select-product-control-model';
import type { SelectProductListControlModel } from '../models/select-product-list-control-model';
import { ChoiceFieldComponent } from './choice-field';
import { ControlBaseDirective } from './control-base';
import { FormControlContainerComponent } from './form-control-container';
import { ProductLineComponent } from './product-line';
import { chosenOf, offered, toggleChoice } from './several-choices';

/** The choice of several accounts and cards; at first all of them are meant. */
@Component({
  selector: 'multiselect-product-control',
  imports: [ChoiceFieldComponent, FormControlContainerComponent, ProductLineComponent],
  templateUrl: './multiselect-product-control.html',
})
export class MultiselectProductControlComponent extends ControlBaseDirective<SelectProductListControlModel> {
  protected readonly items = computed(() => offered(this.model()?.ListItems));
  protected readonly chosen = computed(() =>
    chosenOf(this.items(), this.model()?.CurrentValue, (product) => product.Id),
  );

  protected choose(product: ProductItem): void {
    this.change(toggleChoice(this.items(), this.chosen(), product));
  }
}
