import { Injectable, inject } from '@angular/core';
import { merge } from 'rxjs';
import { GlobalEventService } from '@/core/events';

/** The accounts for which a connection was just asked: the history may not show their claims yet. */
@Injectable({ providedIn: 'root' })
export class SettingNotificationContainer {
  private readonly numbers = new Set<string>();

  constructor() {
    const events = inject(GlobalEventService);
    merge(events.onUnauthorize(), events.onSetCompany()).subscribe(() => this.reset());
  }

  addNumber(number: string): void {
    this.numbers.add(number);
  }

  deleteNumber(number: string): void {
    this.numbers.delete(number);
  }

  existRequest(): boolean {
    return this.numbers.size > 0;
  }

  reset(): void {
    this.numbers.clear();
  }
}
