import { Component, DestroyRef, ElementRef, afterNextRender, inject, viewChild } from '@angular/core';
import { prefersLessMotion } from '@/core/utilities';

/** How long the title rests before it moves, in ms, and how fast it moves, in px a second. */
const rest = 2000;
const speed = 100;

/** A title on one line; one that doesn't fit scrolls by again and again, so that it can be read whole. */
@Component({
  selector: 'vn-long-title',
  template: `<span class="long-title__text" #text><ng-content /></span>`,
  styles: `
    :host {
      display: block;
      overflow: hidden;
      white-space: nowrap;
      text-overflow: ellipsis;
    }
    .moving {
      display: inline-block;
    }
  `,
  host: { class: 'long-title' },
})
export class LongTitleComponent {
  private readonly text = viewChild.required<ElementRef<HTMLElement>>('text');
  private readonly place = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private waiting?: ReturnType<typeof setTimeout>;

  constructor() {
    afterNextRender(() => {
      this.waiting = setTimeout(() => this.moveIfTooLong(), rest);
    });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.waiting));
  }

  private moveIfTooLong(): void {
    const text = this.text().nativeElement;
    const { clientWidth: place, scrollWidth: whole } = this.place;
    if (whole <= place || prefersLessMotion()) {
      return;
    }

    text.classList.add('moving');
    const out = (whole / speed) * 1000;
    const back = (place / speed) * 1000;
    const duration = out + back + rest;
    text.animate(
      [
        { transform: 'none', offset: 0 },
        { transform: `translateX(${-whole}px)`, offset: out / duration },
        { transform: `translateX(${place}px)`, offset: out / duration },
        { transform: 'none', offset: (out + back) / duration },
        { transform: 'none', offset: 1 },
      ],
      { duration, iterations: Infinity },
    );
  }
}
