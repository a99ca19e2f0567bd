import { Injectable, InjectionToken, inject } from '@angular/core';
import type { Type } from '@angular/core';
import { DatePickerControlComponent } from '../date/date-picker-control';
import { DateRangePickerControlComponent } from '../date/date-range-picker-control';
import { FileUploaderControlComponent } from '../files/file-uploader-control';
import { ControlType } from '../models/control-type';
import { SliderControlComponent } from '../slider/slider-control';
import { AmountControlComponent } from './amount-control';
import { CheckboxControlComponent } from './checkbox-control';
import type { FieldOwner } from './control-base';
import { RadioButtonControlComponent } from './radio-button-control';
import { SelectControlComponent } from './select-control';
import { SelectProductControlComponent } from './select-product-control';
import { StringAutocompleteInputControlComponent } from './string-autocomplete-input-control';
import { SwitchToggleControlComponent } from './switch-toggle-control';
import { TextControlComponent } from './text-control';
import { TextareaControlComponent } from './textarea-control';

/** The controls that draw a kind of field instead of the usual one. */
export type FormControlFactoryOptions = Partial<Record<keyof typeof replaced, Type<FieldOwner>>>;

/** Provided by an app that has controls of its own. */
export const FORM_CONTROL_FACTORY_OPTIONS = new InjectionToken<FormControlFactoryOptions>(
  'FormControlFactoryOptions',
);

const replaced = {
  text: [ControlType.Text, ControlType.Number],
  select: [ControlType.Select],
  checkbox: [ControlType.Checkbox],
  selectProductFormControl: [ControlType.SelectProduct],
  amount: [ControlType.Amount],
  stringAutocompleteInput: [ControlType.StringAutocompleteInput],
  radioButton: [ControlType.RadioButton],
  switchToggle: [ControlType.Toggle],
  textArea: [ControlType.TextArea],
};

/** Knows which control draws a model, for those who have only the model. */
@Injectable({ providedIn: 'root' })
export class FormControlFactory {
  private readonly controls: Partial<Record<ControlType, Type<FieldOwner>>> = {
    [ControlType.Text]: TextControlComponent,
    [ControlType.Select]: SelectControlComponent,
    [ControlType.Checkbox]: CheckboxControlComponent,
    [ControlType.SelectProduct]: SelectProductControlComponent,
    [ControlType.Amount]: AmountControlComponent,
    [ControlType.Number]: TextControlComponent,
    [ControlType.StringAutocompleteInput]: StringAutocompleteInputControlComponent,
    [ControlType.RadioButton]: RadioButtonControlComponent,
    [ControlType.Toggle]: SwitchToggleControlComponent,
    [ControlType.TextArea]: TextareaControlComponent,
    [ControlType.RangeSlider]: SliderControlComponent,
    [ControlType.Date]: DatePickerControlComponent,
    [ControlType.UploadFiles]: FileUploaderControlComponent,
    [ControlType.DateRange]: DateRangePickerControlComponent,
  };

  constructor() {
    const options = inject(FORM_CONTROL_FACTORY_OPTIONS, { optional: true });
    for (const key of Object.keys(replaced) as (keyof typeof replaced)[]) {
      replaced[key].forEach((kind) => this.registerControl(kind, options?.[key]));
    }
  }

  /** Without a control nothing changes. */
  registerControl(kind: ControlType, control?: Type<FieldOwner>): void {
    if (control) {
      this.controls[kind] = control;
    }
  }

  getControl(kind: ControlType): Type<FieldOwner> | undefined {
    return this.controls[kind];
  }
}
