import {
  Component,
  DestroyRef,
  ElementRef,
  afterRenderEffect,
  booleanAttribute,
  computed,
  inject,
  input,
  numberAttribute,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { watchSize } from '../watch-size';

const leastBarHeight = 30;
/** How long the bar stays after the last scroll, in ms. */
const fadeDelay = 1000;

/** A block that scrolls as the phone scrolls everything, with a thin bar of its own that can be dragged. */
@Component({
  selector: '[slimScroll]',
  templateUrl: './slim-scroll.html',
  styleUrl: './slim-scroll.css',
  host: {
    '[class]': 'wrapperClass()',
    '[style.width]': 'width()',
    '(pointerenter)': 'setPointedAt(true)',
    '(pointerleave)': 'setPointedAt(false)',
  },
})
export class SlimScrollDirective {
  readonly width = input('auto');
  /** The most that it grows to; with "auto", the height that the page gives it. */
  readonly height = input('250px');
  readonly start = input<'top' | 'bottom'>('top');
  /** The offset at which it begins, in px. */
  readonly scrollTo = input(0, { transform: numberAttribute });
  /** Each new value scrolls by its difference to the last one, in steps of `wheelStep` per cent of the bar. */
  readonly scrollToNow = input<number | null>();
  readonly wheelStep = input(20, { transform: numberAttribute });
  /** Content up to this height, in px, is shown whole. */
  readonly maxHeightBeforeEnable = input(0, { transform: numberAttribute });
  /** At its ends the page scrolls on. */
  readonly allowPageScroll = input(false, { transform: booleanAttribute });

  readonly size = input('4px');
  readonly position = input<'right' | 'left'>('right');
  readonly distance = input('1px');
  readonly color = input('var(--ink-3)');
  readonly opacity = input(0.5, { transform: numberAttribute });
  readonly borderRadius = input('2px');
  readonly railVisible = input(true, { transform: booleanAttribute });
  readonly railColor = input('var(--line)');
  readonly railOpacity = input(0.2, { transform: numberAttribute });
  readonly railBorderRadius = input('2px');
  readonly wrapperClass = input('slimScrollDiv');
  readonly railClass = input('slimScrollRail');
  readonly barClass = input('slimScrollBar');

  /** Without it the bar fades a second after the last scroll. */
  readonly alwaysVisible = input(true, { transform: booleanAttribute });
  /** It doesn't fade while the pointer is over the block. */
  readonly disableFadeOut = input(false, { transform: booleanAttribute });
  /** How long the fading takes, in seconds. */
  readonly transition = input(0.3, { transform: (seconds: unknown) => numberAttribute(seconds) || 0.3 });

  /** `y` is the way that it went, in px. */
  readonly onScroll = output<{ percent: number; y: number }>();

  private readonly area = viewChild.required<ElementRef<HTMLElement>>('area');
  private readonly content = viewChild.required<ElementRef<HTMLElement>>('content');
  private readonly sizes = signal({ clientHeight: 0, scrollHeight: 0 });
  private readonly scrollTop = signal(0);
  private readonly isPointedAt = signal(false);
  private readonly wasJustUsed = signal(false);
  /** Where the bar was taken hold of, in px from its top. */
  private readonly heldAt = signal<number | undefined>(undefined);
  private fading?: ReturnType<typeof setTimeout>;

  private readonly hiddenHeight = computed(() => this.sizes().scrollHeight - this.sizes().clientHeight);
  private readonly barWay = computed(() => this.sizes().clientHeight - this.barHeight());
  protected readonly hasBar = computed(() => this.hiddenHeight() > 0);
  protected readonly keepsPageStill = computed(() => this.hasBar() && !this.allowPageScroll());
  protected readonly maxHeight = computed(() => {
    if (this.maxHeightBeforeEnable() && this.sizes().scrollHeight <= this.maxHeightBeforeEnable()) {
      return null;
    }
    return this.height() === 'auto' ? '100%' : this.height();
  });
  protected readonly barHeight = computed(() => {
    const { clientHeight, scrollHeight } = this.sizes();
    return Math.max(leastBarHeight, clientHeight ** 2 / (scrollHeight || 1));
  });
  protected readonly barTop = computed(() => (this.scrollTop() / this.hiddenHeight()) * this.barWay());
  protected readonly isBarSeen = computed(
    () =>
      this.alwaysVisible() ||
      this.wasJustUsed() ||
      this.heldAt() !== undefined ||
      (this.disableFadeOut() && this.isPointedAt()),
  );

  constructor() {
    watchSize(
      () => [this.element, this.content().nativeElement],
      () => this.measure(),
    );
    // A page that is still coming has no size, and can't be scrolled before it has one.
    const begin = afterRenderEffect(() => {
      if (!this.hasBar()) {
        return;
      }
      this.element.scrollTop = this.start() === 'bottom' ? this.hiddenHeight() : this.scrollTo();
      begin.destroy();
    });
    let steps = 0;
    afterRenderEffect(() => {
      const wanted = this.scrollToNow() ?? steps;
      if (!this.hasBar() || wanted === steps) {
        return;
      }
      untracked(() =>
        this.moveBar(this.barTop() + ((wanted - steps) * this.wheelStep() * this.barHeight()) / 100),
      );
      steps = wanted;
    });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.fading));
  }

  protected followScroll(): void {
    const { scrollTop, scrollHeight } = this.element;
    const y = scrollTop - this.scrollTop();
    this.scrollTop.set(scrollTop);
    this.showBar();
    this.onScroll.emit({ percent: (100 * (scrollTop + this.barHeight())) / scrollHeight, y });
  }

  protected setPointedAt(isPointedAt: boolean): void {
    this.isPointedAt.set(isPointedAt);
    this.showBar();
  }

  /** A press beside the bar brings the bar's middle there. */
  protected holdBar(event: PointerEvent, track: HTMLElement): void {
    const onBar = event.clientY - track.getBoundingClientRect().top - this.barTop();
    this.heldAt.set(onBar >= 0 && onBar <= this.barHeight() ? onBar : this.barHeight() / 2);
    track.setPointerCapture(event.pointerId);
    event.preventDefault();
    this.dragBar(event, track);
  }

  protected dragBar({ clientY }: PointerEvent, track: HTMLElement): void {
    const heldAt = this.heldAt();
    if (heldAt !== undefined) {
      this.moveBar(clientY - track.getBoundingClientRect().top - heldAt);
    }
  }

  protected releaseBar(): void {
    this.heldAt.set(undefined);
    this.showBar();
  }

  private get element(): HTMLElement {
    return this.area().nativeElement;
  }

  private measure(): void {
    const { clientHeight, scrollHeight } = this.element;
    this.sizes.set({ clientHeight, scrollHeight });
  }

  private moveBar(top: number): void {
    this.element.scrollTop = (top / this.barWay()) * this.hiddenHeight();
  }

  private showBar(): void {
    this.wasJustUsed.set(true);
    clearTimeout(this.fading);
    this.fading = setTimeout(() => this.wasJustUsed.set(false), fadeDelay);
  }
}
