import { Directive, ElementRef, inject } from '@angular/core';

/** Selects a field's text when the user comes to it, so that typing replaces it. */
@Directive({ selector: 'input[autoSelectText], textarea[autoSelectText]', host: { '(focus)': 'select()' } })
export class AutoSelectTextDirective {
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  protected select(): void {
    if (!this.field.readOnly) {
      this.field.select();
    }
  }
}
