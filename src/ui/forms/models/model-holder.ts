import { BehaviorSubject, NEVER, concatWith, defer, filter, map } from 'rxjs';
import type { Observable } from 'rxjs';

/** Keeps what the pages of a feature share, each model under a key of its own. */
export class ModelHolder<Model = unknown> {
  private readonly models = new BehaviorSubject<ReadonlyMap<string, Model> | null>(null);

  /** The key's model now and at each later change; nothing while no model is held at all. */
  getModel(key: string): Observable<Model | undefined> {
    return this.models.pipe(
      filter((models) => models !== null),
      map((models) => models.get(key)),
    );
  }

  getModelSync(key: string): Model | undefined {
    return this.models.value?.get(key);
  }

  setModel(key: string, model: Model): void {
    this.models.next(new Map(this.models.value).set(key, model));
  }

  /** Loads the models anew through the holder's own `init`, and tells each time that is done. */
  reinit(this: { init(): Observable<unknown> }): Observable<void> {
    return defer(() => this.init()).pipe(
      map(() => undefined),
      concatWith(NEVER),
    );
  }

  /** Forgets all models. */
  refresh(): void {
    this.models.next(null);
  }
}
