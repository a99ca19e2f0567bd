import { signal } from '@angular/core';
import { uniqueBy } from '@/core/utilities';
import type { ControlModel } from './control-model';

/** Counts how many of a form's required fields are filled in; it follows them by itself. */
export class ControlCounter {
  private readonly counted = signal<readonly ControlModel[]>([]);

  get Controls(): readonly ControlModel[] {
    return this.counted();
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

  /** Counts these fields; two of one name and label count once. */
  init(models: readonly ControlModel[]): void {
    this.counted.set(uniqueBy(models, ({ Name, Label }) => JSON.stringify([Name, Label])));
  }

  add(models: readonly ControlModel[]): void {
    this.init([...this.Controls, ...models]);
  }

  remove(models: readonly ControlModel[]): void {
    this.init(this.Controls.filter((model) => !models.includes(model)));
  }

  /** Counts the fields of several counters together. */
  clone(counters: readonly ControlCounter[]): this {
    this.init(counters.flatMap((counter) => counter.Controls));
    return this;
  }
}
