import { Component, input } from '@angular/core';
import { ControlsCounterControlComponent, GenericControlComponent } from '@/ui/forms';
import { FormGroupComponent } from '@/ui/kit';
import type { ClientRequestFormModel } from './client-request-form-model';

/** Draws the fields that the bank defines for a request. */
@Component({
  selector: 'client-request-form',
  imports: [ControlsCounterControlComponent, FormGroupComponent, GenericControlComponent],
  template: `
    @if (model(); as form) {
      @if (form.Initialized) {
        <vn-form-group>
          @if (form.ShowOrganizationInfo) {
            <span form-group-title>Организация</span>
          }
          @for (field of form.Controls; track field) {
            <generic-control [model]="field" />
          }
        </vn-form-group>
        @if (showCounter()) {
          <controls-counter-control [model]="form.ControlCounter" />
        }
      }
    }
  `,
  host: { class: 'stack' },
})
export class ClientRequestFormComponent {
  readonly model = input<ClientRequestFormModel>();
  readonly showCounter = input(true);
}
