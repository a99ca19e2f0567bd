import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { TaskRunner } from '@/core/tasks';
import { CacheType, DataService } from './data-service';

/** Reads everything on a page anew when the user pulls it down. */
@Injectable({ providedIn: 'root' })
export class DataLoadingScheduler {
  private readonly dataService = inject(DataService);
  private readonly tasks = new TaskRunner();

  /** Adds a load to the refresh; the returned function takes it out again. */
  register(load: () => Observable<unknown>): () => void {
    return this.tasks.registerTask(load).unregister;
  }

  /** Delivers once, when every load has ended in one way or another. */
  start(): Observable<void> {
    this.dataService.removeType(CacheType.Personal);
    return this.tasks.run();
  }
}
