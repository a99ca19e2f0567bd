import { Directive, effect, input, output, untracked } from '@angular/core';
import type { ControlModel } from '../../models/control-model';

/** Lets a template hear of a choice, on any control of one: `(selectedValueChanged)="…"`. */
@Directive({ selector: '[model][selectedValueChanged]' })
export class SelectedValueChangedDirective {
  readonly model = input<ControlModel | null>();
  /** The item that the field starts with, and each one that is chosen or set from code; null for none. */
  readonly selectedValueChanged = output<unknown>();

  constructor() {
    effect((onCleanup) => {
      const control = this.model()?.Control;
      if (!control) {
        return;
      }
      let isHeard = true;
      const tell = () => isHeard && this.selectedValueChanged.emit(control.value);
      // Unlike `valueChanges` it tells of silent changes too, but it can't be ended.
      control.registerOnChange(tell);
      onCleanup(() => (isHeard = false));
      untracked(tell);
    });
  }
}
