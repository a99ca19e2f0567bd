/*
 * Hands a hint's text to `vn-inner-link` for display, and takes its means of closing from the base
 * class.
 */
import { Component, input } from '@angular/core';
import { InnerLinkComponent } from '@/ui/kit';
import { ModalComponentBase } from './modal-component-base';

/** The explanation behind a field's question mark. */
@Component({
  selector: 'vn-hint-modal',
  imports: [InnerLinkComponent],
  template: `
    <h2 class="only-spoken">Подсказка</h2>
    <div class="modal__content hint-modal"><vn-inner-link [textLink]="hint()" /></div>
  `,
})
export class HintModalComponent extends ModalComponentBase {
  /**
   * Has to be set by the opener: Angular throws when a required input is read without a value.
   */
  readonly hint = input.required<string>();
}
