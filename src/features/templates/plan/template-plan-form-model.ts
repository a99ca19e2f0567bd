import { signal } from '@angular/core';
import { distinctUntilChanged } from 'rxjs';
import { TemplatePlanModel, TemplateTriggerType } from '@/payments/templates';
import {
  CheckboxControlModel,
  ControlModel,
  FormManagerBase,
  SelectControlModel,
  SelectItem,
} from '@/ui/forms';
import { PlanNotifyForm, planKinds } from './plan-forms';

/** The form of a regular payment: its kind, and the fields of that kind. */
export class TemplatePlanFormModel extends FormManagerBase<TemplatePlanModel> {
  readonly planned = new CheckboxControlModel('Planned', false, { label: 'Настроить автоматический платёж' });
  readonly triggerType = new SelectControlModel(
    'TriggerType',
    null,
    planKinds.map(({ type, name }) => new SelectItem(type, name)),
    { label: 'План исполнения', required: true },
  );

  private readonly planForm = signal<PlanNotifyForm | undefined>(undefined);

  constructor() {
    super();
    this.triggerType.Visible = false;
    this.initialize();
    this.planned.ValueChanges.subscribe((isOn) => {
      this.triggerType.Visible = isOn;
      if (!isOn) {
        this.triggerType.prefill(null);
      }
    });
    this.triggerType.ValueChanges.pipe(distinctUntilChanged()).subscribe((type) =>
      this.triggerTypeInit(type),
    );
  }

  /** The fields of the chosen kind. */
  get PlanForm(): PlanNotifyForm | undefined {
    return this.planForm();
  }

  override fromModel(plan: TemplatePlanModel): void {
    this.planned.setValue(plan.Planned);
    if (plan.Planned) {
      this.triggerType.setValue(plan.TriggerType);
      this.PlanForm?.fromModel(plan);
    }
  }

  override toModel(): TemplatePlanModel {
    const plan = this.PlanForm?.toModel() ?? new TemplatePlanModel();
    plan.Planned = this.planned.CurrentValue;
    plan.TriggerType = (this.triggerType.CurrentValue ?? undefined) as TemplateTriggerType | undefined;
    return plan;
  }

  protected override getControls(): ControlModel[] {
    return [this.planned, this.triggerType];
  }

  /** Each kind starts from its own first values. */
  private triggerTypeInit(chosen: unknown): void {
    const kind = planKinds.find(({ type }) => type === chosen);
    const form = kind && new kind.Form();
    if (form) {
      form.initialize();
      this.Form.setControl('PlanForm', form.Form);
    } else {
      this.Form.removeControl('PlanForm');
    }
    this.planForm.set(form);
  }
}
