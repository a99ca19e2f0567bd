import { Injectable, inject } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { TaskRunner } from '@/core/tasks';
import { CacheType, DataService } from './data-service';

/** One of the components that share a page. */
export interface PagePart {
  readonly component: string;
  /** Marks the one that registers. */
  readonly isSame?: boolean;
}

/** Reads everything on a page anew when the user pulls it down. */
@Injectable({ providedIn: 'root' })
export class DataLoadingScheduler {
  /** True when all components of the page have registered, false when one is missing again. */
  readonly Activated = new Subject<boolean>();

  private readonly dataService = inject(DataService);
  private readonly tasks = new TaskRunner();
  private readonly registered = new Set<unknown>();
  /** The page's components by name, and whether each has registered. */
  private expected = new Map<string, boolean>();
  private isActive = false;

  /** Adds a load to the refresh; the returned function takes it out again. */
  register(load: () => Observable<unknown>, components: readonly PagePart[] = []): () => void {
    const task = this.tasks.registerTask(load);
    this.registered.add(task);
    if (components.length <= 1 || this.completesPage(components)) {
      this.isActive = true;
      this.Activated.next(true);
    }
    return () => {
      task.unregister();
      this.registered.delete(task);
      const left = this.registered.size;
      if (left === 0 || (this.isActive && left < this.expected.size)) {
        this.deactivate();
      }
    };
  }

  /** Delivers once, when every load has ended in one way or another. */
  start(): Observable<void> {
    this.dataService.removeType(CacheType.Personal);
    return this.tasks.run();
  }

  /** Forgets every load and the page's components. */
  resetCallbacks(): void {
    this.tasks.reset();
    this.registered.clear();
    this.deactivate();
  }

  private completesPage(components: readonly PagePart[]): boolean {
    if (!this.expected.size) {
      this.expected = new Map(components.map(({ component }) => [component, false]));
    }
    const own = components.find(({ isSame }) => isSame)?.component ?? '';
    if (this.expected.has(own)) {
      this.expected.set(own, true);
    }
    return [...this.expected.values()].every(Boolean);
  }

  private deactivate(): void {
    this.expected.clear();
    this.isActive = false;
    this.Activated.next(false);
  }
}
