import { Component, computed, input } from '@angular/core';
import { ContragentType } from '@/documents';
import { ModalComponentBase } from '@/ui/dialogs';
import { AlertComponent, UiButtonComponent } from '@/ui/kit';
import { isBudgetKind } from './form-kinds';
import type { FormKind } from './form-kinds';

interface Way {
  readonly kind: FormKind;
  readonly title: string;
}

const toBudget: readonly Way[] = [
  { kind: ContragentType.NALOG, title: 'Бюджетный/налоговый платеж' },
  { kind: ContragentType.TAMOZH, title: 'Таможенный платеж' },
];
const toRuble: readonly Way[] = [{ kind: ContragentType.UL, title: 'Перейти' }];

/** Offers the form that the payee's account belongs in. */
@Component({
  selector: 'vn-form-type-redirect-modal',
  imports: [AlertComponent, UiButtonComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Внимание</h2></header>
    <div class="modal__content stack">
      <vn-alert type="attention" withIcon>{{ message() }}</vn-alert>
      <p>Заполненная вами информация сохранится при переходе.</p>
    </div>
    <footer class="modal__footer">
      <div class="stack stack_close">
        @for (way of ways(); track way.kind) {
          <vn-ui-button type="secondary" (onClick)="submit.next(way.kind)">{{ way.title }}</vn-ui-button>
        }
        <vn-ui-button type="link" (onClick)="cancel.next()">Отмена</vn-ui-button>
      </div>
    </footer>
  `,
})
export class FormTypeRedirectModalComponent extends ModalComponentBase<FormKind> {
  readonly target = input.required<FormKind>();

  protected readonly ways = computed(() => (isBudgetKind(this.target()) ? toBudget : toRuble));
  protected readonly message = computed(() =>
    isBudgetKind(this.target())
      ? 'Платежи на счета Банка России необходимо создавать через форму бюджетного платежа.'
      : 'Платежи на счета юридических лиц необходимо создавать через форму рублёвого платежа.',
  );
}
