import { Directive, ElementRef, effect, inject, input } from '@angular/core';
import { present, settings } from '@/core/settings';
import { scrollToElement } from '@/core/utilities';

export const SharedModuleOptions = settings('sharedModuleOptions', {
  /** Added to the way to the first invalid field, in pixels; a negative one leaves room above it. */
  ShiftForScrollToFirstInvalidField: present(0),
});

/** Around a form: each new value of `submitted` brings the first field that is wrong to the top of the page. */
@Directive({ selector: '[scrollToFirstInvalidField]' })
export class ScrollToFirstInvalidFieldDirective {
  readonly submitted = input<unknown>();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    effect((onCleanup) => {
      if (this.submitted() == null) {
        return;
      }
      // The fields' messages appear first, and move what stands below them.
      const waiting = setTimeout(() => this.scroll(), 100);
      onCleanup(() => clearTimeout(waiting));
    });
  }

  private scroll(): void {
    const field = this.element.querySelector('.is-invalid, input.ng-invalid, textarea.ng-invalid');
    if (!field) {
      return;
    }
    const shift = SharedModuleOptions.Instance.ShiftForScrollToFirstInvalidField;
    void scrollToElement(field.closest('vn-form-control-container') ?? field, 500, shift);
  }
}
