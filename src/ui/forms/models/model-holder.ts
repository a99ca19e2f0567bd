import { BehaviorSubject, filter, map } from 'rxjs';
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

  /** Forgets all models. */
  refresh(): void {
    this.models.next(null);
  }
}
