import { Component } from '@angular/core';
import { ModalComponentBase } from './modal-component-base';

/** The explanation behind a field's question mark. */
@Component({
  selector: 'vn-hint-modal',
  template: `<div class="modal__content hint-modal">{{ hint }}</div>`,
})
export class HintModalComponent extends ModalComponentBase {
  protected hint = '';

  initialize(hint: string): void {
    this.hint = hint;
  }
}
