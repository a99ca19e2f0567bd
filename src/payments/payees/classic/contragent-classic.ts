import { Component, input } from '@angular/core';
import { GenericControlComponent } from '@/ui/forms';
import { ScrollToControlDirective } from '@/ui/kit';
import { ClassicRequisitesForm } from './classic-requisites-form';

/** A payee of any kind, with all the cells of the paper order. */
@Component({
  selector: 'vn-contragent-classic',
  imports: [GenericControlComponent, ScrollToControlDirective],
  template: `
    @for (field of Model().Controls; track field) {
      <generic-control scrolltocontrol [model]="field" />
    }
  `,
  host: { class: 'stack' },
})
export class ContragentClassicComponent {
  readonly Model = input.required<ClassicRequisitesForm>();
}
