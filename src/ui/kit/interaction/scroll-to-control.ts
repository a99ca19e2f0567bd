import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';
import { prefersLessMotion } from '@/core/utilities';

/** Scrolls a form's control below the page's bar once the user is in it, so that the keyboard doesn't cover it. */
@Directive({ selector: '[scrolltocontrol]', host: { '(focusin)': 'scroll($event)' } })
export class ScrollToControlDirective {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private waiting?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.waiting));
  }

  protected scroll(event: FocusEvent): void {
    const from = event.relatedTarget as Element | null;
    // A list that closes leaves the user where it was opened.
    const isBack = this.element.contains(from) || from?.closest('[role="dialog"]');
    const ownLayer = (event.target as Element).closest('.hint__icon, .modal-layer');
    if (isBack || ownLayer) {
      return;
    }

    clearTimeout(this.waiting);
    this.waiting = setTimeout(() => {
      const content = this.element.closest('ion-content');
      const bar = content?.querySelector('vn-navbar')?.clientHeight ?? 0;
      const top = (content?.getBoundingClientRect().top ?? 0) + bar;
      const distance = this.element.getBoundingClientRect().top - top;
      void content?.scrollByPoint(0, distance, prefersLessMotion() ? 0 : 500);
    }, 100);
  }
}
