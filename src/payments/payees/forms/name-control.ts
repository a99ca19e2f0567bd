import { ContragentSettings } from '@/core/settings';
import {
  AutocompleteControlModel,
  ControlModel,
  TextAreaControlModel,
  TextControlModel,
  TextOptions,
} from '@/ui/forms';

export type NameControl = ControlModel<string | null, string>;

type NameOptions = Pick<TextOptions, 'label' | 'required' | 'maxLength' | 'regexp'>;

/** A name as documents have it, in one line: what is pasted brings breaks, and phones put blanks behind words. */
export function readName(text?: string | null): string {
  return (text ?? '').replace(/\s*[\n\r\u2028\u2029]\s*/g, ' ').trim();
}

/** A field for a payee's name. With the option `withAutocomplete`, its page can give it suggestions. */
export function createNameControl(
  name: string,
  options: NameOptions,
  { textarea = false, suggested = true } = {},
): NameControl {
  if (suggested && ContragentSettings.Instance.ContragentFormOptions.WithAutocomplete) {
    return new AutocompleteControlModel(name, '', [], { ...options, textarea });
  }
  return textarea ? new TextAreaControlModel(name, '', options) : new TextControlModel(name, '', options);
}
