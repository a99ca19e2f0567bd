import { Directive, ElementRef, afterNextRender, booleanAttribute, inject, input } from '@angular/core';

/** On a sheet: the element that has the focus when the sheet opens. */
@Directive({
  selector: '[focusOnOpen]',
  // A sheet that is opened again before it has gone keeps its content, and finds the element by this mark.
  host: { '[attr.data-first-focus]': 'focusOnOpen() || null' },
})
export class FocusOnOpenDirective {
  readonly focusOnOpen = input(true, { transform: booleanAttribute });

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // In the last phase: before it the sheet is moved over the page and would lose the focus.
    afterNextRender({ read: () => this.focusOnOpen() && element.focus() });
  }
}
