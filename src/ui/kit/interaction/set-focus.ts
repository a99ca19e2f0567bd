import { DestroyRef, Directive, ElementRef, effect, inject, input } from '@angular/core';

/** Focuses or blurs its element; one that isn't shown yet gets a second to appear. */
@Directive({ selector: '[setFocus]', exportAs: 'setFocus' })
export class SetFocusDirective {
  readonly isFocused = input<boolean | undefined>(undefined, { alias: 'setFocus' });

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private waiting?: ReturnType<typeof setInterval>;

  constructor() {
    effect(() => {
      const focused = this.isFocused();
      if (focused !== undefined) {
        this.setFocus(focused);
      }
    });
    inject(DestroyRef).onDestroy(() => clearInterval(this.waiting));
  }

  setFocus(focused: boolean): void {
    clearInterval(this.waiting);
    if (!focused) {
      this.element.blur();
    } else if (!this.focusWhenShown()) {
      this.wait();
    }
  }

  private wait(): void {
    let tries = 10;
    this.waiting = setInterval(() => {
      if (this.focusWhenShown() || --tries === 0) {
        clearInterval(this.waiting);
      }
    }, 100);
  }

  private focusWhenShown(): boolean {
    const shown = this.element.offsetHeight > 0;
    if (shown) {
      this.element.focus();
    }
    return shown;
  }
}
