import { Component, input } from '@angular/core';
import { TemplateEditForm } from '@/documents';
import { GenericControlComponent } from '@/ui/forms';
import { FormGroupComponent, ScrollToControlDirective } from '@/ui/kit';

/** The name of a new template and, where it is asked for, its description. */
@Component({
  selector: 'vn-template-create-form',
  imports: [FormGroupComponent, GenericControlComponent, ScrollToControlDirective],
  template: `
    <vn-form-group aria-label="Шаблон">
      <span form-group-title>Шаблон</span>
      <generic-control scrolltocontrol [model]="model().name" />
      @if (model().ShowDescription) {
        <generic-control [model]="model().description" />
      }
    </vn-form-group>
  `,
})
export class TemplateCreateFormComponent {
  readonly model = input.required<TemplateEditForm>();
}
