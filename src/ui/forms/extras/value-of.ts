import { computed, effect, signal } from '@angular/core';
import type { Signal } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { LiveControl } from '../models/live-control';

/** Follows the value of any form control; that of a model's control through silent changes too. */
export function valueOf(control: Signal<AbstractControl | null | undefined>): Signal<unknown> {
  const changes = signal(0);
  effect((onCleanup) => {
    const following = control()?.valueChanges.subscribe(() => changes.update((count) => count + 1));
    onCleanup(() => following?.unsubscribe());
  });
  return computed((): unknown => {
    changes();
    const followed = control();
    return followed instanceof LiveControl ? followed.state().value : followed?.value;
  });
}
