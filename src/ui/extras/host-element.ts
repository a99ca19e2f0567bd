import { ElementRef, inject } from '@angular/core';

/** The element of the component or directive that is being made. */
export function injectHost(): HTMLElement {
  return inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
}
