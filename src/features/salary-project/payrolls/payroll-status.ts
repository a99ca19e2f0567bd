import { Component, computed, input } from '@angular/core';
import { getStatusTag } from '@/history/views';
import { PayrollItemModel } from './payroll-item-model';

/** A payroll's state in a word. */
@Component({
  selector: 'vn-salary-project-payroll-status',
  template: `<span [class]="tag()">{{ model().StatusCaption }}</span>`,
})
export class PayrollStatusComponent {
  readonly model = input.required<PayrollItemModel>();

  protected readonly tag = computed(() => getStatusTag(this.model()) || 'tag tag_good');
}
