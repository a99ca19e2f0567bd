import { afterRenderEffect } from '@angular/core';

/**
 * Measures once the elements are drawn, and again when one of them changes its size or a signal that `measure` reads
 * changes. Call it in a constructor.
 */
export function watchSize(elements: () => readonly Element[], measure: () => void): void {
  afterRenderEffect((onCleanup) => {
    const observer = new ResizeObserver(measure);
    for (const element of elements()) {
      observer.observe(element);
    }
    onCleanup(() => observer.disconnect());
    measure();
  });
}
