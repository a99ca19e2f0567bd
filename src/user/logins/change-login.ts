import { Component, inject, signal } from '@angular/core';
import { finalize } from 'rxjs';
import { ModalLayerComponent, ModalService } from '@/ui/dialogs';
import { TextControlComponent } from '@/ui/forms';
import { ActionButtonModel, ButtonComponent, IconComponent } from '@/ui/kit';
import { ChangeLoginFormModel } from './change-login-form-model';
import { ChangeLoginService } from './change-login-service';

/** Lets a user who is logged in choose another login. */
@Component({
  selector: 'change-login',
  imports: [ButtonComponent, IconComponent, ModalLayerComponent, TextControlComponent],
  templateUrl: './change-login.html',
  styleUrl: '../passwords/password-fields.css',
})
export class ChangeLoginComponent {
  protected readonly button = new ActionButtonModel('', 'Изменить');
  protected readonly model = new ChangeLoginFormModel();
  protected readonly showRules = signal(false);

  private readonly changeLoginService = inject(ChangeLoginService);
  private readonly modalService = inject(ModalService);

  protected submit(): void {
    if (!this.model.checkValid() || this.model.Loading) {
      return;
    }
    this.model.Loading = true;
    this.changeLoginService
      .changeLogin(this.model.NewLogin.getValue() ?? '')
      .pipe(finalize(() => (this.model.Loading = false)))
      .subscribe({
        next: () => {
          this.modalService.showSuccess('Логин успешно изменен');
          this.model.reset();
        },
        error: (error) => this.modalService.showError(error),
      });
  }
}
