import { DOCUMENT, DestroyRef, Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent } from 'rxjs';
import { doubleTap, surprise } from '@/ui/kit';

/** The layers over the pages, lowest first. */
const layers = ['required', 'main', 'confirm', 'hint', 'message', 'connection', 'lock'] as const;
export type Layer = (typeof layers)[number];

/** Something that lies over the pages: a sheet, a question, a message, the lock. */
export interface Frame {
  readonly element: HTMLElement;
  readonly layer: Layer;
  /** The user presses the phone's back button. */
  back(): void;
}

/**
 * Everything that lies over the pages, in the order in which it is seen. Only the topmost frame can be used: what
 * lies below takes no taps, no focus and no scrolling until the frame closes, and then has its focus back.
 */
@Injectable({ providedIn: 'root' })
export class OpenFrames {
  /** The only one that can be used now. */
  readonly top = signal<Frame | undefined>(undefined);

  private readonly document = inject(DOCUMENT);
  private readonly root = this.document.createElement('div');
  private readonly opened: { frame: Frame; focusedBefore: HTMLElement | null }[] = [];

  private lastTap = { x: 0, y: 0 };
  /** When the topmost frame came to the top. */
  private topSince = 0;
  /** It has its focus back, and would take the second press of the key that closed the frame. */
  private focusedBefore?: HTMLElement;

  constructor() {
    this.root.className = 'dialog-layers';
    this.document.body.append(this.root);
    inject(DestroyRef).onDestroy(() => this.root.remove());
    fromEvent<PointerEvent>(this.document, 'pointerdown', { capture: true })
      .pipe(takeUntilDestroyed())
      .subscribe(({ clientX: x, clientY: y }) => (this.lastTap = { x, y }));
    fromEvent<KeyboardEvent>(this.document, 'keydown')
      .pipe(takeUntilDestroyed())
      .subscribe((event) => {
        if (event.key === 'Escape' && !event.defaultPrevented) {
          this.back();
        } else if (this.isSecondPress(event)) {
          event.preventDefault();
        }
      });
  }

  /** Puts the frame over the others of its layer and below the higher layers. */
  open(frame: Frame): void {
    const level = layers.indexOf(frame.layer);
    const index = this.opened.filter((other) => layers.indexOf(other.frame.layer) <= level).length;
    const above = this.opened[index];
    const focused = this.document.activeElement as HTMLElement | null;

    frame.element.dataset['layer'] = frame.layer;
    this.root.insertBefore(frame.element, above?.frame.element ?? null);
    this.opened.splice(index, 0, { frame, focusedBefore: above ? above.focusedBefore : focused });
    if (above) {
      above.focusedBefore = frame.element;
    }
    this.letOnlyTopBeUsed();
    if (!above && !frame.element.contains(this.document.activeElement)) {
      focusInside(frame.element.querySelector<HTMLElement>('[data-first-focus]') ?? frame.element);
    }
  }

  /** Takes the frame out of use; its element may stay until it has faded. */
  close(element: HTMLElement): void {
    const index = this.opened.findIndex(({ frame }) => frame.element === element);
    if (index < 0) {
      return;
    }
    const [{ focusedBefore }] = this.opened.splice(index, 1);
    const above = this.opened[index];

    element.inert = true;
    this.letOnlyTopBeUsed();
    this.takeSecondTap();
    if (above) {
      above.focusedBefore = focusedBefore;
    } else if (focusedBefore) {
      this.focusedBefore = focusedBefore;
      focusInside(focusedBefore);
    }
  }

  /** Hands the phone's back button, or Escape, to the topmost frame; false when there is none. */
  back(): boolean {
    const top = this.top();
    // The second of two presses was meant for what the message came after. It would close unread.
    const isTooEarly = top?.layer === 'message' && performance.now() - this.topSince < surprise;
    if (!isTooEarly) {
      top?.back();
    }
    return top !== undefined;
  }

  /** Covers the spot of the last tap: the second one of a double tap that closed a frame isn't meant for what lay below. */
  private takeSecondTap(): void {
    const shield = this.document.createElement('div');
    shield.className = 'dialog-layers__shield';
    shield.style.transform = `translate(${this.lastTap.x}px, ${this.lastTap.y}px)`;
    this.root.append(shield);
    setTimeout(() => shield.remove(), doubleTap);
  }

  /** Also a key that is held presses again and again. */
  private isSecondPress(event: KeyboardEvent): boolean {
    const isShielded = this.root.querySelector('.dialog-layers__shield') !== null;
    const isAgain = event.repeat || (isShielded && event.target === this.focusedBefore);
    // Elsewhere the keys write or scroll.
    const pressed = event.key === 'Enter' ? ':not(textarea)' : 'button';
    return isAgain && isPress(event) && (event.target as Element).matches(pressed);
  }

  private letOnlyTopBeUsed(): void {
    const top = this.opened.at(-1)?.frame;
    if (top !== this.top()) {
      this.topSince = performance.now();
    }
    this.top.set(top);
    for (const page of this.document.body.children as HTMLCollectionOf<HTMLElement>) {
      if (page !== this.root) {
        page.inert = this.opened.length > 0;
      }
    }
    for (const { frame } of this.opened) {
      frame.element.inert = frame !== top;
    }
  }
}

/** The key presses what has the focus. */
export function isPress({ key }: KeyboardEvent): boolean {
  return key === 'Enter' || key === ' ';
}

/** A frame gives the focus to its panel, unless a field in it takes the focus by itself. */
function focusInside(element: HTMLElement): void {
  const panel = element.dataset['layer'] && element.querySelector<HTMLElement>('[role=dialog]');
  (panel || element).focus({ preventScroll: true });
}
