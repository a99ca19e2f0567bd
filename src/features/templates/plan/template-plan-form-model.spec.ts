import { TemplatePlanModel } from '@/payments/templates';
import { TemplatePlanFormModel } from './template-plan-form-model';

function open(record: object): TemplatePlanFormModel {
  const plan = new TemplatePlanModel();
  plan.fromDto({ planed: 'true', hour: '0', begin_date: '2020-01-10', ...record });
  const form = new TemplatePlanFormModel();
  form.fromModel(plan);
  return form;
}

it.each([
  [
    { trigger_type: 'QUARTER', month: 2, day: '15' },
    { month: '2', day: '15', beginDate: '2020-01-10' },
  ],
  [
    { trigger_type: 'week', day: '7' },
    { day: '7', beginDate: '2020-01-10' },
  ],
  [
    { trigger_type: 'day', notify_count: '3', notify_type: 'week' },
    { beginDate: '2020-01-10', notifyCount: '3', notifyType: 'week' },
  ],
  [{ trigger_type: 'onetime', end_date: '2099-05-01' }, { endDate: '2099-05-01' }],
])('sends a loaded plan back as it was: %j', (record, fields) => {
  const form = open(record);
  expect(form.checkValid()).toBe(true);
  const triggerType = record.trigger_type.toLowerCase();
  expect(form.toModel().toDto('7')).toEqual({ templateId: '7', triggerType, hour: '0', ...fields });
});

it.each([
  ['ends before it begins', { trigger_type: 'day', begin_date: '2099-05-02', end_date: '2099-05-01' }],
  ['has ended', { trigger_type: 'day', end_date: '2020-05-01' }],
  ['has no date', { trigger_type: 'onetime' }],
  ['names a day that not every month has', { trigger_type: 'month', day: '31' }],
  ['is of an unknown kind', { trigger_type: 'year' }],
])('does not send a plan that %s', (_, record) => {
  expect(open(record).checkValid()).toBe(false);
});

it('looks at the last day again when the first one changes', () => {
  const form = open({ trigger_type: 'day', end_date: '2099-05-01' });
  const validWith = (day: number) => {
    form.PlanForm!.setFormValue('BeginDate', new Date(2099, 4, day));
    return form.checkValid();
  };
  expect([validWith(2), validWith(1)]).toEqual([false, true]);
});
