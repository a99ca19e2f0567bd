import { signal } from '@angular/core';
import { uniqueBy } from '@/core/utilities';
import type { ControlModel } from './control-model';

/** Counts how many of a form's required fields are filled in; it follows them by itself. */
export class ControlCounter {
  private readonly counted = signal<readonly ControlModel[]>([]);

  /** The counted fields that aren't hidden. */
  get Controls(): readonly ControlModel[] {
    return this.counted().filter((model) => model.Visible);
  }

  get All(): number {
    return this.Controls.length;
  }

  get Valid(): number {
    return this.All - this.Invalid;
  }

  get Invalid(): number {
    return this.Controls.filter((model) => model.Control.state().errors).length;
  }

  /** Counts these fields; two of one name and label count once, unless that is switched off. */
  init(models: readonly ControlModel[], { checkOnlyUniqueControls = true } = {}): void {
    const keyOf = ({ Name, Label }: ControlModel) => JSON.stringify([Name, Label]);
    this.counted.set(checkOnlyUniqueControls ? uniqueBy(models, keyOf) : models);
  }

  add(models: readonly ControlModel[]): void {
    this.init([...this.counted(), ...models]);
  }

  remove(models: readonly ControlModel[]): void {
    this.init(this.counted().filter((model) => !models.includes(model)));
  }

  /** Counts the fields of several counters together. */
  clone(counters: readonly ControlCounter[]): this {
    this.init(counters.flatMap((counter) => counter.counted()));
    return this;
  }
}
