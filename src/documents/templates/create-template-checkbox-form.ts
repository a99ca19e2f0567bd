import { signal } from '@angular/core';
import { CheckboxControlModel, FormManagerBase } from '@/ui/forms/basic';
import { TemplateDescriptionModel } from './template-description-model';
import { TemplateEditForm } from './template-edit-form';

/** The box "Создать шаблон" of a payment form and, while it is ticked, the template's name. */
export class CreateTemplateCheckboxForm extends FormManagerBase<TemplateDescriptionModel> {
  readonly needCreate = new CheckboxControlModel('NeedCreate', false, { label: 'Создать шаблон' });
  readonly FormModel = new TemplateEditForm();

  private readonly canCreate = signal(true);

  constructor() {
    super();
    this.initialize();
    this.needCreate.ValueChanges.subscribe(() => this.showTemplate());
  }

  /** A payment that comes from a template makes no other one. */
  get CanCreateTemplate(): boolean {
    return this.canCreate();
  }

  set CanCreateTemplate(can: boolean) {
    this.canCreate.set(can);
    this.showTemplate();
  }

  /** A template is to be made with the payment. */
  get NeedCreateTemplate(): boolean {
    return this.CanCreateTemplate && this.needCreate.CurrentValue;
  }

  setNeedCreate(need: boolean): void {
    this.needCreate.setValue(need);
  }

  override fromModel(template: TemplateDescriptionModel): void {
    this.FormModel.fromModel(template);
  }

  override toModel(): TemplateDescriptionModel | undefined {
    return this.NeedCreateTemplate ? this.FormModel.toModel() : undefined;
  }

  protected override getControls() {
    return [this.needCreate];
  }

  /** The payment is valid only with the template's name, but just while that is asked for. */
  private showTemplate(): void {
    if (this.NeedCreateTemplate) {
      this.Form.setControl('Template', this.FormModel.Form);
    } else {
      this.Form.removeControl('Template');
    }
  }
}
