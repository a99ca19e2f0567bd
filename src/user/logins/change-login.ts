import { Component, inject, model, signal } from '@angular/core';
import { finalize } from 'rxjs';
import { ModalLayerComponent, ModalService } from '@/ui/dialogs';
import { TextControlComponent } from '@/ui/forms';
import { IconComponent } from '@/ui/kit';
import { ChangeLoginFormModel } from './change-login-form-model';
import { ChangeLoginService } from './change-login-service';

/** Lets a user who is logged in choose another login. The button that calls `submit` is the page's. */
@Component({
  selector: 'change-login',
  imports: [IconComponent, ModalLayerComponent, TextControlComponent],
  templateUrl: './change-login.html',
  styleUrl: '../passwords/password-fields.css',
})
export class ChangeLoginComponent {
  readonly form = new ChangeLoginFormModel();
  protected readonly showRules = signal(false);

  readonly visible = model(false);

  private readonly changeLoginService = inject(ChangeLoginService);
  private readonly modalService = inject(ModalService);

  /** Hides the form and forgets what was typed. */
  cancel(): void {
    this.form.reset();
    this.visible.set(false);
  }

  submit(): void {
    if (!this.form.checkValid() || this.form.Loading) {
      return;
    }
    this.form.Loading = true;
    this.changeLoginService
      .changeLogin(this.form.NewLogin.getValue() ?? '')
      .pipe(finalize(() => (this.form.Loading = false)))
      .subscribe({
        next: () => {
          this.modalService.showSuccess('Логин успешно изменен');
          this.form.reset();
        },
        error: (error) => this.modalService.showError(error),
      });
  }
}
