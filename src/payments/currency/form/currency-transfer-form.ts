import { Component, input } from '@angular/core';
import { GenericControlComponent, TextareaControlComponent } from '@/ui/forms';
import { AlertComponent, FormGroupComponent, ScrollToControlDirective, UiButtonComponent } from '@/ui/kit';
import { CurrencyTransferFormModel } from './currency-transfer-form-model';
import { UniqueContractFormComponent } from './unique-contract-form';

/** The form of a transfer abroad. Its headings bear the numbers of the fields of a SWIFT message. */
@Component({
  selector: 'payment-order-curr-form',
  imports: [
    AlertComponent,
    FormGroupComponent,
    GenericControlComponent,
    ScrollToControlDirective,
    TextareaControlComponent,
    UiButtonComponent,
    UniqueContractFormComponent,
  ],
  templateUrl: './currency-transfer-form.html',
  styles: `
    :host {
      display: block;
    }
    vn-unique-contract-form + vn-unique-contract-form {
      padding-top: var(--s4);
      border-top: 1px solid var(--line);
    }
  `,
  host: { 'animate.enter': 'slide-in' },
})
export class CurrencyTransferFormComponent {
  readonly Model = input.required<CurrencyTransferFormModel>();
}
