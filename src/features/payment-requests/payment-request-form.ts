import { Component, input } from '@angular/core';
import { GenericControlComponent, SelectButtonControlComponent } from '@/ui/forms';
import { FormGroupComponent, ScrollToControlDirective } from '@/ui/kit';
import { PaymentRequestFormModel } from './payment-request-form-model';

/** The form of a payment request. */
@Component({
  selector: 'payment-request-form',
  imports: [
    FormGroupComponent,
    GenericControlComponent,
    ScrollToControlDirective,
    SelectButtonControlComponent,
  ],
  templateUrl: './payment-request-form.html',
})
export class PaymentRequestFormComponent {
  readonly model = input.required<PaymentRequestFormModel>();
}
