import { NgComponentOutlet, NgTemplateOutlet } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import {
  ActionOutcome,
  DocumentFormFrameComponent,
  DocumentFormModelBase,
  FormAction,
  TemplateActionService,
  TransferFormModel,
} from '@/documents';
import { PaymentOrderModelBase } from '@/payments/orders';
import { ActionButtonModel, AlertComponent, UiButtonComponent } from '@/ui/kit';
import { PageComponent } from '@/ui/shell';
import { BegunTemplate } from '../create/begun-template';
import { TemplateChanger } from './template-changer';
import { TemplateDetailsBase } from './template-details-base';
import { TemplateEditFullComponent } from './template-edit-full';

/** Changes the payment of a template, renames it or deletes it. */
@Component({
  selector: 'vn-template-edit-page',
  imports: [
    AlertComponent,
    DocumentFormFrameComponent,
    NgComponentOutlet,
    NgTemplateOutlet,
    PageComponent,
    TemplateEditFullComponent,
    UiButtonComponent,
  ],
  template: `
    <ng-template #header>
      @if (template.value(); as template) {
        <template-edit-full [template]="template" [isEditing]="true" (deleted)="leaveDeleted()" />
      }
    </ng-template>
    <ng-template #deletion>
      <vn-ui-button type="secondary" (onClick)="deleteTemplate()">Удалить</vn-ui-button>
    </ng-template>

    @if (hasForm()) {
      <vn-document-form-frame title="Редактирование" [page]="this">
        <div class="stack">
          <ng-container *ngTemplateOutlet="header" />
          @if (data.value(); as form) {
            <ng-container *ngComponentOutlet="formComponent(); inputs: { Model: form }" />
          }
          <ng-container *ngTemplateOutlet="deletion" />
        </div>
      </vn-document-form-frame>
    } @else {
      <vn-page title="Редактирование">
        <div class="stack">
          <ng-container *ngTemplateOutlet="header" />
          <vn-alert>Здесь меняется только название. Сам платеж можно исправить при оплате.</vn-alert>
          <ng-container *ngTemplateOutlet="deletion" />
        </div>
      </vn-page>
    }
  `,
})
export class TemplateEditPage extends TemplateDetailsBase {
  protected override readonly editMode = true;
  protected readonly hasForm = signal(true);

  private readonly changer = inject(TemplateChanger);
  private readonly actions = inject(TemplateActionService);
  /** The list that shows the saved template. */
  private list?: string;

  protected deleteTemplate(): void {
    this.actions.deleteTemplate(this.templateId).subscribe(() => this.leaveDeleted());
  }

  protected override prepare(form: DocumentFormModelBase): void {
    if (form instanceof TransferFormModel) {
      form.stored.seen = form.TemplateModel?.DocumentDetail?.toDto();
    }
    form.ButtonModels = [new ActionButtonModel('save_template', 'Сохранить изменения')];
  }

  protected override async carryOut(
    form: DocumentFormModelBase,
    action: FormAction,
  ): Promise<ActionOutcome | undefined> {
    if (form.ActionRunning || !form.checkValid()) {
      form.markAsTouched();
      return undefined;
    }
    form.ActionRunning = true;
    this.list = await this.changer.save(this.templateId, form);
    form.ActionRunning = false;
    return this.list ? { action, result: 'saved' } : undefined;
  }

  protected override getNextPage(): string | undefined {
    return this.list;
  }

  protected override showWithoutForm(): void {
    this.hasForm.set(false);
  }

  /** What is filled in becomes a new template: this one stays as it is. */
  protected override goOnInOtherForm(order: PaymentOrderModelBase): void {
    order.Id = undefined;
    const info = new BegunTemplate(order, this.template.value()?.TemplateDescription.Name ?? '');
    this.replaceWith(info.page, { info });
  }
}
