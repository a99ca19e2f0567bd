/*
 * Keeps the window's width in a signal, refreshed on resize, and compares it with a limit.
 */
import { Directive, computed, input, numberAttribute, signal } from '@angular/core';

const tabletWidth = 768;

/** Hides its element while the window is narrower than so many px. */
@Directive({
  selector: '[mobileHide]',
  host: { '[style.display]': 'isHidden() ? "none" : "block"', '(window:resize)': 'measure()' },
})
export class MobileHideDirective {
  /**
   * The bare attribute passes an empty text, which is no number, so 768 applies.
   */
  readonly mobileHide = input(tabletWidth, {
    transform: (width: unknown) => numberAttribute(width, tabletWidth),
  });

  private readonly windowWidth = signal(innerWidth);
  /**
   * At exactly 768 the element still shows.
   */
  protected readonly isHidden = computed(() => this.windowWidth() < this.mobileHide());

  protected measure(): void {
    this.windowWidth.set(innerWidth);
  }
}
