import { Directive, computed, effect, input, untracked } from '@angular/core';
import type { ValidatorFn } from '@angular/forms';
import { PropertiesSettings } from '@/core/settings';
import { offered } from '../../controls/several-choices';
import { AutocompleteControlModel } from '../../models/autocomplete-control-model';
import type { ControlModel } from '../../models/control-model';

type ChoiceModel =
  AutocompleteControlModel<unknown> | (ControlModel & { readonly ListItems: readonly object[] });

/**
 * On the control of a required choice: having nothing to choose from is an error at once, and the only item there is
 * gets chosen and can't be changed. Works when the property `enabledAllErrorsValidator` is set.
 */
@Directive({ selector: '[optionsvalidator]' })
export class OptionsValidatorDirective {
  /** The control's model. */
  readonly optionsvalidator = input.required<ChoiceModel>();

  /** What a required field offers; nothing for another one. */
  private readonly items = computed(() => {
    const model = this.optionsvalidator();
    if (!model.IsRequired) {
      return undefined;
    }
    return offered<object>(model instanceof AutocompleteControlModel ? model.items : model.ListItems);
  });

  private readonly rule = this.createRule();
  /** The field is read-only because of its single item, not by the form's wish. */
  private hasLocked = false;

  constructor() {
    if (!PropertiesSettings.getProperties('enabledAllErrorsValidator')) {
      return;
    }
    effect(() => {
      const [model, items] = [this.optionsvalidator(), this.items()];
      untracked(() => this.guard(model, items));
    });
  }

  private createRule(): ValidatorFn {
    return () =>
      this.items()?.length === 0 ? { [`optionsvalidator_${this.optionsvalidator().Name}`]: true } : null;
  }

  private guard(model: ControlModel, items?: readonly object[]): void {
    // Again after each change of the model's options, which may have made its rules anew.
    model.addValidators([this.rule]);
    if (items?.length === 0) {
      model.Control.markAsTouched();
    }

    const only = items?.length === 1 ? items[0] : undefined;
    const held =
      model instanceof AutocompleteControlModel ? (only as { Value?: unknown } | undefined)?.Value : only;
    if (only && model.Control.value !== held) {
      model.setValue(held);
    }
    if (only ? !model.Readonly : this.hasLocked) {
      this.hasLocked = !!only;
      model.replaceOptionsFromHtml({ readonly: this.hasLocked });
    }
  }
}
