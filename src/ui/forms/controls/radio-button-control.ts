import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import type { RadioButtonControlModel } from '../models/radio-button-control-model';
import { RadioButtonLayout } from '../models/radio-button-control-model';
import { ControlBaseDirective } from './control-base';
import { ControlFieldDirective } from './control-field';
import { FormControlContainerComponent } from './form-control-container';

/** A question with a few answers, each with a circle to tap. */
@Component({
  selector: 'radio-button-control',
  imports: [ControlFieldDirective, FormControlContainerComponent, ReactiveFormsModule],
  templateUrl: './radio-button-control.html',
  styleUrl: './radio-button-control.css',
})
export class RadioButtonControlComponent extends ControlBaseDirective<RadioButtonControlModel> {
  protected readonly column = RadioButtonLayout.Column;
}
