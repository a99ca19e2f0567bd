/*
 * Wraps the kit's accordion item so that markup can stand in its title. `Opened` goes into the
 * item and is set again from its `onClose`, while clicks and animation events that bubble up to
 * the host are handled here.
 */
import { Component, computed, model, signal } from '@angular/core';
import { AccordionItemComponent } from '@/ui/kit';

/** An `accordion-item` whose title is markup, marked `vn-accordeon-header`; mark the rest `vn-accordeon-content`. */
@Component({
  selector: 'vn-accordeon',
  imports: [AccordionItemComponent],
  template: `
    <accordion-item Title="" [Show]="Opened()" (onClose)="Opened.set($event)">
      <ng-content select="[vn-accordeon-header]" ngProjectAs="[accordion-title]" />
      <ng-content select="[vn-accordeon-content]" />
    </accordion-item>
  `,
  host: {
    style: 'display: block',
    '(click)': 'keepHeaderTap($event)',
    '(animationstart)': 'followFolding($event)',
    '(animationend)': 'followFolding($event)',
  },
})
export class AccordeonComponent {
  readonly Opened = model(false);

  readonly State = computed(() => (this.Opened() ? 'opened' : 'closed'));
  readonly AnimationRunning = signal(false);

  /** A row around the block doesn't take the tap for its own. */
  protected keepHeaderTap(event: Event): void {
    // A tap elsewhere in the block still reaches the handlers around it.
    if ((event.target as Element).closest('.accordion-item__item')) {
      event.stopPropagation();
    }
  }

  protected followFolding({ type, animationName }: AnimationEvent): void {
    // Animations of the projected content bubble up here too, so only names ending in "fold",
    // "unfold" included, change the flag.
    if (animationName.endsWith('fold')) {
      this.AnimationRunning.set(type === 'animationstart');
    }
  }
}
