import { Component, computed, input } from '@angular/core';
import { CheckboxControlModel } from '../models/checkbox-control-model';
import type { ControlModel } from '../models/control-model';
import { ControlMessagesComponent } from './control-messages';
import { HintComponent } from './hint';

/** What stands around the field of every control: its caption and hint above, the message below. */
@Component({
  selector: 'vn-form-control-container',
  imports: [ControlMessagesComponent, HintComponent],
  templateUrl: './form-control-container.html',
  styleUrl: './form-control-container.css',
})
export class FormControlContainerComponent {
  readonly model = input.required<ControlModel>();
  /** The control's `fieldId`. */
  readonly fieldId = input.required<string>();
  /** Shows above the field in place of the model's label, which messages still use. */
  readonly label = input<string>();

  protected readonly caption = computed(() =>
    this.isBox() || !this.model().ShowLabel ? '' : (this.label() ?? this.model().Label),
  );
  protected readonly topHint = computed(() => this.hintAt('top'));
  protected readonly rightHint = computed(() => this.hintAt('right'));
  /** What messages call the field. */
  protected readonly labelName = computed(() => {
    const model = this.model();
    return (model instanceof CheckboxControlModel && model.ErrorTitle) || model.Label;
  });

  /** A checkbox has its label and hint beside the box. */
  private isBox(): boolean {
    return this.model() instanceof CheckboxControlModel;
  }

  private hintAt(position: string): string {
    return this.isBox() || this.model().HintPosition !== position ? '' : this.model().Hint;
  }
}
