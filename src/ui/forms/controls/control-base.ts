import { Directive, computed, effect, input, untracked } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import type { ControlModel, ControlOptions } from '../models/control-model';

/** What the parts of a control's template need to know of it. */
export interface FieldOwner {
  readonly fieldId: string;
  model(): ControlModel | undefined;
  locked(): boolean;
  onfocus(): void;
  onblur(): void;
}

let count = 0;

/** What every control of a form has: the model it draws, and word to the model when the user comes and goes. */
@Directive({ host: { '[style.display]': 'model()?.Visible === false ? "none" : null' } })
export abstract class ControlBaseDirective<Model extends ControlModel = ControlModel> implements FieldOwner {
  /** Nothing is drawn without it. Any model may be handed over, as forms give their fields by name. */
  readonly model = input(undefined, {
    transform: (model?: ControlModel | null) => model as Model | undefined,
  });
  /** What the page says differently from the model: a placeholder, a label. The rules stay the model's. */
  readonly options = input<ControlOptions>({});
  /** The form that the field belongs to. The model's own control is part of it, so it may be left out. */
  readonly form = input<FormGroup>();

  /** The id of the element that the user types into or taps. */
  readonly fieldId = `field-${++count}`;

  /** The user can't change the value. */
  readonly locked = computed(() => !!this.model()?.Readonly || !!this.model()?.Disabled);

  constructor() {
    effect(() => {
      const model = this.model();
      const options = this.options();
      if (Object.keys(options).length) {
        untracked(() => model?.replaceOptionsFromHtml(options));
      }
    });
  }

  onfocus(): void {
    this.model()?.Focus.next();
  }

  onblur(): void {
    const model = this.model();
    model?.OnBlur.next(model.getValue());
  }

  /** Takes what the user has chosen. */
  protected change(value: unknown): void {
    const control = this.model()?.Control;
    control?.markAsDirty();
    control?.setValue(value);
  }
}
