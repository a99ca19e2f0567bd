import { Injectable, computed, inject, signal } from '@angular/core';
import { GlobalEventService } from '@/core/events';
import { uniqueBy } from '@/core/utilities';

export interface UnreadPush {
  readonly id: string;
  readonly title?: string;
  readonly body?: string;
  readonly sendDate?: string;
}

/** The notices that the user hasn't read, each once, in the order in which they came. */
@Injectable({ providedIn: 'root' })
export class PushUnreadContainer {
  private readonly list = signal<readonly UnreadPush[]>([]);

  readonly notices = this.list.asReadonly();
  readonly count = computed(() => this.list().length);

  constructor() {
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => this.setUnreadPushStorage([]));
  }

  setUnreadPushStorage(notices: readonly UnreadPush[]): void {
    this.list.set(uniqueBy(notices, ({ id }) => id));
  }

  add(notice: UnreadPush): void {
    this.setUnreadPushStorage([...this.list(), notice]);
  }

  remove(notice: UnreadPush): void {
    this.setUnreadPushStorage(this.list().filter(({ id }) => id !== notice.id));
  }
}
