import { Component, input } from '@angular/core';
import { GenericControlComponent } from '@/ui/forms';
import { ScrollToControlDirective } from '@/ui/kit';
import { NamedPayeeForm } from '../forms/named-payee-form';

/** A legal entity as the payee. */
@Component({
  selector: 'vn-contragent-ul',
  imports: [GenericControlComponent, ScrollToControlDirective],
  template: `
    @if (Model().ShowFullName) {
      <generic-control scrolltocontrol [model]="Model().fullname" />
    }
    <generic-control scrolltocontrol [model]="Model().inn" />
    <generic-control scrolltocontrol [model]="Model().kpp" />
  `,
  host: { class: 'stack' },
})
export class ContragentUlComponent {
  readonly Model = input.required<NamedPayeeForm>();
}
