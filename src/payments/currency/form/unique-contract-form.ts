import { Component, input } from '@angular/core';
import { GenericControlComponent } from '@/ui/forms';
import { ScrollToControlDirective } from '@/ui/kit';
import { UniqueContractFormModel } from './unique-contract-form-model';

/** The fields of one contract of a currency transfer. */
@Component({
  selector: 'vn-unique-contract-form',
  imports: [GenericControlComponent, ScrollToControlDirective],
  template: `
    @for (field of model().Controls; track field) {
      <generic-control scrolltocontrol [model]="field" />
    }
  `,
  host: { class: 'stack' },
})
export class UniqueContractFormComponent {
  readonly model = input.required<UniqueContractFormModel>();
}
