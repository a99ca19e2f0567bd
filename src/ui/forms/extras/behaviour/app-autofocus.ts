import { Directive, ElementRef, afterRenderEffect, booleanAttribute, inject, input } from '@angular/core';

/** Gives its element the focus half a second after it appears, when its page has slid in. */
@Directive({ selector: '[appAutofocus]' })
export class AppAutofocusDirective {
  readonly appAutofocus = input(false, { transform: booleanAttribute });

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect((onCleanup) => {
      if (!this.appAutofocus()) {
        return;
      }
      const waiting = setTimeout(() => element.focus(), 500);
      onCleanup(() => clearTimeout(waiting));
    });
  }
}
