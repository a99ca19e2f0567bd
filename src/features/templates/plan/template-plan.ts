import { Component, input } from '@angular/core';
import { GenericControlComponent } from '@/ui/forms';
import { TemplatePlanFormModel } from './template-plan-form-model';

/** When the bank is to pay: the kind of plan, and below it the fields of that kind. */
@Component({
  selector: 'template-plan',
  imports: [GenericControlComponent],
  template: `
    @let form = TemplatePlanForm();
    @if (form.planned.CurrentValue) {
      <form class="stack" novalidate autocomplete="off" (submit)="$event.preventDefault()">
        <generic-control class="controls-label-state_no-star" [model]="form.triggerType" />
        @for (row of form.PlanForm?.Rows; track row) {
          <div class="side-by-side line" animate.enter="unfold">
            @for (field of row; track field) {
              <generic-control [class.narrow]="field.Name === 'Hour'" [model]="field" />
            }
          </div>
        }
      </form>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .line {
      row-gap: var(--s4);
    }
    .line > * {
      flex-grow: 3;
    }
    .line > .narrow {
      flex: 2 1 7rem;
    }
    @media (max-width: 376px) {
      .line > * {
        min-width: 100%;
      }
    }
  `,
})
export class TemplatePlanComponent {
  readonly TemplatePlanForm = input.required<TemplatePlanFormModel>();
}
