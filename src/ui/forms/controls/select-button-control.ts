import { Component, computed } from '@angular/core';
import type { SelectControlModel } from '../models/select-control-model';
import type { SelectItem } from '../models/select-item';
import { ControlBaseDirective } from './control-base';
import { ControlFieldDirective } from './control-field';
import { FormControlContainerComponent } from './form-control-container';
import { offered } from './several-choices';

/** A choice between a few items that all show, as a row of joined buttons. */
@Component({
  selector: 'select-button-control',
  imports: [ControlFieldDirective, FormControlContainerComponent],
  templateUrl: './select-button-control.html',
  styleUrl: './select-button-control.css',
})
export class SelectButtonControlComponent extends ControlBaseDirective<SelectControlModel> {
  protected readonly items = computed(() => offered(this.model()?.ListItems));
  protected readonly chosen = computed(() => this.model()?.Control.state().value as SelectItem | null);
}
