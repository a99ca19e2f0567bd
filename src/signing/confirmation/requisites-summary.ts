import { Component, computed, input } from '@angular/core';
import { AmountValue } from '@/core/utilities';
import type { ConfirmationRequisites } from '@/documents';
import { RequisitesItemComponent } from '@/ui/kit';
import { ActingCompanyComponent } from './acting-company';
import { OperationSubjectComponent } from './operation-subject';

/** What is being confirmed: its name and sum, and under them its other facts. */
@Component({
  selector: 'vn-requisites-summary',
  imports: [ActingCompanyComponent, OperationSubjectComponent, RequisitesItemComponent],
  template: `
    @if (requisites().Title || amounts().length) {
      <vn-operation-subject [caption]="requisites().Title" [amounts]="amounts()">
        <vn-acting-company [isPaid]="amounts().length > 0" />
      </vn-operation-subject>
    }
    @for (row of rows(); track $index) {
      <vn-requisites-item [model]="row" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class RequisitesSummaryComponent {
  readonly requisites = input.required<ConfirmationRequisites>();

  protected readonly amounts = computed(() => {
    const { Amount, Currency } = this.requisites();
    return Amount ? [new AmountValue(Amount, Currency || 'RUR')] : [];
  });
  protected readonly rows = computed(() => (this.requisites().Fields ?? []).filter(({ Value }) => Value));
}
