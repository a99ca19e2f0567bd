/*
 * Models a question answered by picking one of a few options. The options sit in the field's
 * settings beside the layout: the constructor puts them there and Items reads them back. Later
 * replacements, through the Items setter or initItems, hand a whole new list to change.
 */
import { ControlModel } from './control-model';
import type { ControlOptions } from './control-model';
import { ControlType } from './control-type';

export enum RadioButtonLayout {
  Row = 1,
  Column = 2,
}

interface Answer<Value> {
  readonly label: string;
  readonly model: Value;
}

/** One of the answers; choosing it gives the field the value `Model`. */
export class RadioButtonItem<Value = unknown> {
  constructor(
    readonly Label: string,
    readonly Model: Value,
    readonly Description = '',
    readonly Disabled = false,
  ) {}

  static initWithTypedObject<Value>(answers: readonly Answer<Value>[]): RadioButtonItem<Value>[] {
    // Copies just the label and the model, so these items have an empty Description and are not
    // disabled.
    return answers.map(({ label, model }) => new RadioButtonItem(label, model));
  }
}

export interface RadioButtonOptions extends ControlOptions {
  items?: readonly RadioButtonItem[];
  type?: RadioButtonLayout;
}

/** A question whose few answers all show. */
export class RadioButtonControlModel<Value = unknown> extends ControlModel<
  Value | null,
  Value,
  RadioButtonOptions
> {
  constructor(
    name: string,
    value?: Value | null,
    items: readonly RadioButtonItem<Value>[] = [],
    options?: RadioButtonOptions,
  ) {
    // Spread first, so the items argument wins over options.items, even when it is left out and
    // defaults to an empty list.
    super(name, ControlType.RadioButton, value, { ...options, items });
  }

  get Items(): readonly RadioButtonItem<Value>[] {
    return (this.settings.items ?? []) as readonly RadioButtonItem<Value>[];
  }

  set Items(items: readonly RadioButtonItem<Value>[]) {
    this.change({ items });
  }

  get Layout(): RadioButtonLayout {
    return this.settings.type ?? RadioButtonLayout.Row;
  }

  /** Replaces the answers. */
  initItems(answers: readonly Answer<Value>[]): void {
    this.Items = RadioButtonItem.initWithTypedObject(answers);
  }
}
