import { computed, effect, signal, untracked } from '@angular/core';
import type { Signal } from '@angular/core';
import { isSameFilter } from '../filter/history-request-filter';
import type { HistoryRequestFilter } from '../filter/history-request-filter';

/** How long a change waits, in ms. */
const delay = 1000;

/** The filter that is in force. While `isDelayed`, it follows a second after the last change; tab and period never wait. */
export function delayFilter(
  wanted: () => HistoryRequestFilter,
  isDelayed: () => boolean,
): Signal<HistoryRequestFilter> {
  const settled = signal<HistoryRequestFilter | undefined>(undefined);
  effect((onCleanup) => {
    const filter = isDelayed() ? wanted() : undefined;
    if (filter && untracked(settled)) {
      const wait = setTimeout(() => settled.set(filter), delay);
      onCleanup(() => clearTimeout(wait));
    } else {
      settled.set(filter);
    }
  });
  return computed(
    () => {
      const now = wanted();
      return { ...(settled() ?? now), StatusType: now.StatusType, DateRange: now.DateRange };
    },
    { equal: isSameFilter },
  );
}
