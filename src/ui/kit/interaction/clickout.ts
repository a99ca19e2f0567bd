import { Directive, ElementRef, inject, output } from '@angular/core';

/** Reports every click outside its element, before anything there hears it. */
@Directive({ selector: '[clickout]', host: { '(document:click.capture)': 'tap($event)' } })
export class ClickoutDirective {
  readonly clickout = output<Event>();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected tap(event: Event): void {
    if (!this.element.contains(event.target as Node)) this.clickout.emit(event);
  }
}
