import { Component, input } from '@angular/core';
import { GenericControlComponent } from '@/ui/forms';
import { ScrollToControlDirective } from '@/ui/kit';
import { PersonForm } from '../forms/person-form';

/** A private person or a sole trader as the payee. */
@Component({
  selector: 'vn-contragent-fl, vn-contragent-ip',
  imports: [GenericControlComponent, ScrollToControlDirective],
  template: `
    @for (field of Model().Controls; track field.Name) {
      <generic-control scrolltocontrol [model]="field" />
    }
  `,
  host: { class: 'stack' },
})
export class ContragentPersonComponent {
  readonly Model = input.required<PersonForm>();
}
