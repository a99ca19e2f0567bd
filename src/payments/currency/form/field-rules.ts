import { AppValidators } from '@/ui/forms';
import type { ControlModel, ControlOptions } from '@/ui/forms';

/** The options of a text that goes abroad, where Cyrillic letters can't be read. */
export function inLatin(label: string, required = true): ControlOptions {
  const placeholder = 'Без русских букв';
  return { label, placeholder, required, customValidators: [AppValidators.checkWithoutRu(placeholder)] };
}

/** Empties fields that come or go; only those that are there have to be filled in. */
export function startAnew(fields: readonly ControlModel[], required: boolean): void {
  for (const field of fields) {
    field.replaceOptions({ required });
    field.resetValue();
  }
}
