import {
  DOCUMENT,
  Directive,
  ElementRef,
  booleanAttribute,
  effect,
  inject,
  input,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent, merge } from 'rxjs';
import { GoBackService } from '@/core/navigation';
import { doubleTap, glance, surprise } from '@/ui/kit';
import { OpenFrames, isPress } from './open-frames';

/**
 * Keeps taps from what they weren't meant for: what stands inside can be seen for a moment before it can be pressed,
 * each time that it comes into sight. Every sheet has it; a page that asks for a decision says what about:
 *
 *     <vn-page [vnTapGuard]="documents()" isUnbidden> … </vn-page>
 */
@Directive({
  selector: '[vnTapGuard]',
  host: {
    '[class.tap-guard_unbidden]': 'isUnbidden()',
    '[attr.aria-disabled]': '!isReady() || null',
  },
})
export class TapGuardDirective {
  /** What a press would decide about. When it changes, it has to be seen anew. */
  readonly subject = input<unknown>(undefined, { alias: 'vnTapGuard' });
  /** It opens by itself: that takes longer to notice. On a page the phone's back button waits, too. */
  readonly isUnbidden = input(false, { transform: booleanAttribute });

  protected readonly isReady = signal(false);

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly frames = inject(OpenFrames);
  private readonly goBackService = inject(GoBackService);
  /** The last that happened to the page around it. */
  private readonly turn = signal<Event | undefined>(undefined);

  constructor() {
    const page = inject(DOCUMENT);
    const turns = ['ionViewWillEnter', 'ionViewDidEnter', 'ionViewWillLeave'];
    merge(...turns.map((turn) => fromEvent(page, turn, { capture: true })))
      .pipe(takeUntilDestroyed())
      .subscribe((event) => {
        if ((event.target as Element).contains(this.element)) {
          this.isReady.set(false);
          this.turn.set(event);
        }
      });
    // Who goes on by another key has seen what is there.
    fromEvent<KeyboardEvent>(page, 'keydown', { capture: true })
      .pipe(takeUntilDestroyed())
      .subscribe((event) => {
        if (!this.isUnbidden() && !isPress(event)) {
          this.isReady.set(true);
        }
      });
    // The keyboard's presses are clicks, too.
    this.element.addEventListener('click', (event) => this.check(event), { capture: true });

    effect((onCleanup) => {
      this.subject();
      this.isReady.set(false);
      const frame = this.frames.top();
      const isCovered = !!frame && !frame.element.contains(this.element);
      if (isCovered || this.turn()?.type === 'ionViewWillLeave') {
        return;
      }
      const isUnbidden = this.isUnbidden();
      // An answer can't be taken back.
      const tapTime = frame?.layer === 'confirm' ? doubleTap : glance;
      const letGoBack = isUnbidden && !frame ? this.goBackService.disableGoingBack() : () => undefined;
      const noticing = setTimeout(
        () => {
          this.isReady.set(true);
          letGoBack();
        },
        isUnbidden ? surprise : tapTime,
      );
      onCleanup(() => {
        clearTimeout(noticing);
        letGoBack();
      });
    });
  }

  /** Only a person can be too early: what code presses was meant. */
  private check(event: Event): void {
    if (event.isTrusted && !this.isReady()) {
      event.preventDefault();
      event.stopPropagation();
    }
  }
}
