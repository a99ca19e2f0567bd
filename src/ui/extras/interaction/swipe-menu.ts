import {
  Component,
  DestroyRef,
  Directive,
  ElementRef,
  computed,
  contentChildren,
  effect,
  inject,
  input,
  numberAttribute,
  output,
  signal,
} from '@angular/core';
import { prefersLessMotion } from '@/core/utilities';
import { injectHost } from '../host-element';
import { Direction, directionOf, slideAfterRelease } from './swipe-release';

/** How many frames a slide by one panel takes: alone, and as one of several. */
const frames = { single: 32, ofSeveral: 8 };
/** A press that begins with so many px up or down scrolls the page. */
const verticalTravel = 10;

/** A panel of a `vn-swipe-menu`. */
@Directive({ selector: '[swipe-menu-content]' })
export class SwipeMenuContentDirective {}

/**
 * An endless row of panels, marked `swipe-menu-content`, of which one is seen. It is dragged, moved by the arrow keys,
 * and moves on by itself. What is marked `swipe-menu-fixed` stands still below it.
 */
@Component({
  selector: 'vn-swipe-menu',
  templateUrl: './swipe-menu.html',
  styleUrl: './swipe-menu.css',
  host: { '(focusin)': 'followFocus($event.target)', '(focusout)': 'followFocus(null)' },
})
export class SwipeMenuComponent {
  /** After so many idle seconds the next panel comes. */
  readonly time = input(15, { transform: numberAttribute });

  /** The index of the panel that has come. */
  readonly activeItem = output<number>();

  /** How far the strip stands from the shown panel, as a share of its width; above 0 towards the next one. */
  private readonly shift = signal(0);
  protected readonly transform = computed(() => `translateX(${-100 * this.shift()}%)`);

  private readonly host = injectHost();
  private readonly panels = contentChildren<unknown, ElementRef<HTMLElement>>(SwipeMenuContentDirective, {
    read: ElementRef,
  });
  private readonly shown = signal(0);
  private readonly side = computed(() => directionOf(this.shift()));
  private readonly activity = signal<'idle' | 'pressed' | 'dragged' | 'sliding'>('idle');
  private readonly canMove = computed(() => this.panels().length > 1 && this.activity() === 'idle');
  private readonly isUsedByKeyboard = signal(false);
  private pressedAt = { x: 0, y: 0 };
  private frame = 0;

  constructor() {
    effect(() => this.placePanels());
    effect((onCleanup) => {
      if (!this.canMove() || this.isUsedByKeyboard() || prefersLessMotion()) {
        return;
      }
      const idle = setTimeout(() => this.toggle(), this.time() * 1000);
      onCleanup(() => clearTimeout(idle));
    });
    inject(DestroyRef).onDestroy(() => cancelAnimationFrame(this.frame));
  }

  /** Slides to the next panel, or to the previous one. */
  toggle(forward = true): void {
    if (this.canMove()) {
      this.slide(forward ? 1 : -1, frames.single, () => this.arrive());
    }
  }

  /** Slides to this panel, past those between. */
  toggleToItem(index: number): void {
    const distance = index - this.indexBeside(0);
    if (!this.canMove() || distance === 0 || !this.panels()[index]) {
      return;
    }
    const step = () =>
      this.slide(directionOf(distance), Math.abs(distance) > 1 ? frames.ofSeveral : frames.single, () => {
        if (this.shown() !== index) {
          step();
        }
        this.activeItem.emit(index);
      });
    step();
  }

  protected press({ clientX, clientY, button }: PointerEvent): void {
    if (!this.canMove() || button !== 0) {
      return;
    }
    this.pressedAt = { x: clientX, y: clientY };
    this.activity.set('pressed');
  }

  protected drag({ clientX, clientY, pointerId }: PointerEvent, strip: HTMLElement): void {
    const way = this.pressedAt.x - clientX;
    if (this.activity() === 'pressed' && way !== 0 && Math.abs(clientY - this.pressedAt.y) < verticalTravel) {
      // Captured only once the drag has begun, or a tap wouldn't reach the buttons of the panel.
      strip.setPointerCapture(pointerId);
      this.activity.set('dragged');
    }
    if (this.activity() === 'dragged') {
      this.shift.set(Math.max(-1, Math.min(1, way / this.host.clientWidth)));
    }
  }

  protected release(): void {
    if (this.activity() !== 'dragged') {
      return this.cancelPress();
    }
    const { end, frames } = slideAfterRelease(this.shift(), this.panels().length);
    this.slide(end, frames, () => end !== 0 && this.arrive());
  }

  protected cancelPress(): void {
    if (this.activity() === 'sliding') {
      return;
    }
    this.shift.set(0);
    this.activity.set('idle');
  }

  /** A panel that went by itself would take the focus with it. */
  protected followFocus(target: EventTarget | null): void {
    this.isUsedByKeyboard.set(target instanceof Element && target.matches(':focus-visible'));
  }

  private arrive(): void {
    this.activeItem.emit(this.shown());
  }

  private slide(
    end: Direction | 0,
    frameCount: number,
    done: () => void,
    start = this.shift(),
    frame = 1,
  ): void {
    this.activity.set('sliding');
    this.frame = requestAnimationFrame(() => {
      if (frame < frameCount && !prefersLessMotion()) {
        this.shift.set(start + (end - start) * easeOut(frame / frameCount));
        this.slide(end, frameCount, done, start, frame + 1);
      } else {
        this.shown.set(this.indexBeside(end));
        this.shift.set(0);
        this.activity.set('idle');
        done();
      }
    });
  }

  /** Only the shown panel and its neighbour on the side to which the strip moves are drawn. */
  private placePanels(): void {
    const [shown, neighbour] = [this.indexBeside(0), this.indexBeside(this.side())];
    this.panels().forEach(({ nativeElement: panel }, index) => {
      panel.inert = index !== shown;
      panel.style.translate = index === shown ? '' : `${100 * this.side()}%`;
      panel.style.visibility = index === shown || index === neighbour ? '' : 'hidden';
    });
  }

  private indexBeside(side: Direction | 0): number {
    const count = this.panels().length;
    return count && (this.shown() + side + count) % count;
  }
}

function easeOut(share: number): number {
  return 1 - (1 - share) ** 1.675;
}
