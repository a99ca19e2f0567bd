import { Component, ElementRef, booleanAttribute, inject, input, linkedSignal, output } from '@angular/core';
import { prefersLessMotion } from '@/core/utilities';
import { IconComponent } from '../icons/icon';

/** A titled block that opens and closes by a tap on its title; an icon marked `accordion-mark` stands beside the title. */
@Component({
  selector: 'accordion-item',
  imports: [IconComponent],
  templateUrl: './accordion-item.html',
  styleUrl: './accordion-item.css',
})
export class AccordionItemComponent {
  readonly Title = input.required<string>();
  /** Shown beside the title, 0 included. */
  readonly counter = input<number | string | null>();
  readonly isLocked = input(false, { transform: booleanAttribute });
  readonly Show = input(false, { transform: booleanAttribute });

  /** Whether it is open now, after each tap. */
  readonly onClose = output<boolean>();

  protected readonly open = linkedSignal(this.Show);
  /** What comes open with its page doesn't unfold: all that lies below would jump. */
  protected wasTapped = false;
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  toggleShow(): void {
    // Folded away, it would block its form unseen.
    const fault = this.host.querySelector<HTMLElement>('.ng-invalid');
    if (fault) {
      fault.focus();
      return;
    }
    this.wasTapped = true;
    this.open.update((open) => !open);
    this.onClose.emit(this.open());
  }

  /** What has unfolded may lie below the edge of the screen. What moves inside it is no reason to scroll. */
  protected keepInSight(hasUnfolded: boolean): void {
    if (hasUnfolded && this.open()) {
      this.host.scrollIntoView({ block: 'nearest', behavior: prefersLessMotion() ? 'auto' : 'smooth' });
    }
  }
}
