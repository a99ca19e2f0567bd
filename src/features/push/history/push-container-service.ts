import { Injectable, inject, signal } from '@angular/core';
import { GlobalEventService } from '@/core/events';
import type { PushMessage } from '@/user';

/** Carries the notice that the user tapped to its page. It may hold a one-time code, so it goes with the user. */
@Injectable({ providedIn: 'root' })
export class PushContainerService {
  private readonly current = signal<PushMessage | undefined>(undefined);

  constructor() {
    inject(GlobalEventService)
      .onLeave()
      .subscribe(() => this.current.set(undefined));
  }

  setCurrentPush(notice: PushMessage): void {
    this.current.set(notice);
  }

  getCurrentPush(id: string): PushMessage | undefined {
    return this.current()?.id === id ? this.current() : undefined;
  }
}
