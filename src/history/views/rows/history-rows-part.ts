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
import type { TransactionHistoryItem } from '../../items/transaction-history-item';
import { HistoryItemComponent } from './history-item';

/** So many rows come and go at once: few enough for a slow phone to draw between two frames. */
export const partSize = 3;

/** When the last part that waits will have been drawn. */
let lastFrame = Promise.resolve();

/** Each part has a frame of its own, however many come into sight together. */
function nextFrame(): Promise<void> {
  lastFrame = lastFrame.then(() => new Promise((resolve) => requestAnimationFrame(() => resolve())));
  return lastFrame;
}

/** How high a row is, until it has been seen. */
const usualHeight = 88;

/** Some rows of a long list. While they are far from the screen they are only the room that they need. */
@Component({
  selector: 'history-rows-part',
  imports: [HistoryItemComponent],
  template: `
    @if (isNear()) {
      @for (item of items(); track item.Key) {
        <history-item [model]="item" [withDate]="withDate()" />
      }
    }
  `,
  styles: `
    /* What changes in here moves nothing in the other parts. */
    :host {
      display: block;
      contain: content;
    }
    history-item + history-item {
      border-top: 1px solid var(--line);
    }
  `,
  host: { '[style.height.px]': 'emptyHeight()' },
})
export class HistoryRowsPartComponent {
  readonly items = input.required<readonly TransactionHistoryItem[]>();
  /** The first rows of a list show at once. */
  readonly isFirst = input(false);
  readonly withDate = input(false);

  protected readonly isNear = linkedSignal(() => this.isFirst());
  protected readonly emptyHeight = computed(() =>
    this.isNear() ? undefined : (this.seenHeight() ?? this.items().length * usualHeight),
  );
  private readonly seenHeight = signal<number | undefined>(undefined);

  private isWanted = false;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      // The rows are drawn before they come into sight, where the phone can tell.
      const ahead = { rootMargin: '800px 0px', scrollMargin: '800px 0px' };
      const observer = new IntersectionObserver((entries) => {
        const { isIntersecting, boundingClientRect } = entries[entries.length - 1];
        if (this.isNear() && boundingClientRect.height) {
          this.seenHeight.set(boundingClientRect.height);
        }
        // A page that is covered by another one has no size, and keeps its rows.
        if (boundingClientRect.width) {
          this.isWanted = isIntersecting;
          void this.follow();
        }
      }, ahead);
      observer.observe(element);
      destroyRef.onDestroy(() => observer.disconnect());
    });
  }

  private async follow(): Promise<void> {
    if (this.isWanted !== this.isNear()) {
      await nextFrame();
      this.isNear.set(this.isWanted);
    }
  }
}
