import { max } from 'date-fns';
import { TemplateNotifyType, TemplatePlanModel, TemplateTriggerType } from '@/payments/templates';
import {
  CheckboxControlModel,
  ControlModel,
  DateControlModel,
  FormManagerBase,
  SelectControlModel,
  SelectItem,
  TextControlModel,
} from '@/ui/forms';

type PlanField = 'Month' | 'Day' | 'Hour' | 'BeginDate' | 'EndDate';

const placeholder = 'дд.мм.гггг';

/** What plans of all kinds have: an hour, and a notice before each payment. A kind adds its own fields in `Rows`. */
export abstract class PlanNotifyForm extends FormManagerBase<TemplatePlanModel> {
  readonly isNotify = new CheckboxControlModel('IsNotify', false, {
    label: 'Уведомлять до исполнения шаблона',
  });
  readonly notifyType = new SelectControlModel(
    'NotifyType',
    TemplateNotifyType.day,
    [
      new SelectItem(TemplateNotifyType.week, 'Неделю(ли)'),
      new SelectItem(TemplateNotifyType.day, 'Дня(ей)'),
      new SelectItem(TemplateNotifyType.hour, 'Часа(ов)'),
    ],
    { label: 'Единицы времени', required: true },
  );
  readonly notifyCount = new TextControlModel('NotifyCount', '1', {
    label: 'Количество',
    required: true,
    maxLength: 2,
    regexpReplaceMask: /\D/g,
  });
  readonly hour = new SelectControlModel(
    'Hour',
    0,
    Array.from({ length: 24 }, (_, hour) => new SelectItem(hour, `${hour}:00`)),
    { label: 'Час', hint: 'формат 14:00', required: true },
  );

  /** The fields as they stand on the page, line by line. Each is named after the plan's member that it stands for. */
  abstract readonly Rows: readonly (readonly ControlModel[])[];

  constructor() {
    super(() => new TemplatePlanModel());
  }

  override initialize(): void {
    const showNotice = (isOn: boolean) => (this.notifyType.Visible = this.notifyCount.Visible = isOn);
    showNotice(false);
    this.isNotify.ValueChanges.subscribe(showNotice);
    super.initialize();
  }

  override fromModel(plan: TemplatePlanModel): void {
    super.fromModel(plan);
    if (plan.NotifyCount && plan.NotifyType) {
      this.isNotify.setValue(true);
      this.notifyType.setValue(plan.NotifyType);
      this.notifyCount.setValue(`${plan.NotifyCount}`);
    }
    for (const field of this.Rows.flat()) {
      field.setValue(plan[field.Name as PlanField] ?? null);
    }
  }

  protected override getControls(): ControlModel[] {
    return [this.isNotify, this.notifyType, this.notifyCount, ...this.Rows.flat()];
  }

  protected override updateModel(plan: TemplatePlanModel): void {
    if (this.isNotify.CurrentValue) {
      plan.NotifyType = this.notifyType.CurrentValue as TemplateNotifyType;
      plan.NotifyCount = Number(this.notifyCount.CurrentValue);
    }
    for (const field of this.Rows.flat()) {
      Object.assign(plan, { [field.Name]: field.CurrentValue ?? undefined });
    }
  }
}

class OneTimePlanForm extends PlanNotifyForm {
  readonly Rows = [
    [
      new DateControlModel('EndDate', null, {
        label: 'Дата выполнения',
        placeholder,
        required: true,
        minDate: () => new Date(),
      }),
      this.hour,
    ],
  ];
}

/** A plan that repeats from a first day on, and can't end before it. */
abstract class RepeatingPlanForm extends PlanNotifyForm {
  protected readonly begin = new DateControlModel('BeginDate', new Date(), {
    label: 'Начальная дата',
    placeholder,
    keepsToday: true,
  });
  protected readonly end = new DateControlModel('EndDate', null, {
    label: 'Конечная дата',
    placeholder,
    minDate: () => new Date(),
  });

  override initialize(): void {
    this.begin.ValueChanges.subscribe((first) =>
      this.end.replaceOptions({ minDate: () => max([new Date(), first ?? 0]) }),
    );
    // Only for the calendar: the message stands under the last day.
    this.end.ValueChanges.subscribe((maxDate) => this.begin.replaceOptionsFromHtml({ maxDate }));
    super.initialize();
  }
}

class DayPlanForm extends RepeatingPlanForm {
  readonly Rows = [[this.begin], [this.end, this.hour]];
}

class WeekPlanForm extends RepeatingPlanForm {
  readonly Rows = [
    [weekDay(), this.hour],
    [this.begin, this.end],
  ];

  override initialize(): void {
    this.hour.setSilently(1);
    super.initialize();
  }
}

class MonthPlanForm extends RepeatingPlanForm {
  readonly Rows = [
    [monthDay(), this.hour],
    [this.begin, this.end],
  ];
}

class QuarterPlanForm extends RepeatingPlanForm {
  readonly Rows = [[quarterMonth()], [monthDay(), this.hour], [this.begin, this.end]];
}

/** The kinds of plans in the order in which they are offered. */
export const planKinds: readonly {
  type: TemplateTriggerType;
  name: string;
  Form: new () => PlanNotifyForm;
}[] = [
  { type: TemplateTriggerType.quarter, name: 'Ежеквартально', Form: QuarterPlanForm },
  { type: TemplateTriggerType.month, name: 'Ежемесячно', Form: MonthPlanForm },
  { type: TemplateTriggerType.week, name: 'Еженедельно', Form: WeekPlanForm },
  { type: TemplateTriggerType.day, name: 'Ежедневно', Form: DayPlanForm },
  { type: TemplateTriggerType.onetime, name: 'Разовый запуск', Form: OneTimePlanForm },
];

function weekDay(): SelectControlModel {
  const days = TemplatePlanModel.WeekDays.map(({ Value, Name }) => new SelectItem(Value, Name));
  return new SelectControlModel('Day', 1, days, { label: 'День недели', required: true });
}

/** The days that every month has. */
function monthDay(): SelectControlModel {
  const days = Array.from({ length: 28 }, (_, index) => new SelectItem(index + 1, `${index + 1}`));
  return new SelectControlModel('Day', 1, days, { label: 'День месяца', hint: 'от 1 до 28', required: true });
}

function quarterMonth(): SelectControlModel {
  const months = ['Первый месяц', 'Второй месяц', 'Третий месяц'].map(
    (name, index) => new SelectItem(`${index + 1}`, name),
  );
  return new SelectControlModel('Month', '1', months, { label: 'Месяц квартала', required: true });
}
