import { Directive, afterRenderEffect, input, untracked } from '@angular/core';
import { Unsubscribable } from 'rxjs';
import { injectHost } from '../host-element';

/** A stream, or the output of a component. */
interface FocusSource {
  subscribe(listener: (isFocused: unknown) => void): Unsubscribable;
}

/** Focuses its element for true. Given a stream, it focuses and blurs the element by each of its values. */
@Directive({ selector: '[focus-oninit]', exportAs: 'focusOninit' })
export class FocusOninitDirective {
  readonly focus = input<FocusSource | boolean | null>(false, { alias: 'focus-oninit' });

  constructor() {
    const host = injectHost();
    const setFocus = (isFocused: unknown) => (isFocused ? host.focus() : host.blur());
    afterRenderEffect((onCleanup) => {
      const focus = this.focus();
      if (focus === true) {
        untracked(() => host.focus());
      } else if (focus) {
        const values = untracked(() => focus.subscribe(setFocus));
        onCleanup(() => values.unsubscribe());
      }
    });
  }
}
