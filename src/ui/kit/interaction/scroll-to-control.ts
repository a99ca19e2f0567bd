import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';

/** Scrolls a form's control to the top of the page once the user is in it, so that the keyboard doesn't cover it. */
@Directive({ selector: '[scrolltocontrol]', host: { '(focusin)': 'scroll($event)' } })
export class ScrollToControlDirective {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private waiting?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.waiting));
  }

  protected scroll(event: FocusEvent): void {
    const fromWithin = this.element.contains(event.relatedTarget as Node | null);
    const ownLayer = (event.target as Element).closest('.hint__icon, .modal-layer');
    if (fromWithin || ownLayer) return;

    clearTimeout(this.waiting);
    this.waiting = setTimeout(() => {
      const content = this.element.closest('ion-content');
      const distance = this.element.getBoundingClientRect().top - (content?.getBoundingClientRect().top ?? 0);
      void content?.scrollByPoint(0, distance, 500);
    }, 100);
  }
}
