/*
 * Two pointer events flip one signal, and the background colour is computed from that signal and
 * the input.
 */
import { Directive, computed, input, signal } from '@angular/core';

/** Colours its element while the pointer is over it. */
@Directive({
  selector: '[highlight]',
  host: {
    '[style.background-color]': 'colour()',
    '(pointerenter)': 'isPointedAt.set(true)',
    '(pointerleave)': 'isPointedAt.set(false)',
  },
})
export class HighlightDirective {
  readonly highlightColor = input('', { alias: 'highlight' });

  protected readonly isPointedAt = signal(false);
  /**
   * An empty input falls back to beige; null removes the inline colour.
   */
  protected readonly colour = computed(() => (this.isPointedAt() ? this.highlightColor() || 'beige' : null));
}
