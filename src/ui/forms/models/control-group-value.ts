import { Subject, merge } from 'rxjs';
import type { Subscription } from 'rxjs';
import type { ControlModel } from './control-model';

/** The values of several fields as one, for what depends on all of them. */
export class ControlGroupValue<Values extends object = Record<string, unknown>> {
  /** The new values after a change of any of the fields. */
  readonly ValueChanges = new Subject<Values>();

  private models: readonly ControlModel[] = [];
  private subscription?: Subscription;

  constructor(models?: readonly (ControlModel | null | undefined)[]) {
    this.initialize(models);
  }

  /** Each field's value under its name. */
  get CurrentValue(): Values {
    return Object.fromEntries(this.models.map((model) => [model.Name, model.CurrentValue])) as Values;
  }

  get Valid(): boolean {
    return this.models.every((model) => model.Control.valid);
  }

  /** Follows these fields instead of the earlier ones; without any, nothing changes. */
  initialize(models?: readonly (ControlModel | null | undefined)[]): void {
    if (!models?.length) {
      return;
    }
    this.subscription?.unsubscribe();
    this.models = models.filter((model) => model != null);
    this.subscription = merge(...this.models.map((model) => model.ValueChanges)).subscribe(() =>
      this.ValueChanges.next(this.CurrentValue),
    );
  }
}
