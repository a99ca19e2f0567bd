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
    '(pointermove)': 'move($event)',
    '(pointerup)': 'end()',
    '(pointerleave)': 'end()',
    '(pointercancel)': 'end()',
  },
})
export class LongPressDirective {
  /** The event that began the press. */
  readonly onLongPress = output<PointerEvent>();

  protected readonly pressing = signal(false);
  protected readonly pressed = signal(false);

  private first?: PointerEvent;
  private waiting?: ReturnType<typeof setTimeout>;
  private tapIsPress = false;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    element.addEventListener('click', (event) => this.tapIsPress && stopEvent(event), { capture: true });
    inject(DestroyRef).onDestroy(() => this.end());
  }

  protected start(event: PointerEvent): void {
    this.end();
    this.tapIsPress = false;
    this.first = event;
    this.pressing.set(true);
    this.waiting = setTimeout(() => {
      this.tapIsPress = true;
      this.pressed.set(true);
      this.onLongPress.emit(event);
    }, 1000);
  }

  protected move({ clientX, clientY }: PointerEvent): void {
    if (this.first && Math.hypot(clientX - this.first.clientX, clientY - this.first.clientY) > slip) {
      this.end();
    }
  }

  protected end(): void {
    clearTimeout(this.waiting);
    this.first = undefined;
    this.pressing.set(false);
    this.pressed.set(false);
  }
}
