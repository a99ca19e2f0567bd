import { Component, inject, input, output } from '@angular/core';
import { TemplateActionService } from '@/documents';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import { TemplateMenuComponent } from '../template-menu';
import { TemplateListItemModel } from './template-list-item-model';

/** A template in a list: a tap opens it, the dots offer the rest. */
@Component({
  selector: 'template-item',
  imports: [IconComponent, MoneyComponent, TemplateMenuComponent],
  template: `
    @let row = model();
    <button type="button" class="row" (click)="actions.toDetail(row.Id)">
      <span class="mark"><vn-icon [name]="row.IsPlanned ? 'schedule' : 'template'" /></span>
      <span class="row__text">
        <span class="text-lines text-lines_name">{{ row.Info }}</span>
        @if (row.Balance !== undefined) {
          <vn-money class="sum" [amount]="row.Balance" [currency]="row.Currency" />
        }
        @if (row.TemplatePlan.PlanInfo; as plan) {
          <span class="text-small">{{ plan }}</span>
        }
        @if (row.Refusal; as refusal) {
          <span class="text-small refusal">{{ refusal }}</span>
        }
      </span>
    </button>
    <vn-template-menu [model]="row" (deleted)="deleted.emit()" />
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
    }
    :host(:not(:first-child)) {
      border-top: 1px solid var(--line);
    }
    .row {
      flex-wrap: nowrap;
      min-width: 0;
      padding-inline-end: 0;
    }
    .row__text {
      display: grid;
      justify-items: start;
    }
    .refusal {
      color: var(--error-ink);
      overflow-wrap: anywhere;
    }
  `,
})
export class TemplateItemComponent {
  readonly model = input.required<TemplateListItemModel>();

  readonly deleted = output<void>();

  protected readonly actions = inject(TemplateActionService);
}
