import { Component, input } from '@angular/core';
import { GenericControlComponent } from '@/ui/forms';
import { ScrollToControlDirective } from '@/ui/kit';
import { CustomsRequisitesForm } from '../forms/customs-requisites-form';
import { ContragentUlComponent } from './contragent-ul';

/** Customs as the payee, and what is paid. */
@Component({
  selector: 'vn-contragent-tamozh',
  imports: [ContragentUlComponent, GenericControlComponent, ScrollToControlDirective],
  template: `
    <vn-contragent-ul [Model]="Model()" />
    <generic-control [model]="Model().stat" />
    <generic-control [model]="Model().kbk" />
    <generic-control scrolltocontrol [model]="Model().okato" />
    <generic-control [model]="Model().ground" />
    <generic-control scrolltocontrol [model]="Model().office" />
    <generic-control scrolltocontrol [model]="Model().documentDate" />
    <generic-control scrolltocontrol [model]="Model().documentNumber" />
  `,
  host: { class: 'stack' },
})
export class ContragentTamozhComponent {
  readonly Model = input.required<CustomsRequisitesForm>();
}
