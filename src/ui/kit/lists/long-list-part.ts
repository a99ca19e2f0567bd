import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import type { LongListRowDirective } from './long-list-row';

/** How many rows are checked for visibility together. */
export const partSize = 12;

/** How many rows are drawn at once: few enough for a slow phone to do it between two frames. */
const step = 2;

/** When the last rows that wait will have been drawn. */
let lastFrame = Promise.resolve();

/** A frame in which nobody else draws, however many parts come into sight together. */
function nextFrame(): Promise<void> {
  lastFrame = lastFrame.then(() => new Promise((resolve) => requestAnimationFrame(() => resolve())));
  return lastFrame;
}

/** Some rows of a long list. While they are far from the screen they are only the room that they need. */
@Component({
  selector: 'vn-long-list-part',
  imports: [NgTemplateOutlet],
  template: `
    @for (entry of drawn(); track entry.key) {
      <div
        role="listitem"
        [attr.aria-posinset]="start() + $index + 1"
        [attr.aria-setsize]="row().longListRowOf().length"
      >
        <ng-container
          *ngTemplateOutlet="row().template; context: { $implicit: entry.item, index: start() + $index }"
        />
      </div>
    }
  `,
  styles: `
    /* What changes in here moves nothing in the other parts. */
    :host {
      display: block;
      contain: content;
    }
    div + div {
      border-top: 1px solid var(--line);
    }
  `,
  host: { '[style.min-height.px]': 'room()' },
})
export class LongListPartComponent<Item> {
  readonly row = input.required<LongListRowDirective<Item>>();
  /** The place of its first row in the list. */
  readonly start = input.required<number>();
  /** How high a row is, until it has been seen. */
  readonly rowHeight = input.required<number>();

  /** Each with its key: that may depend on the whole list, which is another one by the time the rows are compared. */
  private readonly items = computed(() => {
    const { longListRowOf, longListRowKey } = this.row();
    const keyOf = longListRowKey();
    return longListRowOf()
      .slice(this.start(), this.start() + partSize)
      .map((item) => ({ item, key: keyOf(item) }));
  });
  /** How many rows are drawn; all of them when it is endless, even if there come to be more. */
  private readonly count = linkedSignal<number>(() => (this.start() === 0 ? step : 0));
  /** The sought row is here or in the next part: whatever is drawn above it later would push it out of sight. */
  private readonly isSought = computed(() => {
    const { longListRowOf, longListRowSought } = this.row();
    const items = longListRowOf().slice(this.start(), this.start() + 2 * partSize);
    return items.some((item) => item === longListRowSought());
  });
  private readonly isWhole = computed(() => this.isSought() || this.count() === Infinity);
  private readonly seenHeight = signal<number | undefined>(undefined);
  protected readonly drawn = computed(() =>
    this.isWhole() ? this.items() : this.items().slice(0, this.count()),
  );
  /** What is there for rows that aren't drawn. */
  protected readonly room = computed(() =>
    this.isWhole() ? undefined : (this.seenHeight() ?? this.items().length * this.rowHeight()),
  );

  private isNear = false;
  private isDrawing = false;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      // The rows are drawn before they come into sight, where the phone can tell.
      const ahead = { rootMargin: '800px 0px', scrollMargin: '800px 0px' };
      const observer = new IntersectionObserver((entries) => {
        const { isIntersecting, boundingClientRect } = entries[entries.length - 1];
        if (this.count() === Infinity && boundingClientRect.height) {
          this.seenHeight.set(boundingClientRect.height);
        }
        // A page that is covered by another one has no size, and keeps its rows.
        if (boundingClientRect.width) {
          this.isNear = isIntersecting;
          void this.draw();
        }
      }, ahead);
      observer.observe(element);
      destroyRef.onDestroy(() => observer.disconnect());
    });
  }

  /** Draws what is missing while the part is near, and takes all away once it isn't. */
  private async draw(): Promise<void> {
    if (this.isDrawing) {
      return;
    }
    this.isDrawing = true;
    while (this.isNear ? this.count() !== Infinity : this.count() > 0) {
      await nextFrame();
      const next = this.isNear ? this.count() + step : 0;
      this.count.set(next < this.items().length ? next : Infinity);
    }
    this.isDrawing = false;
  }
}
