/*
 * Keeps the name and description controls of a template and moves their values to and from a
 * TemplateDescriptionModel. fromModel fills the controls and remembers the id; updateModel writes
 * all three back.
 */
import { signal } from '@angular/core';
import { FormManagerBase, TextAreaControlModel, TextControlModel } from '@/ui/forms/basic';
import { TemplateDescriptionModel } from './template-description-model';

/** The name and description of a template. */
export class TemplateEditForm extends FormManagerBase<TemplateDescriptionModel> {
  Id?: string;

  readonly name = new TextControlModel('Name', '', {
    label: 'Название шаблона',
    required: true,
    maxLength: 30,
  });
  readonly description = new TextAreaControlModel('Description', '', { label: 'Описание' });

  private readonly showDescription = signal(true);

  constructor() {
    super(() => new TemplateDescriptionModel());
    // Has to come after super: the control fields are set only once it returns, and getControls
    // reads them.
    this.initialize();
  }

  /** Where only the name is asked for, it is off. */
  get ShowDescription(): boolean {
    return this.showDescription();
  }

  set ShowDescription(show: boolean) {
    this.showDescription.set(show);
  }

  override fromModel(template: TemplateDescriptionModel): void {
    super.fromModel(template);
    this.Id = template.Id;
    this.description.setValue(template.Description);
    this.name.setValue(template.Name, true, !!template.Name);
  }

  protected override updateModel(template: TemplateDescriptionModel): void {
    // The id has no control, so this field carries it from fromModel to here; a null or undefined
    // control value is written as ''.
    template.Id = this.Id;
    template.Name = this.name.getValue() ?? '';
    template.Description = this.description.getValue() ?? '';
  }

  protected override getControls() {
    return [this.name, this.description];
  }
}
