import { Directive, ElementRef, inject, output } from '@angular/core';

/** Lights the tapped element up for a moment, then reports the tap. */
@Directive({ selector: '[clickAnimation]', host: { '(click)': 'tap($event)' } })
export class ClickAnimationDirective {
  readonly clickAnimation = output<Event>();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected tap(event: Event): void {
    this.element.classList.add('anim_bg');
    setTimeout(() => {
      this.element.classList.remove('anim_bg');
      this.clickAnimation.emit(event);
    }, 300);
  }
}
