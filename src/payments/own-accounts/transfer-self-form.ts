import { Component, input } from '@angular/core';
import { GenericControlComponent, TextareaControlComponent } from '@/ui/forms';
import { AlertComponent, FormGroupComponent, ScrollToControlDirective } from '@/ui/kit';
import { CreditChoiceComponent } from '../orders';
import { AfterHoursConsentComponent } from '../orders/after-hours-consent-block';
import { SelfTransferFormModel } from './self-transfer-form-model';

/** The form of a transfer between the company's own accounts. */
@Component({
  selector: 'transfer-self-form',
  imports: [
    AfterHoursConsentComponent,
    AlertComponent,
    CreditChoiceComponent,
    FormGroupComponent,
    GenericControlComponent,
    ScrollToControlDirective,
    TextareaControlComponent,
  ],
  templateUrl: './transfer-self-form.html',
  styles: `
    :host {
      display: block;
    }
  `,
  host: { 'animate.enter': 'slide-in' },
})
export class TransferSelfFormComponent {
  readonly Model = input.required<SelfTransferFormModel>();
}
