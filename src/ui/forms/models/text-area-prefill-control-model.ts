import { TextAreaControlModel } from './text-area-control-model';
import type { TextAreaOptions } from './text-area-control-model';

export interface TextAreaPrefillOptions extends TextAreaOptions {
  prefillPart?: string;
}

/** A text whose beginning is given; the user writes what follows. */
export class TextAreaPrefillControlModel extends TextAreaControlModel<TextAreaPrefillOptions> {
  get PrefillPart(): string {
    return this.settings.prefillPart ?? '';
  }

  set PrefillPart(prefillPart: string) {
    if (prefillPart !== this.PrefillPart) {
      this.change({ prefillPart });
      // The length that the rules allow counts the beginning too.
      this.Control.updateValueAndValidity();
    }
  }

  /** The beginning and what the user wrote. */
  get CombinedValue(): string {
    return this.PrefillPart + (this.CurrentValue ?? '');
  }
}
