import { dayOf, dottedDay } from '../core/days.ts';

/** When a company wants the bank to pay by a template, as the app asks for it. */
export interface PlanOrder {
  triggerType: string;
  hour: string;
  month?: string;
  day?: string;
  beginDate?: string;
  endDate?: string;
  notifyCount?: string;
  notifyType?: string;
}

/** A plan as the bank tells of it. Everything is text. */
export function describePlan(plan?: PlanOrder): object {
  return plan
    ? {
        planed: 'true',
        trigger_type: plan.triggerType,
        month: plan.month,
        day: plan.day,
        hour: plan.hour,
        begin_date: plan.beginDate,
        end_date: plan.endDate,
        notify_count: plan.notifyCount,
        notify_type: plan.notifyType,
        nearest_execution_date: nextPayment(plan)?.toISOString(),
      }
    : { planed: 'false' };
}

const weekDays = [
  'понедельникам',
  'вторникам',
  'средам',
  'четвергам',
  'пятницам',
  'субботам',
  'воскресеньям',
];

/** "ежемесячно, 5-го числа, в 10:00". */
export function writeRhythm({ triggerType, month, day, hour, endDate }: PlanOrder): string {
  const rhythm: Record<string, string | undefined> = {
    onetime: `один раз, ${dottedDay(dayOf(endDate ?? ''))}`,
    day: 'ежедневно',
    week: `еженедельно, по ${weekDays[Number(day) - 1]}`,
    month: `ежемесячно, ${day}-го числа`,
    quarter: `ежеквартально, ${day}-го числа ${month}-го месяца`,
  };
  return `${rhythm[triggerType] ?? triggerType}, в ${hour}:00`;
}

/** The first hour from now on for which the plan has a payment; none when it is over. */
export function nextPayment(plan: PlanOrder): Date | undefined {
  const last = plan.endDate ? atHour(dayOf(plan.endDate), plan) : undefined;
  if (plan.triggerType === 'onetime') {
    return last && last.getTime() > Date.now() ? last : undefined;
  }
  const today = atHour(new Date(), plan);
  const first = plan.beginDate ? atHour(dayOf(plan.beginDate), plan) : today;
  const date = first > today ? first : today;
  while (date.getTime() < Date.now() || !isDue(date, plan)) {
    date.setDate(date.getDate() + 1);
  }
  return last && date > last ? undefined : date;
}

function isDue(date: Date, { triggerType, day, month }: PlanOrder): boolean {
  switch (triggerType) {
    case 'week':
      return (date.getDay() || 7) === Number(day);
    case 'month':
      return date.getDate() === Number(day);
    case 'quarter':
      return date.getDate() === Number(day) && (date.getMonth() % 3) + 1 === Number(month);
    default:
      return true;
  }
}

function atHour(day: Date, { hour }: PlanOrder): Date {
  return new Date(new Date(day).setHours(Number(hour), 0, 0, 0));
}
