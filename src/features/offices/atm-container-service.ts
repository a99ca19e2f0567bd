import { Injectable, inject, signal } from '@angular/core';
import { GlobalEventService } from '@/core/events';
import { AtmFilterModel } from './data/atm-filter-model';
import type { AtmItem } from './data/atm-item';

/** Holds the model while the user is in the section, and the ticked services until the logout. */
@Injectable({ providedIn: 'root' })
export class AtmContainerService {
  model?: AtmFilterModel;

  private readonly services = signal<readonly string[]>([]);

  constructor() {
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => this.services.set([]));
  }

  beginVisit(items: () => readonly AtmItem[]): AtmFilterModel {
    return (this.model = new AtmFilterModel(items, this.services));
  }

  endVisit(model: AtmFilterModel): void {
    if (this.model === model) {
      this.model = undefined;
    }
  }
}
