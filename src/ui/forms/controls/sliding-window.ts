import { Directive, ElementRef, afterRenderEffect, inject, input, model } from '@angular/core';

/** On a sheet's list that draws only some of its rows: scrolling towards either end moves these through all of them. */
@Directive({ selector: '[slidingWindow]' })
export class SlidingWindowDirective {
  /** How many rows there are besides those drawn. */
  readonly slidingWindow = input.required<number>();
  /** The place of the first row that is drawn. */
  readonly offset = model.required<number>();

  private readonly list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** A row that stays when the window moves, and where it was seen before. */
  private anchor?: { row: Element; top: number };

  constructor() {
    afterRenderEffect((onCleanup) => {
      const area = this.list.closest('.modal__scroll');
      if (!area || !this.slidingWindow()) {
        return;
      }
      const slide = () => this.slide(area);
      area.addEventListener('scroll', slide);
      onCleanup(() => area.removeEventListener('scroll', slide));
    });
    afterRenderEffect(() => {
      this.offset();
      // Not every browser keeps the rows in sight in their place when those above them come or go.
      const { row, top = 0 } = this.anchor ?? {};
      if (row?.isConnected) {
        this.list.closest('.modal__scroll')!.scrollTop += row.getBoundingClientRect().top - top;
      }
      this.anchor = undefined;
    });
  }

  private slide({ scrollTop, scrollHeight, clientHeight }: Element): void {
    if (this.anchor) {
      return;
    }
    const rows = this.list.querySelectorAll('[role=option]');
    const part = scrollTop / (scrollHeight - clientHeight || 1);
    const step =
      part > 0.7
        ? Math.ceil((part - 0.7) * rows.length)
        : Math.min(Math.floor((part - 0.3) * rows.length), 0);
    const offset = Math.max(0, Math.min(this.slidingWindow(), this.offset() + step));
    if (offset === this.offset()) {
      return;
    }
    const row = rows[rows.length >> 1];
    this.anchor = { row, top: row.getBoundingClientRect().top };
    this.offset.set(offset);
  }
}
