import { Component, input } from '@angular/core';
import { TextControlComponent } from '@/ui/forms';
import { RegistrationFormModel } from './registration-form-model';

/** The fields of a registration by card and passport. */
@Component({
  selector: 'vn-account-register-form',
  imports: [TextControlComponent],
  template: `
    <text-control [model]="model().CardNumber" />
    <text-control [model]="model().PassportSeries" />
    <text-control [model]="model().PassportNumber" />
    <text-control [model]="model().PhoneNumber" />
    <text-control [model]="model().UserName" />
    <text-control [model]="model().Password" />
  `,
  host: { class: 'stack' },
})
export class AccountRegisterFormComponent {
  readonly model = input(new RegistrationFormModel());
}
