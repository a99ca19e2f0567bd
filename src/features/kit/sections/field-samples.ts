import { Component, input } from '@angular/core';
import { GenericControlComponent } from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import { Sample } from '@/ui/showcase';

/** Fields of one kind, each in another state. */
export interface FieldFamily {
  title: string;
  models: ControlModel[];
}

@Component({
  selector: 'vn-field-samples',
  imports: [GenericControlComponent, Sample],
  template: `
    @for (family of families(); track family.title) {
      <vn-sample [title]="family.title">
        <div class="card card_pad stack">
          @for (model of family.models; track model.Name) {
            <generic-control [model]="model" />
          }
        </div>
      </vn-sample>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class FieldSamples {
  readonly families = input.required<FieldFamily[]>();
}

/** As if the user had been in the field, so that its message shows. */
export function touched<Model extends ControlModel>(model: Model): Model {
  model.Control.markAsTouched();
  return model;
}
