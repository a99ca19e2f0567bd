import { Component, booleanAttribute, computed, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import type { TextAreaControlModel } from '../models/text-area-control-model';
import { TextAreaPrefillControlModel } from '../models/text-area-prefill-control-model';
import { ControlBaseDirective } from './control-base';
import { ControlFieldDirective } from './control-field';
import { FormControlContainerComponent } from './form-control-container';
import { GrowingTextDirective } from './growing-text';

/** Text of several lines; the field grows with it. A beginning that the model gives stands above the field. */
@Component({
  selector: 'textarea-control, textarea-prefill-control',
  imports: [ControlFieldDirective, FormControlContainerComponent, GrowingTextDirective, ReactiveFormsModule],
  templateUrl: './textarea-control.html',
})
export class TextareaControlComponent extends ControlBaseDirective<TextAreaControlModel> {
  /** Counts the characters of the whole text. */
  readonly showSymbolsCount = input(false, { transform: booleanAttribute });

  protected readonly beginning = computed(() => {
    const model = this.model();
    return model instanceof TextAreaPrefillControlModel ? model.PrefillPart : '';
  });
  protected readonly count = computed(
    () => this.beginning().length + (this.model()?.CurrentValue?.length ?? 0),
  );
}
