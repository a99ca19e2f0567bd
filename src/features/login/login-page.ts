import { Component, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { NavController } from '@ionic/angular';
import { finalize } from 'rxjs';
import { InsecureDeviceError, UserCredentials } from '@/core/session';
import { UserSettings } from '@/core/settings';
import { Phone } from '@/platform';
import { ModalService } from '@/ui/dialogs';
import { ActionButtonModel, ButtonComponent } from '@/ui/kit';
import { EntryComponent } from './entry';
import { LoginService } from './login-service';

/** The door: login and password, or a look around in demo mode. */
@Component({
  selector: 'vn-login-page',
  imports: [ButtonComponent, EntryComponent, ReactiveFormsModule],
  templateUrl: './login-page.html',
  styleUrl: './login-page.css',
})
export class LoginPage {
  protected readonly button = new ActionButtonModel('', 'Войти');
  protected readonly loading = signal(false);
  protected readonly hasDemo = UserSettings.Instance.Demo.IsDemoMode;
  protected readonly hasRestore = UserSettings.Instance.Basic.OnRestoreEmployee;
  protected readonly form = new FormGroup({
    login: new FormControl('', { nonNullable: true, validators: Validators.required }),
    password: new FormControl('', { nonNullable: true, validators: Validators.required }),
  });

  private readonly loginService = inject(LoginService);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);
  private readonly phone = inject(Phone);

  protected enter(): void {
    if (this.form.valid) {
      this.login(this.form.getRawValue());
    } else {
      this.form.markAllAsTouched();
    }
  }

  protected enterDemo(): void {
    const { Login, Password } = UserSettings.Instance.Demo;
    this.login({ login: Login, password: Password, demo: true });
  }

  protected restorePassword(): void {
    const { login } = this.form.getRawValue();
    void this.navigation.navigateForward('/account/restore', { queryParams: login ? { login } : {} });
  }

  private login(credentials: UserCredentials): void {
    if (this.loading()) {
      return;
    }
    this.loading.set(true);
    this.loginService
      .login(credentials)
      .pipe(finalize(() => this.loading.set(false)))
      .subscribe({
        next: (isIn) => {
          // This page may stay alive under the next one, and must not keep the password.
          this.form.controls.password.reset();
          if (isIn) {
            this.openNextPage(!!credentials.demo);
          }
        },
        error: (error: unknown) => this.explain(error),
      });
  }

  /** On a phone the user first sets a PIN. */
  private openNextPage(isDemo: boolean): void {
    if (this.phone.system === 'web' || isDemo) {
      void this.navigation.navigateRoot('/cabinet');
    } else {
      void this.navigation.navigateForward('/account/pincode');
    }
  }

  private explain(error: unknown): void {
    if (error instanceof InsecureDeviceError) {
      void this.navigation.navigateRoot('/secure-error');
    } else {
      this.modalService.showError(error);
    }
  }
}
