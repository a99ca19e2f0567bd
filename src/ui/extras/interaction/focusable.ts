import { Directive, output } from '@angular/core';

/** A click on its element makes it the focused one; the next click, there or anywhere, ends that. */
@Directive({
  selector: '[focusable]',
  exportAs: 'focusable',
  host: { '(click)': 'focus($event)', '(document:click)': 'blur($event)' },
})
export class FocusableDirective {
  readonly focused = output<boolean>();

  private focusingClick?: Event;

  protected focus(click: Event): void {
    if (this.focusingClick) {
      return;
    }
    this.focusingClick = click;
    this.focused.emit(true);
  }

  protected blur(click: Event): void {
    if (!this.focusingClick || this.focusingClick === click) {
      return;
    }
    this.focusingClick = undefined;
    this.focused.emit(false);
  }
}
