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
