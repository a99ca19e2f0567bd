import { Component, computed, input, output } from '@angular/core';
import { KeyFormComponent } from './key-form';
import { PayControlFormComponent } from './pay-control-form';
import { PayControlCodeForm, SecurityFormBase, SmsCodeFormModel } from './security-forms';
import { SmsFormComponent } from './sms-form';

/** The code form that fits the kind of confirmation: every dialog that asks for a code shows this one. */
@Component({
  selector: 'vn-security-form',
  imports: [KeyFormComponent, PayControlFormComponent, SmsFormComponent],
  template: `
    @if (smsModel(); as model) {
      <sms-form
        [Model]="model"
        (submit)="submit.emit()"
        (cancel)="cancel.emit()"
        (refresh)="refresh.emit()"
      />
    } @else if (payControlModel(); as model) {
      <pay-control-form
        [Model]="model"
        (submit)="submit.emit()"
        (cancel)="cancel.emit()"
        (refresh)="refresh.emit()"
      />
    } @else {
      <ksk-form [Model]="Model()" (submit)="submit.emit()" (cancel)="cancel.emit()" />
    }
  `,
})
export class SecurityFormComponent {
  readonly Model = input.required<SecurityFormBase>();

  readonly submit = output<void>();
  readonly cancel = output<void>();
  readonly refresh = output<void>();

  protected readonly smsModel = computed(() => {
    const model = this.Model();
    return model instanceof SmsCodeFormModel ? model : undefined;
  });
  protected readonly payControlModel = computed(() => {
    const model: unknown = this.Model();
    return model instanceof PayControlCodeForm ? model : undefined;
  });
}
