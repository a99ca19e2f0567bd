import { DateUtils, ServerRecord } from '@/core/utilities';
import type { ConfirmationRequisites } from '@/documents';
import { InfoRowModel } from '@/ui/kit';

/** How often a regular payment is made. */
export enum TemplateTriggerType {
  quarter = 'quarter',
  month = 'month',
  week = 'week',
  day = 'day',
  onetime = 'onetime',
}

/** What the notice before a regular payment counts in. */
export enum TemplateNotifyType {
  hour = 'hour',
  day = 'day',
  week = 'week',
}

/** A line of the table that describes a plan. */
export interface PlanRow {
  readonly Title: string;
  readonly Value: string;
}

/** When the bank pays by a template on its own. */
export class TemplatePlanModel {
  static readonly WeekDays = [
    'Понедельник',
    'Вторник',
    'Среда',
    'Четверг',
    'Пятница',
    'Суббота',
    'Воскресенье',
  ].map((Name, index) => ({ Value: index + 1, Name }));

  Planned = false;
  TriggerType?: TemplateTriggerType;
  /** The month of the quarter: "1", "2" or "3". */
  Month?: string;
  /** Of the month, or of the week from 1 for Monday. */
  Day = 0;
  Hour = 0;
  BeginDate?: Date;
  /** The last day; of a single payment the day itself. */
  EndDate?: Date;
  /** How many `NotifyType` before a payment the bank reminds of it. */
  NotifyCount = 0;
  NotifyType?: TemplateNotifyType;
  NearestExecutionDate?: Date;

  /** The plan in one line. */
  get PlanInfo(): string {
    const { Month, Day, Hours } = this;
    switch (this.Planned && this.TriggerType) {
      case TemplateTriggerType.quarter:
        return `Ежеквартально, ${Month}-й месяц квартала, ${Day} число, в ${Hours}`;
      case TemplateTriggerType.month:
        return `Ежемесячно, ${Day}-е число, в ${Hours}`;
      case TemplateTriggerType.week:
        return `Еженедельно, ${Day}-й день недели, в ${Hours}`;
      case TemplateTriggerType.day:
        return `Ежедневно, в ${Hours}`;
      case TemplateTriggerType.onetime:
        return `Разовый платеж, ${DateUtils.toRelativeDayTitle(this.EndDate)}, в ${Hours}`;
      default:
        return '';
    }
  }

  /** The plan as a small table. */
  get PlanInfoTable(): PlanRow[] {
    const nearest = DateUtils.toRelativeDayTitle(this.NearestExecutionDate);
    return this.Planned
      ? [...(nearest ? [row('Ближайший платеж', nearest)] : []), ...this.describeTrigger()]
      : [];
  }

  private get Hours(): string {
    return `${`${this.Hour}`.padStart(2, '0')}:00`;
  }

  /** Reads the bank's record of a plan; it says "true" when there is one. */
  fromDto(record: object): void {
    const sent = new ServerRecord(record);
    const whole = (key: string) => parseInt(sent.text(key), 10) || 0;
    this.Planned = (record as { planed?: unknown }).planed === 'true';
    if (this.Planned) {
      this.TriggerType = sent.text('trigger_type').toLowerCase() as TemplateTriggerType;
      this.Month = sent.text('month');
      this.Day = whole('day');
      this.Hour = whole('hour');
      this.BeginDate = sent.date('begin_date');
      this.EndDate = sent.date('end_date');
      this.NotifyCount = whole('notify_count');
      this.NotifyType = (sent.text('notify_type') || undefined) as TemplateNotifyType | undefined;
      this.NearestExecutionDate = sent.date('nearest_execution_date');
    }
  }

  /** The record that asks the bank for this plan. */
  toDto(templateId: string): Record<string, string> {
    const type = this.TriggerType;
    const isQuarterly = type === TemplateTriggerType.quarter;
    const hasDay = isQuarterly || type === TemplateTriggerType.month || type === TemplateTriggerType.week;
    return {
      templateId,
      triggerType: `${type}`,
      hour: `${this.Hour}`,
      ...(isQuarterly && { month: `${this.Month}` }),
      ...(hasDay && { day: `${this.Day}` }),
      ...(this.EndDate && { endDate: DateUtils.toIsoDate(this.EndDate) }),
      ...(type !== TemplateTriggerType.onetime && { beginDate: DateUtils.toIsoDate(this.BeginDate) }),
      ...(this.NotifyCount &&
        this.NotifyType && { notifyCount: `${this.NotifyCount}`, notifyType: this.NotifyType }),
    };
  }

  /** What the user confirms: a payment by the template, and its rhythm. */
  toRequisites(payment: ConfirmationRequisites): ConfirmationRequisites {
    return { ...payment, Fields: [new InfoRowModel('График', this.PlanInfo)] };
  }

  private describeTrigger(): PlanRow[] {
    const { Month, Day } = this;
    const hour = row('Час', this.Hours);
    switch (this.TriggerType) {
      case TemplateTriggerType.quarter:
        return [plan('Ежеквартально'), row('Месяц квартала', `${Month}`), row('Число', `${Day}`), hour];
      case TemplateTriggerType.month:
        return [plan('Ежемесячно'), row('Число', `${Day}`), hour];
      case TemplateTriggerType.week: {
        const name = TemplatePlanModel.WeekDays.find(({ Value }) => Value === Day)?.Name ?? `${Day}`;
        return [plan('Еженедельно'), row('День недели', name), hour];
      }
      case TemplateTriggerType.day:
        return [plan('Ежедневно'), hour];
      case TemplateTriggerType.onetime:
        return [plan('Разовый платеж'), row('Дата', DateUtils.toRelativeDayTitle(this.EndDate)), hour];
      default:
        return [];
    }
  }
}

function row(Title: string, Value: string): PlanRow {
  return { Title, Value };
}

function plan(value: string): PlanRow {
  return row('План исполнения', value);
}
