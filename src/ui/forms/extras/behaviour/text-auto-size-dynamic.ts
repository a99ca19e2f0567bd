import {
  Directive,
  ElementRef,
  afterRenderEffect,
  inject,
  input,
  numberAttribute,
  untracked,
} from '@angular/core';

/** Fits a text area to its text when it is told to. One that is always to fit stands in a `growingText`. */
@Directive({ selector: 'textarea[vnTextAutoSizeDynamic]' })
export class TextAutoSizeDynamicDirective {
  /** Each new value that says something fits the height; 0, false or "" bring back the first height. */
  readonly vnTextAutoSizeDynamic = input<unknown>();
  readonly minRows = input(1, { transform: numberAttribute });
  /** 0 for any number. */
  readonly maxRows = input(10, { transform: numberAttribute });

  private readonly area = inject<ElementRef<HTMLTextAreaElement>>(ElementRef).nativeElement;
  /** The height that the page gave it. */
  private first?: string;

  constructor() {
    afterRenderEffect(() => {
      const fits = this.vnTextAutoSizeDynamic() || this.first === undefined;
      this.first ??= this.area.style.height;
      if (fits) {
        untracked(() => this.setSize());
      } else {
        this.area.style.height = this.first;
      }
    });
  }

  private setSize(): void {
    const { area } = this;
    const { rows } = area;
    const heightOf = (count: number) => {
      area.rows = count;
      return area.offsetHeight;
    };
    area.style.height = 'auto';
    const most = this.maxRows() > 0 ? heightOf(this.maxRows()) : Infinity;
    const least = heightOf(Math.max(this.minRows() || 1, 1));
    const wanted = area.scrollHeight + least - area.clientHeight;
    area.rows = rows;
    area.style.height = `${Math.max(least, Math.min(most, wanted))}px`;
  }
}
