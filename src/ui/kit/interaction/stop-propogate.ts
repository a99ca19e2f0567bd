import { Directive, ElementRef, effect, inject, input } from '@angular/core';
import { stopEvent } from '@/core/utilities';

/** Ends an event of the named kind ("click") at its element: what stands around doesn't hear of it. */
@Directive({ selector: '[stopPropogate]' })
export class StopPropogateDirective {
  readonly stopPropogate = input.required<string>();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect((onCleanup) => {
      const name = this.stopPropogate();
      element.addEventListener(name, stopEvent);
      onCleanup(() => element.removeEventListener(name, stopEvent));
    });
  }
}
