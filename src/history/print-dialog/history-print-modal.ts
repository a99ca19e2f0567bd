import { Component, computed, input } from '@angular/core';
import { ModalComponentBase } from '@/ui/dialogs';
import { CheckboxControlComponent, ControlMessagesComponent } from '@/ui/forms';
import { SpinnerComponent, UiButtonComponent } from '@/ui/kit';
import { HistoryPrintFormComponent } from '../statement-form/history-print-form';
import type { StatementPrintFormModel } from '../statement-form/statement-print-form-model';
import { StatementChecklistPrintFormModel } from './statement-checklist-print-form-model';

/** A statement's form on a sheet. Without a form it only shows that something is under way. */
@Component({
  selector: 'vn-history-print-modal',
  imports: [
    CheckboxControlComponent,
    ControlMessagesComponent,
    HistoryPrintFormComponent,
    SpinnerComponent,
    UiButtonComponent,
  ],
  template: `
    <header class="modal__header"><h2 class="modal__title">Получить выписку</h2></header>
    <div class="modal__content">
      @if (checklist(); as form) {
        <history-print-form [model]="form">
          <div role="group" aria-label="Продукты">
            <checkbox-control [model]="form.allSelected" />
            @for (box of form.boxes; track box.product.Id) {
              <checkbox-control [model]="box.control"
                >{{ box.product.Alias || box.product.Title }} {{ box.product.SmallNumber }}</checkbox-control
              >
            }
            <control-messages [control]="form.products.Control" />
          </div>
        </history-print-form>
      } @else if (model(); as form) {
        <history-print-form [model]="form" />
      } @else {
        <p class="waiting"><vn-spinner /></p>
      }
    </div>
    <footer class="modal__footer side-by-side">
      @if (model(); as form) {
        <vn-ui-button [loading]="form.Loading" (onClick)="submit.next()">Получить</vn-ui-button>
      }
      <vn-ui-button type="link" (onClick)="cancel.next()">Отмена</vn-ui-button>
    </footer>
  `,
  styles: `
    .waiting {
      padding: var(--s4);
      color: var(--accent-ink);
      text-align: center;
    }
  `,
})
export class HistoryPrintModalComponent extends ModalComponentBase<void> {
  readonly model = input<StatementPrintFormModel>();

  protected readonly checklist = computed(() => {
    const form = this.model();
    return form instanceof StatementChecklistPrintFormModel ? form : undefined;
  });
}
