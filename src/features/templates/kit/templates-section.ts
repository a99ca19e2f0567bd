import { JsonPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Observable } from 'rxjs';
import { CreateTemplateCheckboxForm } from '@/documents';
import { TemplateModel, TemplateService } from '@/payments/templates';
import { ModalService } from '@/ui/dialogs';
import { FileUploaderControlComponent, GenericControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { TemplateCreateFormComponent } from '../create/template-create-form';
import { TemplatePlanComponent } from '../plan/template-plan';
import { TemplatePlanFormModel } from '../plan/template-plan-form-model';
import { TemplateCardModel } from './template-card-model';
import { TemplatePictureForm } from './template-picture-form';

/** What templates can do beyond their pages: pictures, descriptions, cards and the notice before a regular payment. */
@Component({
  selector: 'vn-templates-section',
  imports: [
    FileUploaderControlComponent,
    GenericControlComponent,
    JsonPipe,
    LoadedComponent,
    Sample,
    SectionPage,
    TemplateCreateFormComponent,
    TemplatePlanComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-section title="Шаблоны">
      <vn-sample title="Шаблон вместе с платежом">
        <generic-control [model]="checkbox.needCreate" />
        @if (checkbox.NeedCreateTemplate) {
          <vn-template-create-form [model]="checkbox.FormModel" />
        }
      </vn-sample>
      <vn-sample title="Карточки и изображения">
        <file-uploader-control [model]="pictureForm.picture" />
        <p role="status">{{ refusal() }}</p>
        <vn-loaded [data]="templates" failedTitle="Не удалось загрузить шаблоны">
          @for (item of cards(); track item.template.Id) {
            <div class="card card_pad stack stack_close">
              @if (item.card.Image) {
                <img width="40" [src]="item.card.Image" [alt]="item.card.Name" />
              }
              <p class="text-strong">{{ item.card.Name }}</p>
              <p class="text-small">{{ item.card.Description }}</p>
              @if (!item.card.IsValid) {
                <p class="tag tag_bad">{{ item.card.ErrorMessage }}</p>
              }
              <vn-ui-button type="link" [enabled]="refusal() === ''" (onClick)="setPicture(item.template)"
                >Поставить изображение</vn-ui-button
              >
              <vn-ui-button type="link" (onClick)="saveAsService(item.template)"
                >Сохранить как оплату услуги</vn-ui-button
              >
              <vn-ui-button type="link" (onClick)="saveAsTransfer(item.template)"
                >Сохранить как перевод</vn-ui-button
              >
            </div>
          }
        </vn-loaded>
      </vn-sample>
      <vn-sample title="График с уведомлением">
        <generic-control [model]="plan.planned" />
        <template-plan [TemplatePlanForm]="plan" />
        @if (plan.PlanForm; as form) {
          <generic-control [model]="form.isNotify" />
          <generic-control [model]="form.notifyCount" />
          <generic-control [model]="form.notifyType" />
          <p class="text-small">{{ plan.toModel().toDto('1') | json }}</p>
        }
      </vn-sample>
    </vn-section>
  `,
})
export class TemplatesSection {
  private readonly templateService = inject(TemplateService);
  private readonly modalService = inject(ModalService);

  protected readonly checkbox = new CreateTemplateCheckboxForm();
  protected readonly plan = new TemplatePlanFormModel();
  protected readonly pictureForm = new TemplatePictureForm();
  protected readonly refusal = toSignal(this.pictureForm.OnFileUpload);
  protected readonly templates = new CompanyData({
    load: () => this.templateService.getList(),
    reloadOn: this.templateService.onTemplateChange(),
  });
  protected readonly cards = computed(() =>
    this.templates.value()?.map((template) => ({ template, card: TemplateCardModel.fromModel(template) })),
  );

  protected setPicture(template: TemplateModel): void {
    const description = template.getDescription();
    description.Image = this.pictureForm.toModel()?.Image;
    this.tell(this.templateService.changeDescription(description));
  }

  protected saveAsService({ Id }: TemplateModel): void {
    this.tell(this.templateService.updatePaymentTemplate({ id: Id }));
  }

  protected saveAsTransfer(template: TemplateModel): void {
    this.tell(this.templateService.updateP2PTemplate(template));
  }

  private tell(saving: Observable<unknown>): void {
    saving.subscribe({
      next: () => this.modalService.showSuccess('Шаблон сохранен.'),
      error: (error) => this.modalService.showError(error),
    });
  }
}
