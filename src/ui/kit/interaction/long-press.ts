import { DestroyRef, Directive, ElementRef, inject, output, signal } from '@angular/core';
import { stopEvent } from '@/core/utilities';

/** How far a finger may slip and still rest, in pixels. */
const slip = 10;

/**
 * Tells a press of a second from a tap. The tap in which the press ends isn't heard by anybody, wherever it lands: the
 * press may have moved the page under the finger.
 */
@Directive({
  selector: '[long-press]',
  host: {
    '[class.press]': 'pressing()',
    '[class.longpress]': 'pressed()',
    '(pointerdown)': 'start($event)',
  },
})
export class LongPressDirective {
  /** The event that began the press. */
  readonly onLongPress = output<PointerEvent>();
  /** The event that began the press, every 50 ms while the press goes on. */
  readonly onLongPressing = output<PointerEvent>();

  protected readonly pressing = signal(false);
  protected readonly pressed = signal(false);

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private press?: AbortController;
  private waiting?: ReturnType<typeof setTimeout>;
  private repeating?: ReturnType<typeof setInterval>;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.end());
  }

  protected start(event: PointerEvent): void {
    this.end();
    this.pressing.set(true);
    this.waiting = setTimeout(() => {
      dropNextTap();
      this.pressed.set(true);
      this.repeating = setInterval(() => this.onLongPressing.emit(event), 50);
      this.onLongPress.emit(event);
    }, 1000);
    this.follow(event);
  }

  /** Only while something is pressed: in a long list that scrolls, many rows pass under the finger. */
  private follow({ clientX, clientY }: PointerEvent): void {
    this.press = new AbortController();
    const { signal } = this.press;
    for (const type of ['pointerup', 'pointerleave', 'pointercancel']) {
      this.element.addEventListener(type, () => this.end(), { signal });
    }
    const hasSlipped = (now: PointerEvent) => Math.hypot(now.clientX - clientX, now.clientY - clientY) > slip;
    this.element.addEventListener('pointermove', (now) => hasSlipped(now) && this.end(), { signal });
  }

  private end(): void {
    clearTimeout(this.waiting);
    clearInterval(this.repeating);
    this.press?.abort();
    this.pressing.set(false);
    this.pressed.set(false);
  }
}

/** Not every phone ends a press with a tap. What is touched next, or pressed by keyboard or screen reader, is heard. */
function dropNextTap(): void {
  const waiting = new AbortController();
  const drop = (tap: MouseEvent) => tap.detail && stopEvent(tap);
  document.addEventListener('click', drop, { capture: true, once: true, signal: waiting.signal });
  document.addEventListener('pointerdown', () => waiting.abort(), { capture: true, once: true });
}
