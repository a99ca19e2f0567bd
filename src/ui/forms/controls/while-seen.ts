import { effect, signal, untracked } from '@angular/core';
import type { Signal } from '@angular/core';
import { sheetTime } from '@/ui/dialogs';

/**
 * True from the opening of a sheet until it has gone down. A closed sheet's content need not exist, so that a form of
 * many lists stays quick; a closing one still shows it.
 */
export function whileSeen(visible: Signal<boolean>): Signal<boolean> {
  const seen = signal(false);
  effect((onCleanup) => {
    if (visible()) {
      seen.set(true);
    } else if (untracked(seen)) {
      const gone = setTimeout(() => seen.set(false), sheetTime);
      onCleanup(() => clearTimeout(gone));
    }
  });
  return seen.asReadonly();
}
