import { Component, computed, input } from '@angular/core';
import { ModalComponentBase } from '@/ui/dialogs';
import { CheckboxControlComponent, RadioButtonControlComponent, TextControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import type { CardLockFormModel } from './card-lock-form-model';

/** Asks why a card is to be blocked or unblocked. On `submit` its opener sends the form's `toModel()`. */
@Component({
  selector: 'vn-card-block',
  imports: [CheckboxControlComponent, RadioButtonControlComponent, TextControlComponent, UiButtonComponent],
  template: `
    @let form = model();
    <header class="modal__header">
      <h2 class="modal__title">{{ title() }}</h2>
    </header>
    <div class="modal__content stack stack_close" [inert]="form.Loading">
      @if (form.ToBlock) {
        <p class="text-small">Причина блокировки:</p>
        <radio-button-control [model]="form.reason" />
      } @else {
        <p class="text-small">Причина снятия блокировки:</p>
        <text-control [model]="form.description" />
      }
      <checkbox-control [model]="form.agreeRules" />
    </div>
    <footer class="modal__footer modal__footer_without-bg">
      <vn-ui-button [form]="form" [loading]="form.Loading" (onClick)="clickSubmit()">
        {{ form.ToBlock ? 'Заблокировать' : 'Разблокировать' }}
      </vn-ui-button>
    </footer>
  `,
})
export class CardBlockComponent extends ModalComponentBase<void> {
  readonly model = input.required<CardLockFormModel>();
  /** The block that is lifted isn't a temporary one. */
  readonly isPermanent = input(false);

  protected readonly title = computed(() => {
    if (this.model().ToBlock) {
      return 'Блокировка карты';
    }
    return this.isPermanent() ? 'Снятие блокировки' : 'Снятие временной блокировки';
  });

  protected clickSubmit(): void {
    if (this.model().checkValid()) {
      this.submit.next();
    } else {
      this.model().markAsTouched();
    }
  }
}
