import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { IconComponent, TextLineBreakerPipe } from '@/ui/kit';
import type { CheckboxControlModel } from '../models/checkbox-control-model';
import { ControlBaseDirective } from './control-base';
import { ControlFieldDirective } from './control-field';
import { FormControlContainerComponent } from './form-control-container';
import { HintComponent } from './hint';

/** A box to tick. Its label comes from the model or, when that has none, from the page. */
@Component({
  selector: 'checkbox-control',
  imports: [
    ControlFieldDirective,
    FormControlContainerComponent,
    HintComponent,
    IconComponent,
    ReactiveFormsModule,
    TextLineBreakerPipe,
  ],
  templateUrl: './checkbox-control.html',
  styleUrl: './checkbox-control.css',
  // A tap on the box isn't one on the row that it stands in.
  host: { '(click)': '$event.stopPropagation()' },
})
export class CheckboxControlComponent extends ControlBaseDirective<CheckboxControlModel> {}
