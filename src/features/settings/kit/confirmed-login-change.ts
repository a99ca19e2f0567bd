import { Component, inject } from '@angular/core';
import { ModalService } from '@/ui/dialogs';
import { TextControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { ChangeLoginFormModel } from '@/user/logins';
import { ConfirmedLoginChangeService } from '../login-confirm/confirmed-login-change-service';

/** The change of the login as a bank has it that asks for a code. */
@Component({
  selector: 'vn-confirmed-login-change',
  imports: [TextControlComponent, UiButtonComponent],
  template: `
    <text-control [model]="form.NewLogin" />
    <vn-ui-button [loading]="form.Loading" (onClick)="change()">Изменить</vn-ui-button>
  `,
  host: { class: 'stack' },
})
export class ConfirmedLoginChangeComponent {
  protected readonly form = new ChangeLoginFormModel();

  private readonly loginChange = inject(ConfirmedLoginChangeService);
  private readonly modalService = inject(ModalService);

  protected change(): void {
    this.loginChange.changeLoginWithConfirm(this.form).subscribe({
      next: () => this.modalService.showSuccess('Логин успешно изменен'),
      error: (error: unknown) => this.modalService.showError(error),
    });
  }
}
