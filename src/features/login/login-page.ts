import { Component, afterNextRender, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { filter, finalize, takeUntil, tap } from 'rxjs';
import { loadHashes } from '@/core/http';
import { UserCredentials, lacksScreenLock } from '@/core/session';
import { ApiPaths, CustomLogoOptions, UserSettings, VERSION, customLogoStyle } from '@/core/settings';
import { Phone } from '@/platform';
import { ModalService } from '@/ui/dialogs';
import { TextControlComponent } from '@/ui/forms/text';
import { ActionButtonModel, ButtonComponent, IconComponent } from '@/ui/kit';
import { EntryComponent } from './entry';
import { LoginFormModel } from './login-form-model';
import { LoginService } from './login-service';
import { Absence } from './pin/absence';

/** The door: login and password, or a look around in demo mode. */
@Component({
  selector: 'vn-login-page',
  imports: [ButtonComponent, EntryComponent, IconComponent, TextControlComponent],
  templateUrl: './login-page.html',
  styleUrl: './login-page.css',
})
export class LoginPage {
  protected readonly button = new ActionButtonModel('', 'Войти');
  protected readonly form = new LoginFormModel();
  protected readonly loading = signal(false);
  protected readonly hasDemo = UserSettings.Instance.Demo.IsDemoMode;
  protected readonly hasRestore = UserSettings.Instance.Basic.OnRestoreEmployee;
  protected readonly logo = customLogoStyle(CustomLogoOptions.Instance.NormalLogo);
  /** Shown to testers. */
  protected readonly build = {
    version: VERSION,
    api: ApiPaths.BasePath,
    date: new Date().toLocaleDateString('ru-RU'),
  };

  private readonly loginService = inject(LoginService);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);
  private readonly phone = inject(Phone);
  private readonly absence = inject(Absence);

  constructor() {
    // Whoever logs in days later may find another release on the server, without this one's files.
    afterNextRender(() => void loadHashes().catch(() => undefined));
  }

  protected enter(): void {
    if (this.form.checkValid()) {
      this.login({ login: this.form.Login.getValue() ?? '', password: this.form.Password.getValue() ?? '' });
    }
  }

  /** The keyboard goes, and with it the cursor: a field that kept it wouldn't bring the keyboard back. */
  protected leaveFields(form: HTMLFormElement): void {
    form.parentElement?.scrollIntoView();
    form.querySelectorAll('input').forEach((field) => field.blur());
  }

  protected enterDemo(): void {
    const { Login, Password } = UserSettings.Instance.Demo;
    this.login({ login: Login, password: Password, demo: true });
  }

  protected restorePassword(): void {
    const login = this.form.Login.getValue();
    void this.navigation.navigateForward('/account/restore', { queryParams: login ? { login } : {} });
  }

  protected async openTesterSettings(): Promise<void> {
    const { TesterSettingsComponent } = await import('./tester-settings');
    await this.modalService.open(
      TesterSettingsComponent,
      { loginForm: this.form },
      { sheetClass: 'modal-layout_full' },
    );
  }

  private login(credentials: UserCredentials): void {
    if (this.loading()) {
      return;
    }
    this.loading.set(true);
    // A password lets in who typed it, not whoever finds the phone while it still waits for the bank.
    const longReturn = this.absence.onReturn.pipe(
      filter(Boolean),
      tap(() => this.form.Password.resetValue()),
    );
    this.loginService
      .login(credentials)
      .pipe(
        takeUntil(longReturn),
        finalize(() => this.loading.set(false)),
      )
      .subscribe({
        next: (isIn) => {
          // This page may stay alive under the next one, and must not keep the password.
          this.form.Password.resetValue();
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
      // The browser's back button leads to where the user was before the bank.
      void this.navigation.navigateRoot('/cabinet', { replaceUrl: true });
    } else {
      void this.navigation.navigateForward('/account/pincode');
    }
  }

  private explain(error: unknown): void {
    if (lacksScreenLock(error)) {
      void this.navigation.navigateRoot('/secure-error');
    } else {
      this.modalService.showError(error);
    }
  }
}
