import { Component } from '@angular/core';
import { PseContainer } from '@/signing/token';
import { ModalComponentBase } from '@/ui/dialogs';
import { CheckboxControlComponent, SelectControlComponent, TextControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { PseContainerForm } from './pse-container-form';

@Component({
  selector: 'vn-pse-container-dialog',
  imports: [CheckboxControlComponent, SelectControlComponent, TextControlComponent, UiButtonComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Контейнер PSE</h2></header>
    <div class="modal__content stack">
      <select-control [model]="form.type" />
      <text-control [model]="form.path" />
      <checkbox-control [model]="form.exists" />
      <vn-ui-button (onClick)="add()">Добавить</vn-ui-button>
    </div>
  `,
})
export class PseContainerDialog extends ModalComponentBase<PseContainer> {
  protected readonly form = new PseContainerForm();

  protected add(): void {
    if (this.form.checkValid()) {
      this.submit.next(this.form.toModel()!);
    } else {
      this.form.markAsTouched();
    }
  }
}
