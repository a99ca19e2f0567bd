import { JsonPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ModalService } from '@/ui/dialogs';
import { TextControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';
import { CaptchaModel, CaptchaService } from '@/user/captcha';
import { ChangePasswordService } from '@/user/passwords';
import { UserCreatePinService } from '../new-pin/user-create-pin-service';
import { AccountRegisterFormComponent } from '../register/account-register-form';
import { RegistrationFormModel } from '../register/registration-form-model';

/** What belongs to the login and stands on no page. */
@Component({
  selector: 'vn-login-section',
  imports: [
    AccountRegisterFormComponent,
    JsonPipe,
    Sample,
    SectionPage,
    TextControlComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-section title="Вход и регистрация">
      <vn-sample title="Поля регистрации"><vn-account-register-form [model]="form" /></vn-sample>
      <vn-sample title="Картинка с символами">
        <div class="stack">
          @if (captcha(); as captcha) {
            <img [src]="captcha.Image" [alt]="captcha.InfoMessage" width="160" height="48" />
            <text-control [model]="form.CaptchaAnswer" />
          }
          <vn-ui-button type="secondary" (onClick)="loadCaptcha()">
            {{ captcha()?.RefreshText || 'Показать картинку' }}
          </vn-ui-button>
        </div>
      </vn-sample>
      <vn-sample title="Телефоны с кодом доступа"
        ><p>{{ devices() | json }}</p></vn-sample
      >
      <vn-sample title="Телефон банка"
        ><p>{{ phone() }}</p></vn-sample
      >
    </vn-section>
  `,
})
export class LoginSection {
  protected readonly form = new RegistrationFormModel();
  protected readonly captcha = signal<CaptchaModel | undefined>(undefined);
  protected readonly devices = toSignal(inject(UserCreatePinService).getDeviceList());
  protected readonly phone = toSignal(inject(ChangePasswordService).getPhone());

  private readonly captchaService = inject(CaptchaService);
  private readonly modalService = inject(ModalService);

  protected loadCaptcha(): void {
    this.captchaService.getCaptcha().subscribe({
      next: (captcha) => {
        this.form.refreshCaptcha(captcha);
        this.captcha.set(captcha);
      },
      error: (error: unknown) => this.modalService.showError(error),
    });
  }
}
