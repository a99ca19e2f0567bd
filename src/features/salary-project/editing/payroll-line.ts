import { Component, input, output } from '@angular/core';
import { AmountControlComponent } from '@/ui/forms';
import { IconComponent, MoneyComponent, RemoveDirective } from '@/ui/kit';
import { PayrollEntry } from './payroll-entry';

/** An employee on the payroll that is being written, with the amount to type into. */
@Component({
  selector: 'salary-project-create-payroll-line',
  imports: [AmountControlComponent, IconComponent, MoneyComponent, RemoveDirective],
  template: `
    @let line = model().line();
    <button type="button" class="payee" [attr.aria-invalid]="!!model().fault() || null" (click)="edit.emit()">
      <span class="text-strong">{{ line.FullName }}</span>
      <span class="text-small">{{ line.Number }}</span>
      @if (line.RevenueTypeCode) {
        <span class="text-small">Код вида дохода: {{ line.RevenueTypeCode }}</span>
      }
      @if (line.DeductionAmount) {
        <span class="text-small">Удержано: <vn-money [amount]="line.DeductionAmount" currency="RUB" /></span>
      }
      @if (model().fault(); as fault) {
        <span class="text-small fault">{{ fault }}</span>
      }
    </button>
    <button
      type="button"
      class="icon-button remove"
      [attr.aria-label]="'Удалить: ' + line.FullName"
      (vnRemove)="onRemoveLine.emit()"
    >
      <vn-icon name="delete" />
    </button>
    <amount-control [model]="model().amount" />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr) var(--tap);
      gap: var(--s2) 0;
      padding: var(--s3) var(--s1) var(--s3) var(--s4);
    }
    :host(.is-invalid) {
      box-shadow: inset 3px 0 var(--error-ink);
    }
    .payee {
      display: grid;
      overflow-wrap: anywhere;
      text-align: start;
    }
    .fault {
      color: var(--error-ink);
    }
    .remove {
      color: var(--ink-2);
    }
  `,
  host: { '[class.is-invalid]': '!model().isValid()' },
})
export class PayrollLineComponent {
  readonly model = input.required<PayrollEntry>();
  readonly edit = output<void>();
  readonly onRemoveLine = output<void>();
}
