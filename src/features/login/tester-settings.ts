import { Component, computed, input, untracked } from '@angular/core';
import { ModalComponentBase } from '@/ui/dialogs';
import { SelectControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { LoginFormModel } from './login-form-model';
import { TesterForm } from './tester-form';

/** In test mode a tester chooses the bank and the user here. */
@Component({
  selector: 'vn-tester-settings',
  imports: [SelectControlComponent, UiButtonComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Настройки тестировщика</h2></header>
    <div class="modal__content stack">
      <select-control [model]="model().TestApiEndpoint" />
      <select-control [model]="model().TestUsers" />
    </div>
    <footer class="modal__footer">
      <vn-ui-button (onClick)="cancel.next()">Принять</vn-ui-button>
    </footer>
  `,
  host: { class: 'modal__page' },
})
export class TesterSettingsComponent extends ModalComponentBase {
  readonly loginForm = input.required<LoginFormModel>();

  protected readonly model = computed(() => {
    const loginForm = this.loginForm();
    // A new form sets its own signals.
    return untracked(() => new TesterForm(loginForm));
  });
}
