import { Component, signal } from '@angular/core';
import { SettingsRegistry } from '@/core/settings';
import { ModalLayerComponent } from '@/ui/dialogs';
import { TextControlComponent } from '@/ui/forms';
import { IconComponent, UiButtonComponent } from '@/ui/kit';
import { PageComponent } from '@/ui/shell';
import { RegistrationFormModel } from './registration-form-model';

/** The first step of a registration by card. The bank offers no second one, so nothing is sent and no page leads here. */
@Component({
  selector: 'vn-register-page',
  imports: [IconComponent, ModalLayerComponent, PageComponent, TextControlComponent, UiButtonComponent],
  templateUrl: './register-page.html',
  styles: `
    .explain {
      display: grid;
      flex: none;
      place-items: center;
      width: var(--tap);
      height: var(--tap);
      color: var(--accent-ink);
    }
    a {
      padding: var(--s3) 0;
      font: var(--t-strong);
      color: var(--accent-ink);
    }
  `,
})
export class RegisterPage {
  protected readonly form = new RegistrationFormModel({
    CardNumberRequired: true,
    CardExpDateRequired: true,
    PhoneNumberRequired: true,
    CardSecretWordRequired: true,
  });
  protected readonly showToolTip = signal(false);
  protected readonly phone = SettingsRegistry.Instance.CallCenterPhone;
  protected readonly phoneLink = `tel:${this.phone.replace(/[^\d+]/g, '')}`;
}
