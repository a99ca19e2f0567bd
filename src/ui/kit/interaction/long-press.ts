import { DestroyRef, Directive, ElementRef, inject, output, signal } from '@angular/core';
import { stopEvent } from '@/core/utilities';

/** How far a finger may slip and still rest, in pixels. */
const slip = 10;

/** Tells a press of a second from a tap. The tap in which the press ends isn't heard by anybody. */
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
  private tapIsPress = false;

  constructor() {
    this.element.addEventListener('click', (event) => this.tapIsPress && stopEvent(event), { capture: true });
    inject(DestroyRef).onDestroy(() => this.end());
  }

  protected start(event: PointerEvent): void {
    this.end();
    this.tapIsPress = false;
    this.pressing.set(true);
    this.waiting = setTimeout(() => {
      this.tapIsPress = true;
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
